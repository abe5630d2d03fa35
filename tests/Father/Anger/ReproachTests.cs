namespace Zumel.Tests;

/// <summary>The boy is told what he is caught for, and is not caught twice in one breath.</summary>
public sealed class ReproachTests : FatherTests
{
    private const string BadMood = "Настроение вуни в красной зоне. Беги или спрячься!";

    private protected override GameOptions Options => new() { Draws = false, Language = "ru" };

    private void BeHunted(float distance)
    {
        Begin();
        Mood.SetMood(30);
        PutFatherInTheYard(new(-10.5f, 0, 22));
        PutBoy(new(-10.5f, 0.1f, 22 - distance));
        Game.Until(() => Dad.Anger.chasing, within: 5);
    }

    private static bool Reads(string text) => Interface.Pages.Seen().Any(label => label.Drawn == text);
    private static bool IsAlarmed => Scenes.FindAll<Plaque>().Any(plate => plate is { IsActive: true, isAlarm: true });

    [Fact]
    public void A_hunted_boy_reads_why_as_his_father_sets_out_and_again_below_the_notice()
    {
        BeHunted(distance: 9);
        Game.Frames(3);
        Assert.Equal((true, true), (Reads(BadMood), IsAlarmed));
        Game.Until(() => Run.Get<CaptureNoticePresentation>() is { IsShowing: true }, within: 25);
        Game.Seconds(0.3f);
        const string Past = "Настроение вуни в красной зоне. В другой раз беги во двор и чисти дорожку!";      // there is nothing left to run from
        Assert.Equal(["Осталось 2 жизни", Past], Interface.Pages.Seen().Select(label => label.Drawn));
        Game.Until(() => Run.Get<CaptureNoticePresentation>() is { IsShowing: false });
        Game.Frames(2);
        Assert.Equal((false, false), (Reads(Past), IsAlarmed));        // it is over
    }

    [Theory, InlineData(Grievance.Prank), InlineData(Grievance.Mood), InlineData(Grievance.HotBath)]
    public void Whoever_stands_beside_him_can_read_why_and_run(Grievance why)
    {
        Begin();
        if (why == Grievance.HotBath)
        {
            Dad.TestBathOverheat();
            Game.Until(() => Dad.BathComedyPhase == "Dress", within: 40);
            PutBoy(Dad.bathCoatRack!.Position + new Vector3(0, 0.2f, -1.9f));
        }
        else
        {
            CaptureScenes.StandFather(new(-10.5f, 0, 22), looksAt: default);
            PutBoy(Dad.Body.Position + Dad.Body.Forward * 1.2f);
            if (why == Grievance.Mood) Mood.SetMood(30);
            else Dad.ReceiveSnowball(Boy.Object);
        }
        Game.Until(() => Dad.IsAggressive, within: 20);
        Game.Seconds(2.4f);
        Assert.Equal((why, true, true), (Dad.Reproach.Why, IsAlarmed, Boy.AcceptsGameplayInput));
        Game.Until(() => Run.CaptureInProgress, within: 5);         // he did not run
    }

    [Fact]
    public void Whoever_runs_back_to_him_at_once_can_still_read_why()
    {
        BeHunted(distance: 13);
        PutBoy(Dad.Body.Position + Dad.Body.Forward * 1.2f);
        Game.Seconds(2);
        Assert.Equal((true, true), (IsAlarmed, Boy.AcceptsGameplayInput));
        Game.Until(() => Run.CaptureInProgress, within: 5);         // he did not run
    }

    [Fact]
    public void Whoever_has_just_been_let_off_can_run_once_more()
    {
        Begin();
        Dad.postCaptureGraceSeconds = 8;
        CaptureScenes.StandFather(new(-10.5f, 0, 22), looksAt: default);
        PutBoy(Dad.Body.Position + Dad.Body.Forward * 1.2f);
        Mood.SetMood(30);
        Game.Until(() => Dad.IsAggressive, within: 5);
        Game.Seconds(1);
        Dad.Anger.CalmDown();
        Game.Until(() => !Dad.Is(DadBusy.Angry), within: 5);
        Assert.Equal(8, Dad.PathCareGraceLeft, 0.1f);               // as long as after a catch
        while (Dad.MoodPursuit.IsAtPeace)
        {
            Assert.False(Dad.IsAggressive);
            PutBoy(Dad.Body.Position + Dad.Body.Forward * 6);
        }
        Game.Until(() => Dad.IsAggressive, within: 5);
        Game.Seconds(2.4f);
        Assert.Equal((true, true), (IsAlarmed, Boy.AcceptsGameplayInput));
    }

