using Zumel.Tests.Soak;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests;

/// <summary>A boy who wants to please: he shovels where his father is going to be, and runs when he is called. All by keys and mouse.</summary>
internal sealed class GoodSon(Pilot pilot)
{
    private const float DigFrom = 2.6f;         // m before a block
    private const float MayIdleFrom = 70;       // in a worse mood his father minds an idle boy

    private readonly DaruzSnow snow = Scenes.Find<DaruzSnow>()!;
    private readonly HashSet<int> tried = [];

    private static DadCareDirector Care => Dad.Need<DadCareDirector>();
    private static bool IsCalled => Care.Pending || Dad.GarageToolQuest!.IsPending;

    /// <summary>From here the next errand is within reach.</summary>
    private static Vector3 Post => Dad.CurrentActivity switch
    {
        DadActivityKind.Toilet => Care.world!.paperHome!.Position,
        DadActivityKind.Bath or DadActivityKind.GarageRepair => Dad.activeStation?.approach?.Position ?? Place,
        _ => Dad.houseThreshold!.Position + Dad.houseThreshold.Forward * 3,
    };

    /// <summary>One thing, which takes from a frame to half a minute.</summary>
    public void Step()
    {
        if (!IsFree) pilot.Wait(0.5f);
        else if (IsCalled) pilot.RunErrand();
        else if (Dad.Mood.State!.Mood > MayIdleFrom || NextBlock() is not { } block) pilot.WalkTo(Post, near: 4, within: 1);
        else if (pilot.Take("snow_shovel")) Shovel(block);
        pilot.Frame();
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
        if (!pilot.WalkTo(middle, DigFrom, within: 1.5f)) return;
        tried.Add(block);
        pilot.Wait(0.2f);
        pilot.Dig(middle with { Y = snow.SnowSurfaceHeight(middle) });
    }
}
