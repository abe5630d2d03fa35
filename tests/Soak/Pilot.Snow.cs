namespace Zumel.Tests.Soak;

// Shovel and snowballs.
internal sealed partial class Pilot
{
    private const float DigFrom = 2.6f;         // m before a block

    private static readonly Vector3 meadow = new(-17, 0, 9);
    private static readonly Vector3[] lanes = [new(-20, 0, 6), new(-20, 0, 13), new(-15, 0, 13), new(-15, 0, 6)];

    private readonly HashSet<int> triedBlocks = [];
    private DaruzSnow? snow;
    private int lane;

    private static SnowmanActivity Snowman => Boy.Need<SnowmanActivity>();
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

    /// <summary>On a long way he carries the shovel, if he has one, and clears what lies before his feet.</summary>
    public bool ShovelsOnHisWay { get; set; }

    private void DigAhead(Vector3 stop)
    {
        const float before = 2.4f;          // m
        Down(Key.MouseLeft);
        LookAt(Place + (stop - Place).Flat.Normalized * before);
    }

    /// <summary>
    /// For a second he walks behind his shovel: to the next piece of path or, from an angry father, away. Who sees him at it
    /// can't be angry for long.
    /// </summary>
    public bool ClearPaths()
    {
        var left = Snow.Blocks.All.Select(Snow.Blocks.CenterOf)
            .Where(middle => Snow.HasLooseSnow(middle) && Vector3.Distance(middle, Place) is > 2 and < 30).ToList();
        if (left.Count == 0 || !Take("snow_shovel", mayFetch: false)) return false;
        ShovelsOnHisWay = true;
        WalkTo(left.MaxBy(middle => (Dad.IsAggressive ? Lead(middle) : 0) - Vector3.Distance(middle, Place)), near: 1, within: 1);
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

    /// <summary>On the meadow: some more snow for a big ball, or some more of its way. True once he carries one.</summary>
    public bool RollBall()
    {
        const int ballsOfSnow = 4;
        if (Pockets.CountItem(SnowmanActivity.LargeItemId) > 0) return true;
        if (Snowman.Draft is { } ball) Roll(ball);
        else if (!WalkTo(meadow, near: 4)) return false;
        else if (Pockets.CountItem("snowball") < ballsOfSnow) MakeSnowball();
        else if (Take("snowball"))
        {
            LookAt(Place + Boy.Object.Forward * 2.2f);
            Wait(0.1f);
            Press(Key.R);
            Wait(0.3f);
        }
        return false;
    }

    private void Roll(SnowRollingBall ball)
    {
        if (Snowman.Mode != SnowmanActivity.ActivityMode.Rolling && !Use(ball, () => ball.Object.Position)) return;
        lane = (lane + 1) % lanes.Length;
        WalkTo(lanes[lane], near: 1, within: 3);
    }
}
