namespace Zumel.Tests;

/// <summary>The boy is told what he is caught for, and is not caught twice in one breath.</summary>
public sealed class ReproachTests : FatherTests
{
    private const string BadMood = "Настроение в красном! Расчисти пять кусков: держи кнопку и иди!";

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
        const string Past = "Настроение вуни было в красном. Чисти дорожки и помогай ему!";      // there is nothing left to run from
        Assert.Equal(["Осталось 2 жизни", Past], Interface.Pages.Seen().Select(label => label.Drawn));
        Game.Until(() => Run.Get<CaptureNoticePresentation>() is { IsShowing: false });
        Game.Seconds(2);                        // a slow reader
        Assert.Equal((true, false), (Reads(Past), IsAlarmed));         // it is over
        Game.Seconds(1);
        Assert.False(Reads(Past));
    }

    [Fact]
    public void A_boy_who_clears_path_before_his_father_reads_how_far_he_is_from_peace()
    {
        BeHunted(distance: 14);
        Assert.True(Dad.Truce.Observe(Scenes.Find<DaruzSnow>()!, 1, Boy));
        Game.Frames(2);
        Assert.True(Reads(BadMood));            // first the reason
        Game.Until(() => Reads("Вуня остывает: 1/5"), within: 5);
        for (var seconds = 0; seconds < 10 && Dad.Truce.IsBegun; seconds++)
        {
            Assert.True(Reads("Вуня остывает: 1/5"));           // and nothing hides it again
            Game.Seconds(1);
        }
    }

    [Theory, InlineData(15), InlineData(40)]
    public void A_boy_who_runs_reads_the_reason_first_and_then_how_long_he_still_has_to(int seconds)
    {
        Begin();
        Mood.SetMood(60);
        Dad.aggressionSeconds = seconds;
        PutFatherInTheYard(new(-10.5f, 0, 22));
        PutBoy(new(-10.5f, 0.1f, -60));
        Assert.True(Dad.ReceiveProvocation(Boy.Object));
        Game.Until(() => Dad.Anger.chasing, within: 8);
        var left = new List<int>();
        var reasons = 0;
        var last = "";
        while (Dad.Anger.chasing)
        {
            Dad.Memory.KnowsHimAt(Boy.Object.Position);         // he never loses the trail
            Game.Frames();
            if (Interface.Pages.Seen().SingleOrDefault(label => label.Object.Name == "Why") is not { } line || line.Text == last) continue;
            last = line.Text;
            if (last == Dad.Reproach.Line) reasons++;
            else if (last.StartsWith("Вуня отстанет через ", StringComparison.Ordinal)) left.Add(int.Parse(last.Split(' ')[3]));
        }
        Assert.Equal(seconds < 20 ? 1 : 3, reasons);
        Assert.Equal(Enumerable.Range(1, 11).Reverse(), left.TakeLast(11));
    }

    [Fact]
    public void A_boy_who_stands_about_as_the_game_begins_reads_the_first_step_until_he_has_the_shovel()
    {
        const string FirstStep = "Возьми лопату у дома и расчисти десять кусков дорожки!";
        Begin();
        Game.Seconds(3);
        Assert.False(Reads(FirstStep));
        Game.Until(() => Reads(FirstStep), within: 4);
        Assert.True(Boy.Need<PlayerInventory>().TryPickup(Scenes.FindAll<InventoryItem>().First(item => item.ItemId == ItemIds.SnowShovel), select: true));
        Game.Frames(2);
        Assert.False(Reads(FirstStep));
    }

    [Fact]
    public void A_boy_who_clears_the_promised_ten_pieces_reads_how_many_he_has()
    {
        Begin();
        PutBoy(new(-10.5f, 0.1f, 22));
        var snow = Scenes.Find<DaruzSnow>()!;
        for (var piece = 1; piece <= 25; piece++)
        {
            snow.ShovelBlockCleared.Call((snow, piece, default, Boy));
            Game.Frames(2);
            Assert.Equal(piece < 10, Reads($"Расчищено дорожки: {piece}/10"));
            Assert.Equal(piece == 10, Reads("Десять кусков! Дорожка вуне нравится, но он ещё сердится."));
            Assert.Equal(piece == 25, Reads(Lessons.LineFor(Lesson.EnoughPath)));       // it has raised his mood by all it can
            if (piece is not (9 or 10)) continue;
            var mood = Mood.Mood;
            Mood.SetMood(60);
            Game.Frames();
            Assert.Equal(piece == 10, Reads("Десять кусков, отлично! Теперь подними вуне настроение делами!"));
            Mood.SetMood(mood);
            if (piece < 10) continue;
            snow.ShovelBlockCleared.Call((snow, ++piece, default, Boy));
            Game.Seconds(3);
            Assert.True(Reads("Десять кусков! Дорожка вуне нравится, но он ещё сердится."));         // time to read it, though he shovels on
            Game.Seconds(1);
            ReadsSoon(Lesson.BackGate);
            Game.Seconds(5.1f);
        }
    }

    [Fact]
    public void The_tally_stands_as_long_as_he_holds_the_shovel_and_is_not_hidden_until_the_tenth_is_praised()
    {
        const string News = "Вуня больше не гонится за тобой. Займись делом!";
        Begin();
        Mood.SetMood(60);
        PutBoy(new(-10.5f, 0.1f, 22));
        var pockets = GiveBoy(ItemIds.SnowShovel);
        for (var piece = 1; piece <= 8; piece++) Clear(piece);
        Game.Seconds(10);
        Assert.True(Reads("Расчищено дорожки: 8/10"));
        pockets.SelectSlot(pockets.SelectedIndex + 1);
        Game.Frames(2);
        Assert.False(Reads("Расчищено дорожки: 8/10"));

        Dad.Reproach.Warn(News);
        Game.Seconds(2.6f);
        Assert.True(Reads(News));
        Clear(9);
        Assert.True(Reads("Расчищено дорожки: 9/10"));
        Game.Seconds(3);
        Dad.Reproach.Warn(News);
        Clear(10);
        Assert.True(Reads(News));               // he has not read it yet
        Game.Seconds(4);
        Assert.True(Reads("Десять кусков, отлично! Теперь подними вуне настроение делами!"));

        void Clear(int piece)
        {
            var snow = Scenes.Find<DaruzSnow>()!;
            snow.ShovelBlockCleared.Call((snow, piece, default, Boy));
            Game.Frames(2);
        }
    }

    [Theory]
    [InlineData(Grievance.Mood, true, "Настроение в красном! Беги прочь или тайком в шкаф в синей комнате!")]
    [InlineData(Grievance.Mood, false, "Настроение в красном! Беги или спрячься!")]
    [InlineData(Grievance.Idling, true, "Вуня решил, что ты без дела. Беги или спрячься!")]
    [InlineData(Grievance.Prank, true, "Пакость злит вуню! Беги подальше или тайком в шкаф в синей комнате!")]
    [InlineData(Grievance.Prank, false, "Вуня злится за пакость. Беги, пока не отстанет!")]
    public void Where_there_is_no_path_to_clear_he_is_told_to_run_or_hide(Grievance why, bool isIndoors, string told)
    {
        Begin();
        CaptureScenes.StandFather(new(-10.5f, 0, 8), default);
        PutBoy(isIndoors ? CaptureScenes.InHall : new(-10.5f, 0.1f, 22));
        if (!isIndoors) Yard.ClearAllPaths();
        Assert.True(Dad.ReceiveProvocation(Boy.Object, why: why));
        Game.Frames(3);
        Assert.True(Reads(told));
    }

    [Fact]
    public void Whoever_has_run_out_of_the_house_reads_at_once_what_helps_there()
    {
        Begin();
        CaptureScenes.StandFather(new(-10.5f, 0, 8), default);
        PutBoy(CaptureScenes.InHall);
        Assert.True(Dad.ReceiveProvocation(Boy.Object));
        Game.Seconds(5);                        // he has read what to do in the house
        PutBoy(new(-10.5f, 0.1f, 22));
        Assert.True(Reads("Пакость злит вуню! Беги или расчисти пять кусков: держи кнопку и иди!"));
    }

    [Fact]
    public void On_easy_he_is_sent_to_shovel_only_while_he_has_time_for_it()
    {
        var shovel = Reproach.LineFor(Grievance.Prank);
        const string Run = "Вуня злится за пакость. Беги, пока не отстанет!";
        Begin(GameDifficulty.Easy);
        Mood.SetMood(60);
        var (start, end) = DaruzPathLayout.Paths.SelectMany(path => path.Zip(path.Skip(1))).MaxBy(piece => Vector2.Distance(piece.First, piece.Second));
        var father = new Vector3(start.X, 0, start.Y);
        var along = new Vector3(end.X - start.X, 0, end.Y - start.Y).Normalized;
        (Dad.neutralPursuitSpeedRatio, Dad.furiousPursuitSpeedRatio) = (0.02f, 0.02f);      // he hardly gets any nearer
        PutFatherInTheYard(father);
        PutBoy(father + along * 13);
        Assert.True(Dad.ReceiveProvocation(Boy.Object));
        Game.Frames(3);
        Assert.True(Reads(shovel));
        PutBoy(father + along * 4);
        Game.Until(() => Reads(Run), within: 3);
        PutBoy(father + along * 13);
        Game.Seconds(2);
        Assert.True(Reads(Run));                // without flicker
        Game.Until(() => Reads(shovel), within: 1.5f);
        Game.Seconds(4.2f);
        PutBoy(Dad.Body.Position + along * 4);
        Game.Seconds(1);
        Assert.Contains(Interface.Pages.Seen(), label => label.Text.StartsWith("Вуня отстанет через ", StringComparison.Ordinal));      // he has read enough
    }

    [Fact]
    public void What_he_learns_is_told_once_one_after_another_and_not_in_a_chase()
    {
        BeHunted(distance: 14);
        Scenes.Find<ProxyScriptsManager>()!.hotWaterSeconds = 1;
        new Chores(Game).GiveWater().Heat();
        Game.Seconds(1.1f);
        Dad.Teach(Lesson.SnowyWay);
        Dad.Teach(Lesson.BucketWentCold);
        Assert.True(Reads(BadMood) && !Reads(Lessons.LineFor(Lesson.BucketWentCold)));

        Dad.Complaint.GrantPeace(60);
        Dad.Anger.CalmDown();
        foreach (var line in new[] { "Вуня успокоился.", "Вуня пока оставил тебя в покое. Подними ему настроение из красного!", Lessons.LineFor(Lesson.BucketWentCold), Lessons.LineFor(Lesson.SnowyWay) })
        {
            Game.Until(() => Reads(line), within: 5.5f);
            Assert.Single(Interface.Pages.Seen(), label => label.Object.Name == "Why");
        }
        Game.Seconds(5.5f);
        Assert.DoesNotContain(Interface.Pages.Seen(), label => label.Object.Name == "Why");
    }

    [Fact]
    public void On_Easy_each_fall_of_his_mood_has_its_reason_at_once_in_a_chase_too()
    {
        Begin(GameDifficulty.Easy);
        Game.Seconds(15);                       // past the first step
        Mood.SetMood(58);
        Dad.ReportMood(MoodEventKind.UnclearedSnowWalk);
        AssertTold(Lessons.ReasonFor(MoodEventKind.UnclearedSnowWalk));
        Game.Seconds(3);
        Dad.ReportMood(MoodEventKind.UnclearedSnowWalk);        // half as much: not to be seen on the bar
        Game.Seconds(0.9f);
        Assert.False(Reads(Lessons.ReasonFor(MoodEventKind.UnclearedSnowWalk)));
        Mood.SetMood(50);
        Dad.ReportMood(MoodEventKind.UnclearedSnowWalk);        // "calm" becomes "angry"
        using (var laptop = new PauseHudVisibility())
        {
            laptop.Hide(null, null);
            Game.Seconds(4);
        }
        AssertTold(Lessons.ReasonFor(MoodEventKind.UnclearedSnowWalk));
        foreach (var kind in Enum.GetValues<MoodEventKind>().Except([MoodEventKind.UnclearedSnowWalk]))
        {
            Mood.SetMood(60);
            Dad.ReportMood(kind);
            if (Mood.Mood < 57.5f) AssertTold(Lessons.ReasonFor(kind));
        }

        PutFatherInTheYard(new(-10.5f, 0, 22));
        PutBoy(new(-10.5f, 0.1f, -60));
        Assert.True(Dad.ReceiveProvocation(Boy.Object));
        Dad.ReportMood(MoodEventKind.WaterSplash);
        AssertTold(Dad.Reproach.Line);          // what he has set out for is reason enough
        Game.Seconds(2);
        Dad.ReportMood(MoodEventKind.DogAttack);
        AssertTold(Lessons.ReasonFor(MoodEventKind.DogAttack));

        void AssertTold(string line)
        {
            Game.Seconds(0.9f);
            Assert.Equal(line, Interface.Pages.Seen().Single(label => label.Object.Name == "Why").Text);
        }
    }

    [Fact]
    public void On_Easy_he_reads_first_to_run_and_then_why_the_mood_fell_just_before()
    {
        Begin(GameDifficulty.Easy);
        Game.Seconds(15);                       // past the first step
        Mood.SetMood(60);
        PutFatherInTheYard(new(-10.5f, 0, 22));
        PutBoy(new(-10.5f, 0.1f, -60));
        var snow = Lessons.ReasonFor(MoodEventKind.UnclearedSnowWalk);
        Dad.ReportMood(MoodEventKind.UnclearedSnowWalk);
        Assert.True(Dad.ReceiveProvocation(Boy.Object));
        Game.Seconds(1);
        Assert.False(Reads(snow));
        Game.Until(() => Reads(snow), within: 2);
    }

    /// <summary>He ate his meat while the boy was on an errand.</summary>
    [Fact]
    public void Thanks_are_for_what_he_has_just_done_or_not_given_at_all()
    {
        var (meat, help) = (Lessons.LineFor(Lesson.GoodMeat), Lessons.LineFor(Lesson.GoodHelp));
        Begin(isPeaceful: true);
        Mood.SetMood(60);
        Dad.Teach(Lesson.SnowedOver);
        Dad.ReportMood(MoodEventKind.ShashlikEaten);
        Dad.ReportMood(MoodEventKind.RemoteDelivered);
        Game.Frames(2);
        Assert.True(Reads(help));
        Game.Seconds(6);
        Assert.True(Reads(Lessons.LineFor(Lesson.SnowedOver)));

        Dad.ReportMood(MoodEventKind.ShashlikEaten);
        Boy.SetCinematicLock(true, this);
        Game.Seconds(10);
        Boy.SetCinematicLock(false, this);
        for (var seconds = 0; seconds < 6; seconds++)
        {
            Game.Seconds(1);
            Assert.False(Reads(meat) || Reads(help));
        }
    }

    /// <summary>Behind the house, or from within it, he neither sees nor hears him, but may have read the line. The last time nothing is left over from before.</summary>
    [Fact]
    public void Only_a_boy_who_could_notice_the_chase_reads_how_it_ended()
    {
        const string Over = "Вуня больше не гонится за тобой. Займись делом!";
        Begin();
        Mood.SetMood(60);
        var (inYard, atWall) = (new Vector3(-10.5f, 0, 22), CaptureScenes.InHall.Flat - Vector3.UnitX * 10);
        var behindHouse = new Vector3(-10.5f, 0.1f, -23);
        (Vector3 Father, Vector3 Boy, float Reads, bool Notices)[] cases =
        [
            (inYard, new(-10.5f, 0.1f, 13), 0, true), (inYard, behindHouse, 0, false), (inYard, behindHouse, 1.2f, true),
            (atWall, CaptureScenes.InHall, 0, false), (inYard, new(-10.5f, 0.1f, 13), 0, true),
        ];
        foreach (var (father, boy, reads, notices) in cases)
        {
            using var laptop = new PauseHudVisibility();
            laptop.Hide(null, null);
            PutFatherInTheYard(father);
            PutBoy(boy);
            Yard.Turn(Game, 180, 0);            // away from him
            Assert.True(Dad.ReceiveProvocation(Boy.Object, why: Grievance.NoMeat));
            Game.Until(() => Dad.Anger.chasing, within: 8);
            laptop.Dispose();
            Game.Frames(3);
            Game.Seconds(reads);
            Dad.Anger.CalmDown();
            Game.Frames(4);
            Assert.Equal(notices, Reads("Вуня успокоился."));
            Game.Seconds(2.6f);
            Assert.Equal(notices, Reads(Over));
            Game.Until(() => !Dad.AggressionBusy, within: 30);
        }
    }

    [Fact]
    public void Whoever_could_read_nothing_for_a_while_does_not_learn_then_what_followed_from_a_chase()
    {
        Begin();
        Mood.SetMood(60);
        PutFatherInTheYard(new(-10.5f, 0, 22));
        PutBoy(new(-10.5f, 0.1f, 13));
        Assert.True(Dad.ReceiveProvocation(Boy.Object, why: Grievance.NoMeat));
        Game.Until(() => Dad.Anger.chasing, within: 8);
        Game.Frames(3);
        Dad.Anger.CalmDown();
        Game.Frames(4);
        Assert.True(Reads("Вуня успокоился."));
        Boy.SetCinematicLock(true, this);
        Game.Seconds(20);
        Boy.SetCinematicLock(false, this);
        Game.Frames(3);
        Assert.False(Reads("Вуня больше не гонится за тобой. Займись делом!"));
    }

    [Fact]
    public void Whoever_got_away_reads_whether_he_outran_him_slipped_out_of_sight_or_hid()
    {
        Begin(GameDifficulty.Easy);
        var inWardrobe = FireChores.Wardrobe.OpeningFloor - FireChores.Wardrobe.Outward * 0.8f;
        (Vector3 Place, string Reason)[] cases =
        [
            (new(-10.5f, 0.1f, -60), "Вуня выдохся и пока отстал."),
            (CaptureScenes.InHall, "Вуня не нашёл тебя и отстал."),
            (inWardrobe, "Ты спрятался, и вуня тебя не нашёл."),
        ];
        foreach (var (place, reason) in cases)
        {
            Mood.SetMood(60);
            PutFatherInTheYard(new(-10.5f, 0, 22));
            PutBoy(new(-10.5f, 0.1f, 8));
            CaptureScenes.SetWardrobeDoors(open: false);
            Assert.True(Dad.ReceiveProvocation(Boy.Object));
            Game.Until(() => Dad.Anger.chasing, within: 8);
            Game.Frames(3);
            PutBoy(place);
            Game.Until(() => !Dad.Anger.chasing, within: 60);
            Game.Frames(3);
            Assert.Equal(reason, Interface.Pages.Seen().Single(label => label.Object.Name == "Why").Text);
            Game.Until(() => !Dad.AggressionBusy, within: 30);
        }
    }

    [Fact]
    public void Water_and_fire_teach_him_in_which_order_and_how_long()
    {
        Begin(isPeaceful: true);
        var boy = new Chores(Game);
        boy.FaceFirebox();
        ReadsSoon(Lesson.WaterBeforeFire);
        FireChores.LightBath();
        FireChores.Bath.Simulate(200, 0, 0);
        ReadsSoon(Lesson.BathBurntOut);
        FireChores.Bath.Simulate(45, 0, 0);
        FireChores.LightBath();
        FireChores.Bath.Simulate(7, 0, 0);
        FireChores.Bath.AddWater(out _);
        ReadsSoon(Lesson.BathIsReady);

        Breakout.Hob.stove!.AddFuel();
        boy.GiveWater();
        boy.Face(Chores.AtStove, Breakout.Hob.Object.Position);
        boy.Use(2);
        ReadsSoon(Lesson.BucketTakenTooSoon);
        Scenes.Find<BrazierCooking>()!.AddLog();
        ReadsSoon(Lesson.MeatOnFire);
    }

    /// <summary>Between the shed and the bath, where the well is still near.</summary>
    [Theory]
    [InlineData(true, false, true), InlineData(true, true, false), InlineData(false, false, false)]
    public void On_his_way_to_the_bath_with_wood_but_without_water_he_reads_what_comes_first(bool isOnHisWay, bool hasWater, bool reads)
    {
        Begin(isPeaceful: true);
        var boy = new Chores(Game);
        if (hasWater) boy.GiveWater();
        else boy.Give(WaterBucketItem.EmptyId);
        boy.Give(ItemIds.Firewood, 12);
        var start = new Vector3(-34, 0.3f, -16);
        var way = (FireChores.AtBathStove - start).Flat;
        boy.Face(start, start + (isOnHisWay ? way : -way) + Vector3.Up);
        Game.Hold(Key.W);
        Game.Seconds(1);
        Game.Release(Key.W);
        Assert.Equal(reads, Reads(Lessons.LineFor(Lesson.WaterBeforeFire)));
    }

    [Fact]
    public void An_errand_does_not_put_off_what_the_back_gate_takes()
    {
        Begin(asksForHelp: true);
        Mood.SetMood(60);
        Calls.Await(Game, CareTaskKind.Remote);
        new Chores(Game).Face(Breakout.AtGate, Breakout.Outside);
        ReadsSoon(Lesson.GateTools);            // after the warning not to refuse
        Assert.True(Dad.KeepingCarePromise);
    }

    [Fact]
    public void Whoever_comes_to_the_back_gate_with_all_tools_is_sent_for_the_water_only()
    {
        Begin(isPeaceful: true);
        Mood.SetMood(60);
        var boy = new Chores(Game);
        foreach (var tool in (string[])[ItemIds.Crowbar, ItemIds.Pliers, ItemIds.OilCan, ItemIds.SnowShovel, ItemIds.Rag]) boy.Give(tool);
        boy.Face(Breakout.AtGate, Breakout.Outside);
        ReadsSoon(Lesson.GateWater);
        Assert.False(Dad.Reproach.UrgentLessons.HasRead(Lesson.GateTools));
    }

    [Fact]
    public void On_each_visit_to_the_back_gate_he_reads_at_once_all_that_is_still_missing()
    {
        Begin(isPeaceful: true);
        Mood.SetMood(60);
        var boy = new Chores(Game);
        Visit("Ещё нет: тряпки, лопаты. Из гаража: гвоздодёр, плоскогубцы, маслёнку", aside: 3.3f);       // along the fence
        Game.Seconds(5);
        Assert.True(Reads(Lessons.LineFor(Lesson.GateWater)));      // next, with nothing between

        boy.Give(ItemIds.SnowShovel);
        boy.Give(ItemIds.Crowbar);
        Visit("Ещё нет: тряпки. Из гаража: плоскогубцы, маслёнку");
        boy.Give(ItemIds.Pliers);
        boy.Give(ItemIds.OilCan);
        Visit("Ещё нет: тряпки");
        foreach (var tool in (string[])[ItemIds.Crowbar, ItemIds.OilCan])
        {
            boy.Select(tool);
            Assert.True(Chores.Pockets.PlaceSelected());
        }
        Visit("Ещё нет: тряпки, гвоздодёра, маслёнки");             // he has taken them from the garage already

        void Visit(string line, float aside = 0)
        {
            boy.Face(Chores.OnPath, Breakout.Outside);
            boy.Face(Breakout.Gate.Object.PointToWorld(new(aside, 0.2f, -2.6f)), Breakout.Gate.Object.Position);
            Assert.True(Reads(line), line);
        }
    }

    [Fact]
    public void Cushion_back_gate_and_fresh_snow_explain_themselves()
    {
        Begin(isPeaceful: true);
        var boy = new Chores(Game);
        Assert.True(Chores.Pockets.TryPickup(Scenes.Find<Pranks.WhoopeeCushion>()!.Need<InventoryItem>(), select: true));
        ReadsSoon(Lesson.Cushion);

        boy.Face(Breakout.AtGate, Breakout.Outside);
        Assert.True(Reads(Lessons.LineFor(Lesson.GateTools)));      // at once, though the cushion has more to say
        boy.Face(Chores.OnPath, Breakout.Outside);
        Assert.False(Reads(Lessons.LineFor(Lesson.GateTools)));

        var snow = Scenes.Find<DaruzSnow>()!;
        snow.snowRestoreDelay = 0;
        snow.snowRestoreDuration = 1;
        Game.Seconds(6);
        Assert.False(Reads(Lessons.LineFor(Lesson.SnowedOver)));
        snow.Stamp(Chores.OnPath, 1, DynamicSnowSystem.SnowStampMode.Remove);
        ReadsSoon(Lesson.SnowedOver);
    }

    [Fact]
    public void Seeds_and_the_empty_log_pile_explain_themselves()
    {
        Begin(isPeaceful: true);
        Assert.True(Scenes.Find<SeedSupply>()!.TryUse(Chores.Pockets, out _));
        ReadsSoon(Lesson.SeedsToSow);

        var logs = Scenes.FindAll<InventoryItem>().FindAll(item => item.ItemId == ItemIds.Firewood);
        PutBoy(logs[0].Object.Position + Vector3.Right * 2);
        Game.Seconds(6);
        Assert.False(Reads(Lessons.LineFor(Lesson.WoodUsedUp)));
        foreach (var log in logs) log.Object.Destroy();
        ReadsSoon(Lesson.WoodUsedUp);
    }

    [Fact]
    public void The_cushion_is_explained_only_while_there_is_time_to_lay_it()
    {
        Begin(isPeaceful: true);
        Dad.RequestActivity(DadActivityKind.Television);
        Game.Until(() => Dad is { HasCurrentActivity: true, CurrentActivity: DadActivityKind.Television }, within: 60);
        Assert.True(Chores.Pockets.TryPickup(Scenes.Find<Pranks.WhoopeeCushion>()!.Need<InventoryItem>(), select: true));
        for (var seconds = 0; seconds < 12; seconds++)
        {
            Game.Seconds(1);
            Assert.False(Reads(Lessons.LineFor(Lesson.Cushion)));
        }
        Dad.RequestActivity(DadActivityKind.Borscht);
        Game.Until(() => Dad.CurrentActivity != DadActivityKind.Television, within: 120);
        ReadsSoon(Lesson.Cushion);
    }

    [Fact]
    public void He_reads_who_has_emptied_the_pot_and_why_his_fathers_mood_glows_though_he_is_far_away()
    {
        Begin();
        var pot = Chores.Pot;
        Mood.SetMood(60);
        Chores.FillPot();
        pot.heating!.AddFuel();
        pot.Simulate(60);
        Assert.True(pot.TryTakeServing());
        PutBoy(new(-10.5f, 0.1f, 40));
        Dad.RequestActivity(DadActivityKind.Borscht);
        Game.Until(() => pot.Servings == 0, within: 60);
        Game.Until(() => Reads(Lessons.LineFor(Lesson.SoupEaten)), within: 12);     // after the praise for it

        Mood.SetMood(30);
        Game.Until(() => Reads(Lessons.LineFor(Lesson.HuntsOnSight)), within: 6);
        Assert.False(Dad.IsAggressive);
        Mood.SetMood(60);
        Game.Seconds(5.5f);
        Assert.False(Reads(Lessons.LineFor(Lesson.HuntsOnSight)));
    }

    [Fact]
    public void The_first_time_that_his_father_is_angry_he_reads_once_when_it_becomes_dangerous()
    {
        Begin(GameDifficulty.Easy);
        var danger = Lessons.LineFor(Lesson.AngryInPeace);
        PutBoy(new(-10.5f, 0.1f, 40));
        Game.Frames(2);
        Assert.False(Reads(danger));
        Mood.SetMood(45);
        Game.Until(() => Reads(danger), within: 6);
        Game.Seconds(5.5f);
        foreach (var mood in new[] { 60, 45 })
        {
            Mood.SetMood(mood);
            Game.Seconds(1);
            Assert.False(Reads(danger));
        }
    }

    [Fact]
    public void Caught_in_a_bad_mood_he_reads_that_he_is_hunted_on_sight_only_when_he_is_again()
    {
        Begin(GameDifficulty.Easy);
        PutBoy(new(-10.5f, 0.1f, 40));
        Mood.SetMood(30);
        Assert.True(Run.CompleteNonFinalCapture(Dad.Reproach.LineOnceCaught));
        Game.Until(() => Reads(Lessons.LineFor(Lesson.HuntsOnSight)), within: 20);
        Assert.True(Dad.HuntsOnSight);
    }

    [Theory, InlineData(GameDifficulty.Easy, 10), InlineData(GameDifficulty.Normal, 8)]
    public void On_Easy_his_mood_first_rises_with_the_tenth_piece_and_he_praises_it_always(GameDifficulty difficulty, int first)
    {
        Begin(difficulty);
        Mood.SetMood(60);
        var snow = Scenes.Find<DaruzSnow>()!;
        List<int> rewarded = [];
        var piece = 0;
        Dad.Mood.Director!.Changed.Add(_ => rewarded.Add(piece));
        while (piece < 16)
        {
            piece++;
            snow.ShovelBlockCleared.Call((snow, piece, default, Boy));
            Game.Frames(2);
            if (piece <= 10) Assert.Equal(piece == 10, Dad.CallingForHelp);
        }
        Assert.Equal([first, 16], rewarded);
    }

    [Fact]
    public void Once_he_knows_his_way_about_he_reads_what_the_sign_beside_his_fathers_mood_means()
    {
        var sign = Lessons.LineFor(Lesson.RoundSign);
        Begin(GameDifficulty.Easy, isPeaceful: true);
        Mood.SetMood(60);
        PutBoy(new(-10.5f, 0.1f, 40));
        while (Run.ElapsedSeconds < 295) Game.Frames(50, 0.1f);
        Assert.False(Reads(sign));
        Game.Until(() => Reads(sign), within: 30);
        Game.Seconds(5.5f);
        Assert.False(Reads(sign));
    }

    [Fact]
    public void Close_to_the_top_he_reads_what_still_helps()
    {
        Begin(isPeaceful: true);
        PutBoy(new(-10.5f, 0.1f, 40));
        Mood.SetMood(84);
        const string Favours = "Настроение почти наверху! Готовь, топи баню или выполни просьбу вуни!";
        Game.Until(() => Reads(Favours), within: 31);
    }

    private void ReadsSoon(Lesson lesson) => Game.Until(() => Reads(Lessons.LineFor(lesson)), within: 6);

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
        Assert.True(Reads(Reproach.LineFor(Grievance.Prank)));
    }

    [Fact]
    public void Whoever_catches_the_boy_ends_the_chase_and_only_a_new_prank_begins_another_at_once()
    {
        BeHunted(distance: 14);
        Assert.True(Run.CompleteNonFinalCapture());
        Game.Frames(2);
        Assert.False(Dad.IsAggressive);
        for (var seconds = 0; seconds < 8; seconds++)
        {
            Game.Seconds(1);
            Assert.False(Dad.IsAggressive || Dad.ReceiveProvocation(Boy.Object, why: Grievance.InHouse));
        }
        Assert.True(Dad.ReceiveProvocation(Boy.Object));
    }
}
