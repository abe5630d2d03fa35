/*
 * Lists the deeds done by throwing, splashing, icing a path or firing a rocket, and carries them
 * out. Step gathers the things of a deed, calls its action, and may call it again on later steps
 * while the deed is open. So an action does what it can now and returns early when he is out of
 * place. Pelt, Splash and LureOverIce first ask IsFacing, which moves him towards the right
 * distance; only the place of the ice is remembered between calls.
 */
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Roads;

// To his father's face.
internal sealed partial class Troublemaker
{
    private const float SkyAbove = 20;              // m
    private const float BehindIce = 2.5f;           // m

    private Vector3 ice;                            // that he poured last

    /// <summary>
    /// On the line from his father through the ice, beyond it: with his father at x = 0 and the ice
    /// at x = 10, he stands at x = 12.5.
    /// </summary>
    private Vector3 BehindIt => ice + (ice - Dad.Body.Position).Flat.Normalized * BehindIce;
    private static DaruzSnow Snow => Scenes.Find<DaruzSnow>()!;

    private IEnumerable<Deed> Throws() =>
    [
        new("snow_sniper", ["snowball"], () => Pelt("snowball", nearest: 15.5f, farthest: 19)),
        new("snow_hit", ["snowball"], () => Pelt("snowball", nearest: 4, farthest: 12)),
        new("poop_hit", ["toilet_poop"], () => Pelt("toilet_poop", nearest: 3, farthest: 8)),
        new("heavy_hit", ["cabbage"], () => Pelt("cabbage", nearest: 4, farthest: 12)),
        new("snow_boulder_hit", ["snow_boulder"], () => Pelt("snow_boulder", nearest: 0, farthest: 4)),
        new("water_splash", [WaterBucketItem.WaterId], Splash),
        new("ice_slip", ["snowball"], LureOverIce, () => !IsIndoors(Dad.Body.Position)),
        new("firework_ride", ["firework_rocket"], () => Pelt("firework_rocket", nearest: 2, farthest: 5), () => !Rockets.Quest.Fired),
        new("firework_miss", ["firework_rocket"], Salute, () => !Rockets.Quest.Fired),
        new("santa_slap", ["snowball"], AnnoySanta, () => !SantaTests.Santa.Busy),
    ];

    /// <summary>He looks for a place in this distance from which he sees him. Indoors he would soon be cornered.</summary>
    private bool IsFacing(float nearest, float farthest)
    {
        // One move for each call, and true only when none is needed. For 15.5 to 19 m he flees at
        // 10 m, walks up to 18 m when at 25 m, and at 17 m without a clear view comes closer, down
        // to 15.5 m.
        var father = Dad.Body.Position;
        if (IsIndoors(father)) Pilot.WalkTo(BeforeDoor, near: 3, within: 1);
        else if (Away < nearest) Pilot.Flee();
        else if (Away > farthest) Pilot.WalkTo(father, near: MathF.Max(nearest, farthest - 1), within: 1);
        else if (!Dad.Senses.ClearPlayer()) Pilot.WalkTo(father, near: nearest, within: 1);
        else return true;
        return false;
    }

    private void Pelt(string missile, float nearest, float farthest)
    {
        if (IsFacing(nearest, farthest) && Pilot.Take(missile, mayFetch: false)) Pilot.Pelt();
    }

    private void Splash()
    {
        if (!IsFacing(nearest: 0, farthest: 3) || !Pilot.Take(WaterBucketItem.WaterId, mayFetch: false)) return;
        Pilot.LookAt(Dad.Body.Position + Vector3.Up * 1.8f);
        Pilot.Press(Key.MouseLeft);
        Pilot.Wait(1);
    }

    /// <summary>He freezes a piece of path, is worth a chase, and keeps behind it.</summary>
    private void LureOverIce()
    {
        // Without frozen ice he gathers and pours; with it he throws and lures. Ice that has
        // thawed leads back to the first.
        if (!Snow.IsFrozen(ice))
        {
            if (Gather("snowball", WaterBucketItem.WaterId)) PourIce();
        }
        else if (IsFacing(nearest: BehindIce, farthest: 16) && Pilot.Take("snowball", mayFetch: false))
        {
            Pilot.Pelt();
            // He gives up after 8 s, or sooner if he is no longer free, his father is within 2.5
            // m, the ice is gone or the deed is done.
            for (var end = Time.Now + 8; Time.Now < end && IsFree && Away > BehindIce && Snow.IsFrozen(ice) && !IsEarned("ice_slip");)
            {
                Pilot.TakeHeart();
                Pilot.WalkTo(BehindIt, within: 0.3f);
                Pilot.Frame();
            }
        }
    }

    /// <summary>Between the two of them.</summary>
    private void PourIce()
    {
        var father = Dad.Body.Position;
        var blocks = Snow.Blocks.All.Select(Snow.Blocks.CenterOf)
            .Where(middle => Vector3.Distance(middle, father) is > 5 and < 14 && Snow.CanFreezeBlock(middle)).ToList();
        // No block lies between 5 and 14 m from his father and can freeze, so he moves near him
        // and a later call looks again.
        if (blocks.Count == 0)
        {
            Pilot.WalkTo(father, near: 10, within: 1);
            return;
        }
        ice = blocks.MinBy(middle => Vector3.Distance(middle, Place));
        if (!Pilot.WalkTo(BehindIt, within: 6) || !Pilot.Take(WaterBucketItem.WaterId, mayFetch: false)) return;
        Pilot.LookAt(ice with { Y = Snow.SnowSurfaceHeight(ice) });
        Pilot.Press(Key.MouseLeft);
        Pilot.Wait(3, until: () => Snow.IsFrozen(ice));
    }

    private void Salute()
    {
        // && binds before ||: he goes out only if he is indoors, but needs the rocket in either
        // case.
        if (IsIndoors(Place) && !Pilot.WalkTo(BeforeDoor, near: 3) || !Pilot.Take("firework_rocket", mayFetch: false)) return;
        Pilot.LookAt(Place + Boy.Object.Forward + Vector3.Up * SkyAbove);
        Pilot.Press(Key.MouseLeft);
        Pilot.Wait(10, until: () => Rockets.Quest.MissExploded);
    }

    private void AnnoySanta()
    {
        if (!Pilot.WalkTo(SantaTests.AtFence) || !Pilot.Take("snowball", mayFetch: false)) return;
        Pilot.LookAt(SantaTests.Chest);
        Pilot.Press(Key.MouseLeft);
        Pilot.Wait(2);
    }
}
