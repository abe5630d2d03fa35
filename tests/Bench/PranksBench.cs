using static Zumel.Tests.CaptureScenes;
using static Zumel.Tests.FireChores;
using static Zumel.Tests.Outhouse;

namespace Zumel.Tests.Bench;

/// <summary>What the outhouse pranks and the captures cost; all is drawn, but not by the driver.</summary>
internal sealed class PranksBench : FatherTests
{
    private const int Rounds = 15;
    private const int Frames = 40;              // of one chase

    private static readonly Vector3 spot = new(-0.4f, 0, 2);

    private double longestMs;

    private protected override GameOptions Options => new();

    public static Figure[] BeltAndStains() => Measure(bench => bench.PlayChases());
    public static Figure[] FirstUse() => Measure(bench => bench.PlayEachOnce());

    private static Figure[] Measure(Func<PranksBench, Figure[]> play)
    {
        EmptyDriver.Use(compiles: false);
        using var bench = new PranksBench();
        bench.Begin();
        bench.PutFatherInTheYard(spot);
        bench.Game.Draws = true;
        return play(bench);
    }

    private Figure[] PlayChases()
    {
        Chase();                                // warms up
        var clean = Chase();
        while (Stains.Add(Dad.animator, Dad.Body.Position + Vector3.Up * 1.7f + Dad.Body.Forward, -Dad.Body.Forward)) { }
        StandFather(spot, default);
        LeaveOneLife(Game);
        Chase();
        var soiled = Chase();
        Assert.True(Dad.HasChaseBelt && Stains.Count == 10);
        return [new("belt-and-stains", soiled.Ms - clean.Ms, "ms"), new("belt-and-stains-garbage", soiled.Bytes, "bytes")];
    }

    private (double Ms, double Bytes) Chase() => Benchmark.UsualFrame(Game, Rounds, Frames, prepare: () =>
    {
        Mood.SetMood(70);
        PutBoy(spot + new Vector3(0, 0.3f, 13));      // nearer, he would stamp his feet first
        StandFather(spot, Boy.Object.Position);
        Aim(spot + Vector3.Up);
        Dad.ReceiveProvocation(Boy.Object);
        Game.Seconds(0.4f);
    });

    /// <summary>The longest frame of a stain, the seat, the wardrobe, the ladder and the belt, each the first of its kind.</summary>
    private Figure[] PlayEachOnce()
    {
        var boy = new Chores(Game);
        StandFather(spot, default);
        PutBoy(spot + new Vector3(0, 0.3f, 5));
        boy.Give("toilet_poop");
        Game.Seconds(2);
        Aim(spot + Vector3.Up * 1.7f);
        Game.Press(Key.MouseLeft);
        Watch(() => Stains.Count > 0 && Dad.Anger.chasing);

        Mood.SetMood(70);
        Seat.Freeze();
        SendToOuthouse();
        boy.Face(new(-16, 0.3f, -38), Hole);
        Game.Until(() => Dad.State == "Садится в туалете", within: 30);
        Watch(() => Seat.CanFreeze);

        StandFather(spot, default);
        Dad.Wardrobe.SetOutfit(DadOutfit.House);
        boy.FaceWardrobe();
        StandFather(InBoysRoom, AtWardrobe);
        boy.RunIntoWardrobe(Game);
        Watch(() => Run.RemainingLives == 2 && !Run.CaptureInProgress);

        StandFather(spot, default);
        LeaveOneLife(Game);
        Dad.MoodPursuit.EndPeace();             // the catch at the wardrobe began one
        boy.MendLadder(Game);
        boy.Use();
        StandFather(InHall, Rungs);
        Watch(() => Run.RemainingLives == 0);
        return [new("pranks-first-use", longestMs, "ms")];
    }

    private void Watch(Func<bool> isOver)
    {
        var last = ThreadClock.Now;
        Game.Until(() =>
        {
            longestMs = Math.Max(longestMs, (ThreadClock.Now - last) * 1000);
            last = ThreadClock.Now;
            return isOver();
        }, within: 30);
    }
}
