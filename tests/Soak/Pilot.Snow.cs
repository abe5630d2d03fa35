namespace Zumel.Tests.Soak;

// Shovel and snowballs.
internal sealed partial class Pilot
{
    private const float DigFrom = 2.6f;         // m before a block

    private readonly HashSet<int> triedBlocks = [];
    private DaruzSnow? snow;

    private DaruzSnow Snow => snow ??= Scenes.Find<DaruzSnow>()!;

    /// <summary>One piece of path, the nearest to him and to this place. False when he did not get to it, or none is left.</summary>
    public bool ShovelNear(Vector3 post)
    {
        var blocks = Snow.Blocks;
        var left = blocks.All.Where(block => !triedBlocks.Contains(block) && Snow.HasLooseSnow(blocks.CenterOf(block))).ToList();
        if (left.Count == 0 || !Take("snow_shovel")) return false;
        var next = left.MinBy(block => Vector3.Distance(blocks.CenterOf(block), post) + Vector3.Distance(blocks.CenterOf(block), Place) / 2);
        var middle = blocks.CenterOf(next);
        if (!WalkTo(middle, DigFrom, within: 1.5f)) return false;
        triedBlocks.Add(next);
        Wait(0.2f);
        Dig(middle with { Y = Snow.SnowSurfaceHeight(middle) });
        return true;
    }

    /// <summary>One more snowball, from the snow before him.</summary>
    public bool MakeSnowball()
    {
        if (!Take("snowball_maker")) return false;
        var had = Pockets.CountItem("snowball");
        Dig(Place + Boy.Object.Forward.Flat.Normalized * 1.5f);
        return Pockets.CountItem("snowball") > had;
    }
}
