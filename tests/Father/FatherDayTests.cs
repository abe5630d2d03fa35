namespace Zumel.Tests;

public sealed class FatherDayTests : FatherTests
{
    private const float Minutes = 15;

    [Fact]
    public void LeftAloneHeAlwaysHasAPlaceToGo()
    {
        Begin();
        PutBoy(new(-20, 0.1f, -60));
        Mood.SetMood(60);
        var done = new HashSet<DadActivityKind>();
        Dad.ActivityCompleted.Add(kind => done.Add(kind));
        var (idle, stuck, last) = (0f, 0f, Dad.Body.Position);
        for (var t = 0f; t < Minutes * 60; t += 0.02f)
        {
            Game.Frames(1);
            idle = Dad.HasCurrentActivity ? 0 : idle + 0.02f;
            Assert.True(idle < 1, $"{Dad.State} {Dad.lastNavigationError} at {Time.Now:0}");

            var moved = Vector3.Distance(last, Dad.Body.Position);
            last = Dad.Body.Position;
            Assert.True(moved < 0.2f, $"He jumped {moved:0.0} m at {Time.Now:0}: {Dad.State}");
            stuck = Dad.Phase == DadPhase.Walking && moved < 0.002f ? stuck + 0.02f : 0;
            Assert.True(stuck < 2, $"He stands in the way at {Time.Now:0}: {Dad.State}, {last}");
            if (Dad.Phase == DadPhase.Resting) Assert.Equal(Dad.currentActivity <= DadActivityKind.Borscht ? DadOutfit.House : DadOutfit.Winter, Dad.CurrentOutfit);
        }
        var known = Dad.Visits.Select(v => v.Kind).Where(kind => Dad.Schedule.StationFor(kind) != null);
        Assert.Superset(known.ToHashSet(), done);
    }
}
