using Zumel.Tests.Soak;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Roads;

/// <summary>A boy who wants to please: he shovels where his father is going to be, and runs when he is called. All by keys and mouse.</summary>
internal sealed class GoodSon : Road
{
    private const float DigFrom = 2.6f;         // m before a block
    private const float MayIdleFrom = 70;       // in a worse mood his father minds an idle boy

    private readonly HashSet<int> tried = [];
    private DaruzSnow snow = null!;

    public override EndingId Ending => EndingId.BestMood;

    private static DadCareDirector Care => Dad.Need<DadCareDirector>();
    private static bool IsCalled => Care.Pending || Dad.GarageToolQuest!.IsPending;

    /// <summary>From here the next errand is within reach.</summary>
    private static Vector3 Post => Dad.CurrentActivity switch
    {
        DadActivityKind.Toilet => Care.world!.paperHome!.Position,
        DadActivityKind.Bath or DadActivityKind.GarageRepair => Dad.activeStation?.approach?.Position ?? Place,
        _ => Dad.houseThreshold!.Position + Dad.houseThreshold.Forward * 3,
    };

    protected override void SetOut() => snow = Scenes.Find<DaruzSnow>()!;

    protected override void Step()
    {
        if (IsCalled) Pilot.RunErrand();
        else if (Dad.Mood.State!.Mood > MayIdleFrom || NextBlock() is not { } block) Pilot.WalkTo(Post, near: 4, within: 1);
        else if (Pilot.Take("snow_shovel")) Shovel(block);
    }

    private int? NextBlock()
    {
        var post = Post;
        return snow.Blocks.All
            .Where(block => !tried.Contains(block) && snow.HasLooseSnow(snow.Blocks.CenterOf(block)))
            .OrderBy(block => Vector3.Distance(snow.Blocks.CenterOf(block), post) + Vector3.Distance(snow.Blocks.CenterOf(block), Place) / 2)
            .Cast<int?>().FirstOrDefault();
    }

    private void Shovel(int block)
    {
        var middle = snow.Blocks.CenterOf(block);
        if (!Pilot.WalkTo(middle, DigFrom, within: 1.5f)) return;
        tried.Add(block);
        Pilot.Wait(0.2f);
        Pilot.Dig(middle with { Y = snow.SnowSurfaceHeight(middle) });
    }
}
