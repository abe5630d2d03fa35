namespace Zumel.Tests;

public sealed class BathBurnTests : FatherTests
{
    private static readonly Vector3 inPlainSight = new(-20, 0.3f, 7.6f);

    private bool IsWhole => Dad.animator!.Object.Parent == Dad.Object && Dad.bathAnimator!.Object.LocalPosition == Vector3.Zero
        && Dad.bathAnimator.Object.LocalRotation == Quaternion.Identity && Dad.Need<CapsuleShape>().IsEnabled
        && Dad.bathBurnFire!.Living.Length + Dad.bathBurnSmoke!.Living.Length == 0 && !Dad.Voice.Says(Dad.bathBurnScream);

    private void SetHimOnFire(GameDifficulty difficulty = GameDifficulty.Normal)
    {
        Begin(difficulty);
        Dad.TestBathOverheat();
    }

    [Fact]
    public void A_hot_bench_sends_him_rolling_on_the_snow_and_then_after_the_boy_longer_and_faster()
    {
        Begin();
        Overheat(SendToBath());
        Game.Until(() => Dad.Body.Shown == "BathSit", within: 60);
        Mood.SetMood(40);
        Game.Until(() => Dad.Is(DadBusy.BathBurn), within: 2);
        Assert.Equal(28, Mood.Mood, 0.01f);
        Assert.True(Earned.Has("bath_overheated"));

        var watch = new DayWatch(Dad);
        var snow = Scenes.Find<DaruzSnow>()!;
        List<string> phases = [];
        var rolled = 0f;
        var hasScreamed = false;
        while (Dad.Is(DadBusy.BathBurn))
        {
            if (phases.LastOrDefault() != Dad.BathComedyPhase) phases.Add(Dad.BathComedyPhase);
            var head = Dad.Eye;
            Game.Frames();
            watch.MindTheLeaves();
            Assert.True(Vector3.Distance(head, Dad.Eye) < 0.4f && Time.Now < 90, Dad.State);
            hasScreamed |= Dad.Voice.Says(Dad.bathBurnScream);
            if (Dad.BathComedyPhase != "Roll") continue;
            rolled += Time.Delta;
            Assert.Equal(snow.SnowSurfaceHeight(Dad.Body.Position), Dad.Snow.BurnSupportMinimum(coreOnly: true), 0.08f);
            Assert.False(Dad.Voice.Says(Dad.bathBurnScream));
        }
        Assert.Equal(["Escape", "RunUp", "Dive", "Roll", "Settle", "GetUp", "Dress"], phases);
        Assert.Equal(4, rolled, 0.1f);
        Assert.True(hasScreamed && IsWhole && Dad.CurrentOutfit == DadOutfit.Winter);

        Mood.SetMood(60);
        var usualSpeed = Dad.AggressionSpeed;
        Game.Until(() => Dad.Anger.chasing, within: 3.2f);          // first he stamps his feet
        Assert.Equal(30, Dad.Anger.aggressionTimeLeft, 0.2f);
        Assert.Equal(1.25f * usualSpeed, Dad.AggressionSpeed, 0.01f);
        var began = Time.Now;
        PutBoy(new(10, 0.1f, -95));
        Game.Until(() => !Dad.IsAggressive, within: 31);
        Assert.Equal(30, Time.Since(began), 0.3f);
        Assert.True(Vector3.Distance(Dad.Body.Position, Dad.bathCoatRack!.Position) > 10);
        Game.Until(() => !Dad.Is(DadBusy.Angry));
        Game.Frames();
        Assert.Equal(15, Dad.Anger.MoodPursuitSeconds);
    }

    [Theory]
    [InlineData(GameDifficulty.Normal, 20, true), InlineData(GameDifficulty.Normal, 21, false), InlineData(GameDifficulty.Ghost, 20, false)]
    public void A_cold_bath_ends_in_a_chase_only_in_a_foul_mood(GameDifficulty difficulty, float mood, bool chases)
    {
        Begin(difficulty);
        PutBoy(new(38, 0.1f, 10));
        var bath = SendToBath();
        Game.Until(() => Dad.Is(DadBusy.Bath), within: 30);
        bath.BeginCooling(1);
        Game.Until(() =>
        {
            Mood.SetMood(mood);
            return Dad.State == "Недоволен: баня не натоплена";
        });
        Game.Frames(3);
        Assert.Equal(chases, Dad.IsAggressive);
    }

    [Theory]
    [InlineData("RunUp", false), InlineData("Roll", false), InlineData("GetUp", false), InlineData("Roll", true)]
    public void Switched_off_or_at_an_ending_he_is_neither_burning_nor_tilted(string phase, bool isEnding)
    {
        SetHimOnFire();
        Game.Until(() => Dad.BathComedyPhase == phase, within: 20);
        Game.Seconds(0.6f);
        Time.Scale = 0;
        Game.Frames();
        var head = Dad.Eye;
        Game.Frames(20);
        Assert.True(Vector3.Distance(head, Dad.Eye) < 0.001f);
        Time.Scale = 1;

        if (isEnding) Run.TryEscape(EndingId.BackGate);
        else Dad.IsEnabled = false;
        Game.Frames();
        Assert.True(IsWhole && !Dad.Is(DadBusy.BathBurn));
        Dad.IsEnabled = true;
        if (!isEnding) Game.Until(() => Dad.Phase == DadPhase.Dressing || Dad.Is(DadBusy.Bath), within: 20);
    }

    [Fact]
    public void With_no_way_to_the_snow_he_goes_back_to_his_day()
    {
        Begin();
        Dad.bathDiveTakeoff!.Position = Vector3.Up * 50;
        Dad.TestBathOverheat();
        Game.Until(() => !Dad.Is(DadBusy.BathBurn), within: 20);
        Game.Until(() => Dad.HasCurrentActivity, within: 1);
        Assert.True(IsWhole && !Dad.IsAggressive);
    }

    [Theory]
    [InlineData(GameDifficulty.Normal), InlineData(GameDifficulty.Ghost)]
    public void At_a_blocked_rack_he_changes_on_the_spot_and_a_request_waits_for_him(GameDifficulty difficulty)
    {
        SetHimOnFire(difficulty);
        PutBoy(inPlainSight);
        Dad.bathHangingClothes!.Destroy();
        Game.Frames();
        Dad.RequestActivity(DadActivityKind.Toilet);
        Game.Until(() => Dad.State == "Ищет путь к одежде", within: 30);
        Game.Until(() => !Dad.Is(DadBusy.BathBurn), within: 3.2f);
        Game.Frames(3);
        Assert.Equal(DadOutfit.Winter, Dad.CurrentOutfit);
        Assert.True(difficulty == GameDifficulty.Ghost ? Dad.CurrentActivity == DadActivityKind.Toilet : Dad.IsAggressive);
    }
}
