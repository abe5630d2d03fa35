namespace Zumel.Tests;

public sealed class DisturbanceTests : FatherTests
{
    private const int Runs = 10, TimesARun = 20;
    private const float Recovery = 10, LongestAnger = 70, LongestPause = 7;     // seconds
    private const float LongestLeap = 0.4f;             // metres in a frame

    private static readonly DadActivityKind[] kinds = Enum.GetValues<DadActivityKind>();

    /// <summary>Whatever interrupts him at whatever moment: soon after the last time he lives on as if nothing had been.</summary>
    [Fact]
    public void Disturbed_at_any_moment_he_goes_on_living_until_an_ending_silences_him()
    {
        for (var seed = 0; seed < Runs; seed++)
        {
            if (seed > 0) Game.Dispose();
            Live(seed);
        }
    }

    private void Live(int seed)
    {
        var dice = new Dice(seed);
        Begin(seed % 3 == 0 ? GameDifficulty.Ghost : GameDifficulty.Easy, seed);
        if (seed % 4 == 1) PutFatherInTheYard(Dad.toiletStation!.approach!.Position + Vector3.Right * 3);
        if (seed % 4 == 2) SendToGarage(DadGarageTask.RandomOne);
        if (seed % 4 == 3) SendToBath();
        Game.Frames();
        for (var i = 0; i < TimesARun; i++)
        {
            Watch(dice.Chance(0.5f) ? dice.Range(0.02f, 1f) : dice.Range(1f, 9f));
            var when = $"disturbance {i} of run {seed} at \"{Dad.State}\"";
            Disturb(dice);
            if (dice.Chance(0.25f) || i == TimesARun - 1) Recovers(when);
        }
        Disturb(dice);
        Watch(dice.Range(0.02f, 6f));
        Ends($"the ending of run {seed} at \"{Dad.State}\"");
    }

    /// <summary>However he is startled, he never leaps from one place or pose into another, and walks through no door.</summary>
    private void Watch(float seconds)
    {
        var watch = new DayWatch(Dad);
        for (var frame = 0; frame < seconds * 50; frame++)
        {
            var (head, state) = (Dad.Eye, Dad.State);
            Game.Frames();
            watch.MindTheLeaves();
            var leap = Vector3.Distance(head, Dad.Eye);
            if (leap > LongestLeap) Assert.Fail($"His head leaps {leap:0.00} m from \"{state}\" to \"{Dad.State}\" at {Time.Now:0.00} s, {head:0.0}");
        }
    }

    private Vector3 FarAway => Dad.Body.Position.X < 5 ? new(38, 0.1f, 10) : new(-20, 0.1f, -60);

    private void Disturb(Dice dice)
    {
        Mood.SetMood(dice.Range(30, 85));                   // no ending, no defeat
        var near = Dad.Body.Position + new Vector3(dice.Range(-3f, 3f), 0, dice.Range(-3f, 3f));
        if (!Run.CaptureInProgress) PutBoy(dice.Chance(0.5f) && Run.RemainingLives > 2 && Walking.Nearest(near, 2, out near) ? near : FarAway);
        switch (dice.Range(0, 6))
        {
            case 0: Dad.ReceiveSnowball(Boy.Object); break;
            case 1: Dad.ReceiveThrownImpact(1, 1, knockDown: true, 0.65f, 3, Vector3.Forward, Boy.Object); break;
            case 2: Dad.RequestActivity(dice.Pick(kinds)); break;
            case 3:
                var scale = Time.Scale;
                Time.Scale = 0;
                Game.Frames();
                var head = Dad.Eye;
                Game.Frames(20);
                Assert.True(Vector3.Distance(head, Dad.Eye) < 0.01f, $"He moves in the pause at \"{Dad.State}\"");
                Time.Scale = scale;
                break;
            case 4:
                SwitchOff($"switched off at \"{Dad.State}\"");
                Dad.IsEnabled = true;
                break;
            case 5: Game.Frames(dice.Range(1, 12), delta: 0.5f); break;
        }
    }

    private void Recovers(string when)
    {
        Game.Until(() => !Run.CaptureInProgress, within: LongestAnger, when);
        PutBoy(FarAway);
        Mood.SetMood(60);
        Game.Until(() => !Dad.Is(DadBusy.Angry), within: LongestAnger, when);
        Watch(Recovery);

        Assert.True(Boy.AcceptsGameplayInput && Dad.lastNavigationError == "", $"{when}: {Dad.lastNavigationError}");
        Assert.True(!Dad.Body.Seated || Dad.Phase is DadPhase.Resting or DadPhase.Preparing or DadPhase.Entering or DadPhase.Leaving, when);
        Assert.True(!Dad.laptop!.IsOpen || Dad.Busy == DadBusy.Laptop, when);
        Assert.True(!HasProp || Dad.Busy == DadBusy.Toilet && Dad.Body.Seated || Dad.Phase == DadPhase.Throwing || Dad.Is(DadBusy.Garage), when);
        Assert.True(Dad.Is(DadBusy.Garage) || Dad.garageCar is { hoodAngle: 0, driverBackAngle: 0, frontLeftAngle: 0 }, when);
        Assert.True(Dad.animator!.Speed == 1 || Dad.Phase is not (DadPhase.Walking or DadPhase.Resting), when);
        bool IsFaceCalm() => Face("Furious") + Face("Surprised") + Face("Angry") < 1;
        Game.Until(() => Dad.Phase != DadPhase.Walking || Dad.Voice.IsSpeaking || IsFaceCalm(), within: 1, when);

        var (from, state) = (Dad.Body.Position, Dad.State);
        Game.Until(() => Dad.Phase == DadPhase.Resting || Dad.State != state || Vector3.Distance(from, Dad.Body.Position) > 0.3f, within: LongestPause, when);
    }

    private void Ends(string when)
    {
        Game.Until(() => Run.TryEscape(EndingId.BackGate), within: LongestAnger, when);
        Run.BeginEndingCutscene();
        for (var frame = 0; frame < Recovery * 50; frame++)
        {
            Game.Frames();
            Assert.False(Dad.Voice.IsSpeaking || Dad.Son.IsSpeaking || Run.CaptureInProgress, when);
        }
        Assert.False(Dad.IsAggressive || Dad.Phase == DadPhase.Throwing, when);
        SwitchOff(when);
    }

    private void SwitchOff(string when)
    {
        Dad.IsEnabled = false;
        Game.Frames(3);
        Assert.False(Dad.Voice.IsSpeaking || Dad.laptop!.IsOpen || Dad.Body.Seated || Dad.IsAggressive || HasProp || Run.CaptureInProgress, when);
        Assert.False(Dad.toiletDoor!.InteractionManagedExternally, when);
        Assert.True(Face("Furious") + Face("MouthOpen") + Face("Angry") + Face("Surprised") == 0, when);
    }

    /// <summary>His figures are skinned; anything else on him but his cuffs he carries.</summary>
    private bool HasProp => Dad.Object.AllBelow<MeshVisual>().Exists(thing => !thing.Object.Name.EndsWith("cuff"));

    private float Face(string shape) => Dad.animator!.AllBelow<SkinnedVisual>().Max(skin => skin.MorphIndex(shape) is >= 0 and var at ? skin.GetMorph(at) : 0);
}
