namespace Zumel.Tests.Interface;

public class MoodBoardTests : FatherTests
{
    private DadMoodHUD Board => field ??= Scenes.Find<DadMoodHUD>()!;

    [Fact]
    public void One_glance_tells_whether_he_comes_or_would_come()
    {
        Begin();
        PutFatherInTheYard(new(40, 0, 2));      // out of sight
        Assert.Equal(0, GlowAt(mood: 60));

        var faint = GlowAt(mood: 20);
        Assert.InRange(faint, 0.1f, 0.6f);

        Dad.MoodPursuit.GrantPeace(60);
        Assert.Equal(0, GlowAt(mood: 20));      // he has granted peace

        Dad.MoodPursuit.EndPeace();
        Run.EnterSandbox();
        Assert.Equal(0, GlowAt(mood: 20));      // nobody hunts an invulnerable boy
        Toybox.Director.SetInvulnerable(false);
        Assert.True(Dad.ReceiveProvocation(Boy.Object, why: Grievance.Prank));
        Assert.InRange(GlowAt(mood: 90), faint + 0.1f, 1);
        Assert.Equal(4, Board.face.stage);      // it is his mood's, whatever he is after
    }

    [Fact]
    public void The_closer_he_is_behind_the_boy_the_harder_the_embers_beat()
    {
        Begin();
        PutFatherInTheYard(new(-10.5f, 0, 22));
        Mood.previewPursuit = true;
        Assert.InRange(BrightestBeat(metres: 25), 0.7f, 0.8f);
        Assert.InRange(BrightestBeat(metres: 3), 0.95f, 1);
    }

    [Fact]
    public void His_boots_take_the_place_of_a_friendly_word_while_he_comes()
    {
        Begin();
        PutFatherInTheYard(new(40, 0, 2));
        foreach (var (mood, comes, boots) in new[] { (55, true, true), (49, true, false), (50, true, true), (50, false, false), (80, true, true), (45, false, false) })
        {
            Mood.SetMood(mood);
            Mood.previewPursuit = comes;
            Game.Seconds(0.5f);
            var seen = (Board.prints.IsActive, Board.bar.Alpha, Board.stageLabel.Color.A, Board.colors.isAngry);
            Assert.Equal((boots, boots ? 0f : 1, boots ? 0f : 1, mood < 50), seen);
        }
    }

    [Fact]
    public void His_boots_have_left_before_the_sign_of_what_he_does_next()
    {
        Begin();
        PutFatherInTheYard(new(-10.5f, 0, 22));
        Mood.SetMood(90);
        Assert.True(Dad.ReceiveProvocation(Boy.Object, why: Grievance.Prank));
        Game.Until(() => Board.prints.IsActive);
        Game.Until(() => !Mood.IsPursuing, within: 120);
        Assert.False(Board.prints.IsActive);
    }

    [Fact]
    public void Snow_lies_on_his_board_out_of_doors_while_there_is_peace()
    {
        Begin();
        PutFatherInTheYard(new(40, 0, 2));
        var kitchen = Plan.Estate.Room("kitchen").Bounds.Center;
        var yard = Boy.Object.Position;
        foreach (var (place, mood, snow) in new[] { (yard, 60, 1f), (kitchen, 60, 0), (yard, 60, 1), (yard, 10, 0) })
        {
            PutBoy(place);
            Mood.SetMood(mood);
            Game.Seconds(4.5f);
            Assert.Equal((place, mood, snow), (place, mood, Board.snow.share));
        }
    }

    [Fact]
    public void A_board_that_was_hidden_from_the_start_is_right_in_the_first_frame_that_shows_it()
    {
        Begin();
        Mood.SetMood(70);
        var board = DadMoodHUD.Build(Run.Object, Mood);
        board.Need<Canvas>().IsEnabled = false;         // as a film does
        Game.Frames();
        Assert.Equal((true, 3, "Добрый"), (board.Need<Canvas>().IsEnabled, board.face.stage, board.stageLabel.Text));
        Assert.InRange(board.marker.Position.X / board.gradient.Size.X, 0.68f, 0.72f);
    }

    private float BrightestBeat(float metres)
    {
        PutBoy(Dad.Body.Position + new Vector3(0, 0.1f, -metres));
        var brightest = 0f;
        for (var frame = 0; frame < 40; frame++)
        {
            Game.Frames();
            brightest = MathF.Max(brightest, Board.embers.Alpha);
        }
        return brightest;
    }

    private float GlowAt(float mood)
    {
        Mood.SetMood(mood);
        Game.Seconds(1.2f);
        return Board.embers.Alpha;
    }
}
