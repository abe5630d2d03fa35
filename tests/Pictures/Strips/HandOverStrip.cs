/*
 * Waits for the father's call for the given thing, puts that thing in the boy's hands and presses
 * E in front of him. The late variant runs on Normal and lets the call turn into a complaint
 * first.
 */
namespace Zumel.Tests.Pictures;

/// <summary>He takes the remote, the towel or the paper and uses it, as the boy sees it.</summary>
internal sealed class HandOverStrip(CareTaskKind kind, float ahead, float aside, bool isLate = false) : Strip
{
    protected override void Play()
    {
        Begin(isLate ? GameDifficulty.Normal : GameDifficulty.Ghost);
        Calls.Await(Game, kind);
        var care = Dad.Need<DadCareDirector>();
        var pockets = Boy.Need<PlayerInventory>();
        if (kind == CareTaskKind.ToiletPaper) Dad.toiletDoor!.Open();
        Game.Seconds(1);
        // The place is in the father's own space, aside along X and ahead along Z, so it holds
        // whichever way he sits.
        PutBoy(Dad.Object.PointToWorld(new(aside, 0.1f, ahead)));
        pockets.TryPickup(care.world!.ItemFor(kind), select: true);
        Game.Seconds(0.4f);
        if (isLate) Game.Until(() => HasCome, within: 100);
        Aim(Dad.Body.Position + Vector3.Up * 1.9f);
        Shoot();
        Game.Press(Key.E);
        if (isLate)
        {
            Shoot(17, apart: 0.15f);
            return;
        }
        Game.Seconds(0.5f);
        // Eleven frames have ten gaps: 6.2 seconds for the towel, 5 for the rest.
        Shoot(11, apart: kind == CareTaskKind.Towel ? 0.62f : 0.5f);
    }

    /// <summary>To complain, up to the boy.</summary>
    private bool HasCome => Dad.CareComplaintActive && !Dad.Body.Seated && Vector3.Distance(Dad.Body.Position, Boy.Object.Position) < 2.2f;
}
