namespace Zumel.Tests;

public sealed class FatherDayTests : FatherTests
{
    private const float Minutes = 10, PathHalf = 2.05f;

    [Fact]
    public void Left_alone_he_always_has_a_place_to_go()
    {
        Begin();
        PutBoy(new(-20, 0.1f, -60));
        Mood.SetMood(60);
        var done = new HashSet<DadActivityKind>();
        Dad.ActivityCompleted.Add(kind => done.Add(kind));
        var (idle, stuck, last) = (0f, 0f, Dad.Body.Position);
        var (outdoors, onPaths, ajar) = (0, 0, 0f);
        var doors = Scenes.FindAll<VillageDoor>();
        for (var t = 0f; t < Minutes * 60; t += 0.02f)
        {
            Game.Frames(1);
            idle = Dad.HasCurrentActivity || Dad.aggressionBusy ? 0 : idle + 0.02f;
            Assert.True(idle < 1, $"{Dad.State} {Dad.lastNavigationError} at {Time.Now:0}");

            var moved = Vector3.Distance(last, Dad.Body.Position);
            last = Dad.Body.Position;
            Assert.True(moved < 0.2f, $"He jumped {moved:0.0} m at {Time.Now:0}: {Dad.State}");
            stuck = Dad.Phase == DadPhase.Walking && moved < 0.002f ? stuck + 0.02f : 0;
            Assert.True(stuck < 2, $"He stands in the way at {Time.Now:0}: {Dad.State}, {last}");
            if (Dad.Phase == DadPhase.Walking && last.Y < 0.1f)
            {
                outdoors++;
                if (ToNearestPath(last) < PathHalf) onPaths++;
            }
            ajar = doors.Exists(d => d.IsOpen && Vector3.Distance(d.Object.Position, last) > 3.5f && Dad.Phase is not (DadPhase.Walking or DadPhase.Choosing)) ? ajar + 0.02f : 0;
            Assert.True(ajar < 1.5f, $"He left a door open at {Time.Now:0}: {Dad.State}");
            if (Dad.Phase == DadPhase.Resting) Assert.Equal(Dad.CurrentActivity <= DadActivityKind.Borscht ? DadOutfit.House : DadOutfit.Winter, Dad.CurrentOutfit);
        }
        var known = Dad.Visits.Select(v => v.Kind);
        Assert.Subset(done, known.ToHashSet());
        Assert.True(outdoors > 1000 && onPaths > 0.95f * outdoors, $"{onPaths} of {outdoors} steps on the paths");
    }

    private static float ToNearestPath(Vector3 place) => DaruzPathLayout.Paths.Min(path =>
        Enumerable.Range(1, path.Length - 1).Min(i => ToLine(new(place.X, place.Z), path[i - 1], path[i])));

    private static float ToLine(Vector2 point, Vector2 from, Vector2 to)
    {
        var way = to - from;
        return Vector2.Distance(point, from + way * Math.Clamp(Vector2.Dot(point - from, way) / way.LengthSquared(), 0, 1));
    }
}
