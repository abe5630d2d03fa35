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
    public void The_closer_he_is_behind_the_boy_the_brighter_the_embers()
    {
        Begin();
        PutFatherInTheYard(new(-10.5f, 0, 22));
        Mood.previewPursuit = true;
        foreach (var (metres, glow) in new[] { (25, 0.75f), (3, 1) })
        {
            Game.Seconds(1);
            PutBoy(Dad.Body.Position + new Vector3(0, 0.1f, -metres));
            Game.Frames(30);
            Assert.Equal(glow, Board.embers.Alpha, 0.05f);
        }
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

    private float GlowAt(float mood)
    {
        Mood.SetMood(mood);
        Game.Seconds(1.2f);
        return Board.embers.Alpha;
    }
}
