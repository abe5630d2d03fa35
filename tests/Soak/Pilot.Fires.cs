using static Zumel.Tests.Breakout;

namespace Zumel.Tests.Soak;

// Wood, water and fire.
internal sealed partial class Pilot
{
    /// <summary>At the chopping block, four logs a blow.</summary>
    public bool ChopWood(int logs)
    {
        var block = FireChores.Block;
        if (Take("firewood", mayFetch: false) && Pockets.CountItem("firewood") >= logs) return true;
        if (!WalkTo(FireChores.AtBlock) || !Use(block, () => FireChores.OnBlock)) return false;
        Wait(0.4f);
        for (var blows = 0; blows < logs && block.IsActive && FireChores.Wood < logs; blows++)
        {
            Press(Key.MouseLeft);
            Wait(1, until: () => !block.IsSwinging);
        }
        if (block.IsActive) Press(Key.E);
        Wait(1, until: () => IsFree);
        return Take("firewood", mayFetch: false);
    }

    /// <summary>He comes back from the well with a full bucket in his hand.</summary>
    public bool DrawWater()
    {
        var well = Chores.Well;
        if (Take(WaterBucketItem.WaterId, mayFetch: false)) return true;
        if (well.State == WellMinigame.Phase.Empty && (!Take(WaterBucketItem.EmptyId) || !Use(well, () => Chores.Winch))) return false;
        Wait(5, until: () => well.State == WellMinigame.Phase.ReadyToRaise);
        if (!Approach(well, () => Chores.Winch)) return false;
        Hold(Key.E, 5, until: () => well.State == WellMinigame.Phase.Empty);
        return Take(WaterBucketItem.WaterId, mayFetch: false);
    }

    /// <summary>All the wood that he carries, into the kitchen stove.</summary>
    public bool FeedStove()
    {
        var stove = Hob.stove!;
        if (!Take("firewood", mayFetch: false) || !WalkTo(Chores.AtStove)) return false;
        LookAt(Chores.Firebox);
        if (!stove.door!.IsOpen) Press(Key.E);
        Wait(1, until: () => stove.door.CanLoadFirewood);
        for (var tries = 0; tries < 40 && IsFree && stove.Logs < FirewoodRules.Capacity && FireChores.Wood > 0; tries++)
        {
            LookAt(Chores.Firebox);
            Press(Key.E);
            Wait(0.1f);
        }
        return stove.Burning;
    }

    /// <summary>Puts the bucket that he holds on the burning stove, or takes the one that stands there.</summary>
    public bool UseHob() => WalkTo(Chores.AtStove) && Use(Hob, () => Hob.Object.Position);
}