    [Theory, InlineData(3, true), InlineData(30, false)]
    public void He_alarms_the_boy_only_when_he_knows_where_to_look_for_him(float distance, bool isAlarm)
    {
        Begin();
        RestAt(DadActivityKind.Television);
        PutBoy(Dad.Body.Position + Dad.Body.Forward * distance);
        Assert.True(Dad.StartCareComplaint(Dad.Body.Position, declined: false));
        Game.Frames(2);
        Assert.Equal(isAlarm, IsAlarmed);
        Assert.True(Reads(isAlarm ? "Вуня не дождался помощи. Беги или спрячься!" : "Вуня не дождался помощи."));
        Game.Until(() => Dad.Anger.chasing);
        Game.Frames(2);
        Assert.Equal(isAlarm, IsAlarmed);
        Assert.Equal(!isAlarm, Reads("Вуня не дождался помощи. В другой раз поспеши!"));        // not before: he might have come
    }

    [Fact]
    public void Given_the_late_thing_he_runs_on_only_for_his_mood_and_the_boy_reads_so()
    {
        Begin();
        PutFatherInTheYard(new(-10.5f, 0, 22));
        PutBoy(Dad.Body.Position + Dad.Body.Forward * 14);
        Assert.True(Dad.StartCareComplaint(Boy.Object.Position, declined: false));
        Mood.SetMood(30);
        Game.Until(() => Dad.Mood.careMoodHunting);
        Assert.Equal(Grievance.Late, Dad.Reproach.Why);
        Dad.SootheCareComplaint();
        Dad.AcknowledgeCare(Boy.Object.Position, towel: false);
        Game.Frames(2);
        Assert.Equal((true, true), (Dad.IsAggressive, Reads(BadMood)));
    }

    [Theory, InlineData(-3, -15), InlineData(-2, -14)]             // there he sees him as he is hit, here not at all
    public void Before_he_has_set_out_nobody_is_told_to_run_sooner_another_time(float x, float z)
    {
        Begin();
        Mood.SetMood(70);
        RestAt(DadActivityKind.Television);
        foreach (var door in Scenes.FindAll<VillageDoor>()) door.Open();
        PutBoy(new(x, 0.8f, z));
        Game.Seconds(1);
        Dad.ReceiveSnowball(Boy.Object);
        for (; !Dad.Anger.chasing; Game.Frames()) Assert.False(Reads("Вуня злится за пакость. В другой раз убегай сразу!"));
    }

