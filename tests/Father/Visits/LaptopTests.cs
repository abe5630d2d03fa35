namespace Zumel.Tests;

public sealed class LaptopTests : FatherTests
{
    private DadActivityStation Desk => Array.Find(Dad.stations, s => s.activity == DadActivityKind.LaptopTanks)!;

    [Fact]
    public void He_sits_down_opens_the_lid_plays_one_round_and_comes_back()
    {
        Begin();
        Mood.SetMood(70);
        RestAt(Dad.Opening.initialHomeVisit!.activity);      // the first rest of a run has a length of its own
        RestAt(DadActivityKind.Television);
        Dad.RequestActivity(DadActivityKind.LaptopTanks);
        Game.Until(() => Dad.State == "Занимает место", within: 60);

        var (began, told, replies) = (Time.Now, new List<string>(), new[] { Dad.tankHit, Dad.tankMiss, Dad.tankLost });
        var (chair, lid) = (Desk.seatFurniture!.Position, 0f);
        TankCue? heard = null, answered = null;
        Texture? seen = null;
        for (; Dad.Busy == DadBusy.Laptop; Game.Frames())
        {
            if (!told.Contains(Dad.State)) told.Add(Dad.State);
            Assert.True(Vector3.Distance(chair, Desk.seatFurniture.Position) < 0.03f && MathF.Abs(lid - Dad.laptop!.LidAngle) < 5, $"A jump in: {Dad.State}");
            if (Vector3.Distance(chair, Desk.seatFurniture.Position) > 0.014f)
                Assert.True(Dad.Body.Find(Bone.RightHand)!.Position.Y - chair.Y < 1.15f, "The chair slides without his hand.");
            (chair, lid) = (Desk.seatFurniture.Position, Dad.laptop!.LidAngle);
            if (Dad.Body.Shown == "Locomotion") Assert.True(Vector3.Distance(chair, Dad.Body.Position) > 0.55f, "He walks through the chair.");
            if (Dad.Phase != DadPhase.Resting) continue;

            Assert.True(lid == 105 && Dad.laptop.display!.playing && Vector3.Distance(Dad.Body.Position, Desk.pose!.Position) < 0.01f);
            if (Dad.Object.Find("Динамик ноутбука")!.Need<Speaker>() is { IsPlaying: true } speaker) heard = Array.Find(replies, c => c.sound == speaker.Clip);
            seen ??= Dad.laptop.display.CutScene;
            answered ??= Array.Find(replies, c => Dad.Voice.SaysOneOf(c.replies));
        }

        string[] expected =
        [
            "Занимает место", "Подвигается к столу", "Открывает ноутбук", "Отдыхает: LaptopTanks", "Закрывает ноутбук",
            "Отодвигается от стола", "Заканчивает занятие", "Выходит из-за стола",
        ];
        Assert.Equal(expected, told);
        Assert.Equal(30, Time.Since(began), 0.5f);
        Assert.True(heard != null && heard == answered && heard.scene == seen && seen != null);
        Assert.True(Dad.laptop!.LidAngle == 0 && !Dad.Body.Seated);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Up_in_anger_he_runs_round_his_chair(bool isAfterIntro)
    {
        Begin();
        if (isAfterIntro)
        {
            Intros.Begin(Game);
            Game.Press(Key.Escape);
            Game.Until(() => GameRunState.Active != null);
            (Dad, Boy) = (Scenes.Find<DadLeisureAI>()!, Controller.instance!);
            Dad.Opening.openingProvoked = true;
        }
        RestAt(DadActivityKind.LaptopTanks);
        var chair = Desk.seatFurniture!.Need<BoxShape>();
        PutBoy(new(6.2f, 0.8f, -14.6f));
        Assert.InRange(NearestOnTheChase(chair), 0.4f, 1);
    }

    [Fact]
    public void A_boy_who_looks_over_his_shoulder_is_told_so_every_fifteen_seconds()
    {
        Begin();
        Mood.SetMood(70);
        RestAt(DadActivityKind.LaptopTanks);
        Dad.activityTimeLeft = 100;
        PutBoy(Dad.Body.Position - Dad.Body.Forward * 2 + Vector3.Up * 0.1f);
        Game.Until(() => Dad.Voice.SaysOneOf(Dad.laptopPlayerReaction), within: 15);
        Assert.False(Dad.Tanks.TankExchangeBusy);
        var first = Time.Now;
        Game.Until(() => !Dad.Voice.IsSpeaking, within: 5);
        Game.Until(() => Dad.Voice.SaysOneOf(Dad.laptopPlayerReaction), within: 25);
        Assert.InRange(Time.Since(first), 14.9f, 21);
    }

    [Fact]
    public void The_wall_muffles_its_sounds_also_when_the_boy_steps_through_the_door_meanwhile()
    {
        Begin();
        var (yard, room) = (Yard.Meadow, new Vector3(6.2f, 0.8f, -14.6f));
        PutBoy(yard);
        Dad.Tanks.PlayOnLaptop(Resources.Load<SoundClip>("sounds/PeldugaPie")!);
        var speaker = Dad.Object.Find("Динамик ноутбука")!.Need<Speaker>();
        Assert.Equal((0.13f * 0.8f, 25), (speaker.Volume, speaker.Far));
        foreach (var (place, volume) in new[] { (room, 0.8f), (yard, 0.13f * 0.8f) })
        {
            PutBoy(place);
            Assert.InRange(speaker.Volume, 0.2f, 0.7f);     // on its way: it does not jump
            Game.Seconds(0.5f);
            Assert.Equal(volume, speaker.Volume);
        }
        Assert.True(speaker.IsPlaying);
    }

    [Theory]
    [InlineData(8, 4, 32, 1.2f, 1, 1)]
    [InlineData(8, 4, 200, 4.2f, 1, 0)]         // no more frames than there are
    [InlineData(8, 4, 0, 1.2f, 0, 0)]
    public void A_screen_shows_the_frame_of_its_time(int columns, int rows, int count, float seconds, int column, int row)
    {
        var film = Film(columns, rows, count);
        Game.Seconds(seconds);
        Assert.Equal((column, row), Shown(film, rows));
    }

    [Fact]
    public void A_scene_keeps_time_while_nobody_looks_and_then_gives_way_to_the_film()
    {
        var film = Film(8, 4, 32);
        film.CutTo(Resources.Load<Texture>("pictures/TankGame/Hit"));       // five rows, five seconds
        film.Object.Position *= -1;
        Game.Seconds(3);
        film.Object.Position *= -1;
        Game.Seconds(0.3f);
        Assert.Equal((2, 3), Shown(film, rows: 5));
        Game.Seconds(2);
        Assert.Equal((2, 0), Shown(film, rows: 4));
    }

    private ScreenFrameAtlas Film(int columns, int rows, int count)
    {
        Game = new(new() { Width = 64, Height = 64 });
        Scenes.Active.Create("Eye").Add<Camera>();
        var screen = Scenes.Active.Create("Screen").Add(new MeshVisual { Mesh = Mesh.Box(Vector3.One), Materials = [new("unlit")] });
        screen.Object.Position = Vector3.Forward * 3;
        var film = screen.Object.Add(new ScreenFrameAtlas { screen = screen });
        film.Configure(Resources.Load<Texture>("pictures/Tanks"), columns, rows, count, 8);
        return film;
    }

    private static (int Column, int Row) Shown(ScreenFrameAtlas film, int rows)
    {
        var tiling = film.screen!.Own.Get("tiling");
        return ((int)(tiling.Z * film.columns), rows - 1 - (int)(tiling.W * rows));
    }

    [Fact]
    public void Who_holds_the_laptop_open_keeps_it_open()
    {
        Begin();
        var laptop = Dad.laptop!;
        laptop.HoldOpen(this);
        RestAt(DadActivityKind.LaptopTanks);
        laptop.ReleaseOpen(this, keepOpen: false);
        Assert.True(laptop.IsOpen, "It shuts before his eyes.");
        laptop.HoldOpen(this);
        Dad.RequestActivity(DadActivityKind.Television);
        Game.Until(() => Dad.CurrentActivity == DadActivityKind.Television, within: 30);
        Assert.Equal(105, laptop.LidAngle);
        laptop.ReleaseOpen(Dad, keepOpen: false);
        Assert.True(laptop.IsOpen);
        laptop.ReleaseOpen(this, keepOpen: false);
        Game.Seconds(1);
        Assert.Equal(0, laptop.LidAngle);
    }

    [Fact]
    public void Let_go_by_the_boy_while_his_father_shuts_it_the_lid_sinks_and_does_not_leap()
    {
        Begin();
        RestAt(DadActivityKind.LaptopTanks);
        var laptop = Dad.laptop!;
        laptop.HoldOpen(this);
        Dad.activityTimeLeft = 0;
        Game.Until(() => Dad.State == "Закрывает ноутбук");
        laptop.ReleaseOpen(this, keepOpen: true);
        for (var end = Time.Now + 5; Time.Now < end;)
        {
            var lid = laptop.LidAngle;
            Game.Frames();
            Assert.InRange(lid - laptop.LidAngle, 0, 5);
        }
        Assert.Equal(0, laptop.LidAngle);
    }
}
