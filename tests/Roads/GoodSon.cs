using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Roads;

/// <summary>
/// A boy who wants to please: he clears paths, runs when he is called, and waits with his shovel where his father will see
/// him. Who is told off and sets to work at once is soon forgiven.
/// </summary>
internal sealed class GoodSon : Road
{
    private const int BlocksThatPay = 16;           // without a chase, his father is glad of no more
    private const float RespectfulDistance = 14;    // m

    public override EndingId Ending => EndingId.BestMood;

    /// <summary>From here the next errand is within reach, and his father's hand is not.</summary>
    private static Vector3 Post
    {
        get
        {
            var door = Dad.houseThreshold!;
            var yard = door.Position + door.Forward * RespectfulDistance;
            if (Dad.activeStation?.approach is not { } rest || ComputerPrank.Active!.InHouse(rest.Position)) return yard;
            return rest.Position + (yard - rest.Position).Flat.Normalized * RespectfulDistance;
        }
    }

    protected override void SetOut()
    {
        Pilot.KeepsToPaths = true;
        Pilot.IsStartled = () => IsHunted || IsCalled;
    }

    protected override void Step()
    {
        if (IsHunted) MakePeace();
        else if (IsCalled) Pilot.RunErrand();
        else if (Dad.Mood.Director!.ClearedPathBlockCount < BlocksThatPay && Pilot.Take("snow_shovel")) Pilot.ClearPaths();
        else if (Pilot.WalkTo(Post, near: 4, within: 1)) Pilot.LookAt(Dad.Senses.Eye);
    }

    private void MakePeace()
    {
        if (!Pilot.ClearPaths()) Pilot.Flee();
    }
}
