/*
 * Deeds with firewood, water, the ladder and hiding places. Most are built from the same few
 * steps: Face brings him to a spot and turns him to his work, Repeat presses a key with uneven
 * pauses, and FeedFire and Douse serve both the brazier and the bath stove. He can be caught at
 * any point, so IsFree is asked again between steps.
 */
using static Zumel.Tests.FireChores;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

// Wood, fires, the ladder and the wardrobe. A deed ends in the middle of its work: whatever comes next disturbs it.
internal sealed partial class Rascal
{
    private bool Face(Vector3 from, Vector3 to)
    {
        if (!TravelTo(from)) return false;
        pilot.Wait(0.3f);
        pilot.LookAt(to);
        pilot.Frame();
        return IsFree;
    }

    /// <summary>
    /// The pause after each press is drawn between 0.02 s and apart. With zero times nothing is
    /// pressed.
    /// </summary>
    private void Repeat(Key key, int times, float apart)
    {
        for (; times > 0; times--)
        {
            pilot.Press(key);
            pilot.Wait(dice.Range(0.02f, apart));
        }
    }

    private void ChopWood()
    {
        if (!Face(AtBlock, OnBlock)) return;
        pilot.Press(Key.E);
        Repeat(Key.MouseLeft, dice.Range(1, 8), 0.9f);
    }

    private void FeedFire()
    {
        // Tops the wood up to 12: with 5 in his pockets he is granted 7.
        if (Wood < 12) Pockets.TryGrantStack(World.ItemObjects.Template("firewood"), 12 - Wood, 12);
        if (Get("firewood")) Repeat(Key.E, dice.Range(5, 40), 0.3f);
    }

    private void Douse()
    {
        // Water that he already carries is used first. Only without it does he need the empty
        // bucket.
        if (!IsFree || !Pockets.SelectItem(WaterBucketItem.WaterId) && !Get(WaterBucketItem.EmptyId)) return;
        FillBucket();
        Repeat(Key.E, 2, 0.6f);
    }

    private void Grill()
    {
        if (!Face(AtBrazier, Brazier.PourPoint)) return;
        FeedFire();
        if (!IsFree || !Brazier.IsBurning) return;
        pilot.Wait(dice.Range(5f, 22));
        Douse();
    }

    private void HeatBath()
    {
        if (!Face(AtBathStove, Firebox.PourPoint)) return;
        if (!Bath.IsOverheated) FeedFire();
        pilot.Wait(dice.Range(0f, 10));
        // After feeding the fire he still looks at the firebox, so he has to turn to the stones
        // before he pours.
        if (IsFree && !Bath.IsOverheated) pilot.LookAt(Stones.PourPoint);
        Douse();
    }

    private void ClimbLadder()
    {
        if (Ladder.IsPlayerAbove(Boy) ? !Face(Ladder.LandingPosition, Hatch) : !Face(AtLadder, Rungs)) return;
        // Each try gives one press with the board or the hammer, whichever the repair wants next.
        // The bound of 14 keeps a repair that gets nowhere from going on for ever.
        for (var tries = 0; tries < 14 && IsFree && Ladder.NeedsRepair; tries++)
            if (Get(Repair.ReadyForHammer ? "hammer" : "repair_board")) Repeat(Key.E, 1, 0.6f);
        Repeat(Key.E, 1, 7);
    }

    private void Rummage()
    {
        var part = dice.Pick(Scenes.FindAll<SearchableFurniturePart>());
        var front = part.Need<Shape>().Bounds.Center;
        if (Face((front + part.Object.Parent!.Forward * dice.Range(0.5f, 2)) with { Y = 0.8f }, front)) Repeat(Key.E, dice.Range(1, 6), 0.6f);
    }

    private void Hide()
    {
        if (!TravelTo(AtWardrobe)) return;
        var doors = Wardrobe.AllBelow<SearchableFurniturePart>();
        foreach (var door in doors) door.SetOpen(true);
        // Against the outward direction, so 1.2 inside the opening. The doors were opened first to
        // let him through.
        pilot.WalkTo(Wardrobe.OpeningFloor - Wardrobe.Outward * 1.2f, within: 4);
        if (dice.Chance(0.5f)) doors.ForEach(door => door.SetOpen(false));
        pilot.Wait(dice.Range(1f, 15), until: () => !IsFree);
    }
}