    [Fact]
    public void Whom_he_finds_only_after_a_search_reads_at_once_that_he_should_run()
    {
        Begin();
        PutFatherInTheYard(new(-10.5f, 0, 22));
        PutBoy(new(10, 0.1f, -95));
        Assert.True(Dad.ReceiveProvocation(Boy.Object, why: Grievance.SnowAtDoor));
        Game.Until(() => Dad.Anger.chasing);
        Game.Seconds(4.5f);
        Assert.Equal((true, false, false), (Dad.IsAggressive, IsAlarmed, Reads("На дорожке вуни ещё снег. Доведи дорожку до десяти кусков!")));
        PutBoy(Dad.Body.Position + Dad.Body.Forward * 9);
        Game.Until(() => Reads("На дорожке вуни ещё снег. Беги или спрячься!"), within: 1);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Calm_again_he_leaves_the_reason_to_be_read_but_tells_no_old_one(bool isJournalOpen)
    {
        BeHunted(distance: 14);
        Game.Frames(3);
        Mood.SetMood(80);                       // or he would come again at once
        Dad.Anger.CalmDown();
        Game.Frames(2);
        const string Lesson = "Настроение вуни в красной зоне. В другой раз беги во двор и чисти дорожку!";
        Assert.Equal((true, false), (Reads(Lesson), IsAlarmed));
        if (isJournalOpen) Game.Press(Key.Tab);
        Game.Seconds(3);
        Assert.Equal(!isJournalOpen, Reads(Lesson));
        Game.Seconds(1);
        if (isJournalOpen) Game.Press(Key.Tab);
        Game.Frames(2);
        Assert.False(Reads(Lesson) || MechanicsJournalHUD.IsShowing);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Whoever_has_something_else_to_read_as_the_chase_ends_can_read_what_is_left_of_the_reason(bool isWarnedAtGate)
    {
        BeHunted(distance: 14);
        Mood.SetMood(80);
        Dad.Anger.CalmDown();
        if (isWarnedAtGate)
        {
            PutBoy(Breakout.AtGate);
            Game.Until(() => Dad.InvestigateBackGate(Breakout.Gate.insidePoint!.Position, crowbar: true), within: 1);
        }
        else Game.Press(Key.Tab);
        Game.Seconds(3.3f);
        if (isWarnedAtGate) PutBoy(new(-10.5f, 0.1f, 8));
        else Game.Press(Key.Tab);
        Game.Seconds(2.3f);
        Assert.True(Reads("Настроение вуни в красной зоне. В другой раз беги во двор и чисти дорожку!"));
    }

    [Fact]
    public void A_pause_takes_nothing_from_the_time_to_read()
    {
        BeHunted(distance: 14);
        Game.Seconds(1);
        Game.Press(Key.Escape);
        Game.Seconds(10);
        Assert.False(Reads(BadMood));
        Game.Press(Key.Escape);
        Game.Seconds(2);
        Assert.True(Reads(BadMood));
    }

    [Fact]
    public void Shortly_before_he_gives_up_he_no_longer_alarms_the_boy()
    {
        BeHunted(distance: 14);
        Dad.aggressionSeconds *= 13 / Dad.Anger.MoodPursuitSeconds;         // the line would come again after 12
        Game.Seconds(4.2f);
        PutBoy(Dad.Body.Position + Dad.Body.Forward * 24);
        for (; Dad.IsAggressive; Game.Frames()) Assert.False(IsAlarmed);
        Assert.True(Dad.Anger.IsTimeUp);
    }

    [Theory, InlineData(1.5f), InlineData(4)]
    public void Whoever_gets_away_has_time_to_read_how_he_does_better(float later)
    {
        BeHunted(distance: 14);
        Game.Until(() => Reads(BadMood));
        Game.Seconds(2);
        PutBoy(new(0, 0.3f, -60));
        Game.Seconds(later);
        Mood.SetMood(80);
        Dad.Anger.CalmDown();
        Game.Seconds(2);
        Assert.True(Reads("Настроение вуни в красной зоне. В другой раз беги во двор и чисти дорожку!"));
    }

    [Theory, InlineData(9), InlineData(40)]         // here his father never knows where he is
    public void Whoever_gets_away_with_a_prank_reads_no_blame(float distance)
    {
        Begin();
        Mood.SetMood(80);
        PutFatherInTheYard(new(-10.5f, 0, 22));
        PutBoy(new(-10.5f, 0.1f, 22 - distance));
        Dad.ReceiveSnowball(Boy.Object);
        Game.Until(() => Dad.Anger.chasing, within: 10);
        Game.Seconds(1);
        PutBoy(new(0, 0.3f, -60));
        var told = new HashSet<string>();
        for (; Dad.IsAggressive; Game.Frames()) told.UnionWith(Interface.Pages.Seen().Select(label => label.Drawn));
        Game.Frames(2);
        Assert.True(Reads("Вуня остывает."));
        Assert.DoesNotContain(GrievanceWords.Lesson(Grievance.Prank), told);
    }

    [Fact]
    public void A_boy_who_clears_path_before_his_father_reads_how_far_he_is_from_peace()
    {
        BeHunted(distance: 14);
        Mood.SetMood(10);                       // it will be a long chase
        Assert.True(Dad.Truce.Observe(Scenes.Find<DaruzSnow>()!, 1, Boy));
        Game.Frames(2);
        Assert.True(Reads(BadMood));            // first the reason
        Game.Until(() => Reads("Вуня остывает: 1/5"), within: 5);
        for (var seconds = 0; seconds < 11; seconds++)
        {
            PutBoy(Dad.Body.Position + Dad.Body.Forward * 9);
            Assert.True(Reads("Вуня остывает: 1/5"));
            Game.Seconds(1);
        }
        Mood.SetMood(80);                       // or he would come again at once
        Dad.Anger.CalmDown();
        Game.Frames(2);
        Assert.True(Reads("Вуня остывает."));   // and not that he should clear path another time
    }

    [Fact]
    public void Whoever_has_made_peace_reads_no_more_what_his_father_was_angry_for()
    {
        BeHunted(distance: 14);
        Game.Until(() => Reads(BadMood));
        for (var piece = 1; piece <= PathWorkTruce.BlocksForPeace; piece++) Dad.Truce.Observe(Scenes.Find<DaruzSnow>()!, piece, Boy);
        Game.Frames(2);
        Assert.False(Dad.IsAggressive || Interface.Pages.Seen().Any(label => label.Drawn.StartsWith(GrievanceWords.Reason(Grievance.Mood))));
    }

    [Fact]
    public void A_boy_who_clears_the_promised_ten_pieces_reads_how_many_he_has()
    {
        Begin();
        PutBoy(new(-10.5f, 0.1f, 22));
        var snow = Scenes.Find<DaruzSnow>()!;
        for (var piece = 1; piece <= 11; piece++)
        {
            if (piece == 10)
            {
                MechanicsJournalHUD.Active!.Toggle();
                Game.Seconds(10);
            }
            snow.ShovelBlockCleared.Call((snow, piece, default, Boy));
            Game.Frames(2);
            Assert.Equal(piece < 10, Reads($"Расчищено дорожки: {piece}/10"));
        }
        MechanicsJournalHUD.Active!.Close();
        Game.Frames(2);
        Assert.True(Reads(SnowManners.NextStep));
        Game.Seconds(10);
        Assert.False(Reads(SnowManners.NextStep));
        Game.Press(Key.Escape);
        Assert.True(Reads("Подними папе настроение до верха или сбеги на праздник через калитку за домом, за яблонями!"));     // no more of paths
    }

    [Fact]
    public void Neither_a_notice_nor_busy_hands_hide_the_reason()
    {
        BeHunted(distance: 14);
        var pockets = Boy.Get<PlayerInventory>()!;
        pockets.ShowNotice("Нет места в инвентаре", 1);
        Game.Seconds(0.5f);
        Assert.True(Reads("Нет места в инвентаре") && Reads(BadMood));
        foreach (var isJournalOpen in new[] { true, false })
        {
            Game.Press(Key.Tab);
            Game.Frames(2);
            Assert.Equal(!isJournalOpen, Reads(BadMood));           // it waits until he has put the journal away
        }
        Game.Press(Key.Tab);
        Dad.Reproach.Begin(Grievance.Prank);                        // a new reason shuts it
        Assert.False(MechanicsJournalHUD.IsShowing);
        Assert.True(pockets.TryLockInteractions(this));
        Game.Seconds(1);
        Assert.True(Reads(GrievanceWords.Alarm(Grievance.Prank)));
        pockets.UnlockInteractions(this);
        Assert.True(PlayerBootKnockdown.TryHit(Boy, Vector3.Forward));
        Game.Seconds(0.5f);
        Assert.True(Reads(GrievanceWords.Alarm(Grievance.Prank)));      // on his back, too
    }

    [Fact]
    public void Whoever_catches_the_boy_ends_the_chase_and_only_a_prank_begins_another_at_once()
    {
        BeHunted(distance: 14);
        Assert.True(Run.CompleteNonFinalCapture());
        Game.Frames(2);
        Assert.False(Dad.IsAggressive);
        for (var seconds = 0; seconds < 8; seconds++)
        {
            Game.Seconds(1);
            Assert.False(Dad.IsAggressive);
        }
        Assert.True(Dad.ReceiveProvocation(Boy.Object));
    }
}
