namespace Zumel.Tests;

public sealed class FatherDayTests : FatherTests
{
    [Theory]
    [InlineData(GameDifficulty.Normal, 60), InlineData(GameDifficulty.Hard, 35)]       // at his ease, and in a hurry
    public void Left_alone_he_lives_his_day(GameDifficulty difficulty, float mood)
    {
        Begin(difficulty);
        PutBoy(new(10, 0.1f, -95));
        var done = new List<DadActivityKind>();
        Dad.ActivityCompleted.Add(done.Add);
        Game.Seconds(1);                    // on Hard he is put straight onto his chair
        var watch = new DayWatch(Dad);
        while (Time.Now < 400)
        {
            Mood.SetMood(mood);
            Game.Frames();
            watch.Look();
        }
        Assert.Equal(Dad.Visits.Select(visit => visit.Kind).Order(), done.Distinct().Order());
        Assert.Equal(done.Count, Dad.CompletedActivityVersion);
        Assert.InRange(watch.ShareOnPaths, 0.95f, 1);
    }
}
