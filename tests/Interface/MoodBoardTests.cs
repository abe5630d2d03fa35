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

        Dad.MoodPursuit.WaitUntil(Time.Now + 60);
        Assert.Equal(0, GlowAt(mood: 20));      // he has granted peace

        Dad.MoodPursuit.WaitUntil(0);
        Run.EnterSandbox();
        Assert.Equal(0, GlowAt(mood: 20));      // nobody hunts an invulnerable boy
        Toybox.Director.SetInvulnerable(false);
        Assert.True(Dad.ReceiveProvocation(Boy.Object, why: Grievance.Prank));
        Assert.InRange(GlowAt(mood: 90), faint + 0.1f, 1);
        Assert.Equal(4, Board.face.stage);      // it is his mood's, whatever he is after
    }

    private float GlowAt(float mood)
    {
        Mood.SetMood(mood);
        Game.Seconds(1.2f);
        return Board.embers.Alpha;
    }
}
