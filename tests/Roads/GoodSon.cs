using Zumel.Tests.Soak;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Roads;

/// <summary>A boy who wants to please: he shovels where his father is going to be, and runs when he is called. All by keys and mouse.</summary>
internal sealed class GoodSon : Road
{
    private const float MayIdleFrom = 70;       // in a worse mood his father minds an idle boy

    public override EndingId Ending => EndingId.BestMood;

    /// <summary>From here the next errand is within reach.</summary>
    private static Vector3 Post => Dad.CurrentActivity switch
    {
        DadActivityKind.Toilet => Dad.Need<DadCareDirector>().world!.paperHome!.Position,
        DadActivityKind.Bath or DadActivityKind.GarageRepair => Dad.activeStation?.approach?.Position ?? Place,
        _ => Dad.houseThreshold!.Position + Dad.houseThreshold.Forward * 3,
    };

    protected override void Step()
    {
        if (IsCalled) Pilot.RunErrand();
        else if (Mood > MayIdleFrom || !Pilot.ShovelNear(Post)) Pilot.WalkTo(Post, near: 4, within: 1);
    }
}
