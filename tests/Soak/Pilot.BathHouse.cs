using static Zumel.Tests.FireChores;

namespace Zumel.Tests.Soak;

// The bath that he heats for his father.
internal sealed partial class Pilot
{
    private const float PourSeconds = 4;

    private static readonly Vector3 InBathEntry = new(-32.4f, 0.3f, 7.6f);

    /// <summary>Wood into a cold stove, or water onto hot stones; true once it is fit for his father.</summary>
    public bool HeatBath()
    {
        if (!Bath.HeatingStarted && (!DrawWater() || !StokeBath())) return false;
        if (Bath.CycleState == BathCycleState.Heating && !ShutBathDoor()) return false;
        Wait(Bath.warmupSeconds, until: () => Bath.NeedsWater || !IsFree);
        return Bath.NeedsWater && DrawWater() && PourOnStones();
    }

    /// <summary>As much wood as the stove takes.</summary>
    public bool StokeBath()
    {
        if (!ChopWood(FirewoodRules.Capacity) || !WalkTo(InBathEntry) || !ShutBathDoor() || !WalkTo(AtBathStove)) return false;
        var door = Bath.Stove!.FireboxDoor!;
        if (!door.IsOpen && !Use(door, () => door.Need<Shape>().Bounds.Center)) return false;
        Wait(1, until: () => Bath.Stove.CanLoadFirewood);
        while (!Bath.IsFireboxFull && Take("firewood", mayFetch: false))
            if (!Use(Firebox, () => Firebox.PourPoint)) return false;
        return Bath.IsFireboxFull;
    }

    /// <summary>The street door: while it stands open the bath never gets warm.</summary>
    public bool ShutBathDoor()
    {
        var door = Bath.OutsideDoor!;
        return !door.IsOpen || Use(door, () => door.leafCollider!.Bounds.Center);
    }

    private bool PourOnStones()
    {
        if (!WalkTo(AtBathStove) || !Use(Stones, () => Stones.PourPoint)) return false;
        Wait(PourSeconds, until: () => !Bath.NeedsWater);
        return !Bath.NeedsWater;
    }
}
