namespace Zumel.Tests;

/// <summary>Who sees an open doorway and runs at it gets through, whatever stands beside it.</summary>
public sealed class DoorwayTests : IDisposable
{
    private const float Through = 1;            // m behind a door: then he has passed it
    private const float Near = 0.7f;            // m from its middle he looks on, through it
    private const float Glance = 0.35f;         // s between two corrections of his way
    private const float Patience = 2;           // s more than he needs on a free way
    private const float Speed = 3;              // m/s, at least
    private static readonly float[] distances = [2.4f, 4.8f];                                       // m
    private static readonly float[] frames = [0.008f, 0.033f, 0.016f, 0.05f, 0.012f, 0.021f];       // s: no two are alike

    private readonly Yard yard = new();

    public void Dispose() => yard.Dispose();

    [Fact]
    public void He_runs_through_every_door_from_all_sides()
    {
        Scenes.Find<DadLeisureAI>()!.IsEnabled = false;
        foreach (var door in Scenes.FindAll<VillageDoor>())
            if (Plan.Estate.Doors.Any(opening => (Middle(opening) - door.Object.Position).Flat.Length() < 3)) door.Open();
        yard.Game.Seconds(2);

        var caught = new List<string>();
        var runs = 0;
        foreach (var opening in Plan.Estate.Doors)
            foreach (var distance in distances)
                for (var degrees = 0; degrees < 360; degrees += 20)
                {
                    var middle = Middle(opening);
                    var aside = Rotation.Euler(0, degrees, 0) * Vector3.Forward * distance;
                    var way = opening.Wall == "x" ? Vector3.Right * -MathF.Sign(aside.X) : Vector3.Forward * -MathF.Sign(aside.Z);
                    if (Vector3.Dot(-aside, way) < 0.6f || !Sees(middle + aside, middle, out var start)) continue;
                    runs++;
                    if (!Passes(start, middle, way)) caught.Add($"{opening.Name} from {start}: he ends at {yard.Place}");
                }
        Assert.True(caught.Count == 0, $"{caught.Count} of {runs}\n" + string.Join('\n', caught));
    }

    private static Vector3 Middle(Opening opening) => new(opening.Centre[0], 0, opening.Centre[^1]);

    private static bool Sees(Vector3 place, Vector3 door, out Vector3 start)
    {
        start = default;
        foreach (var height in new[] { 0.72f, 0.1f })
            if (Walking.Nearest(place with { Y = height }, 0.3f, out start) && (start - place).Flat.Length() < 0.05f)
            {
                var waist = start + Vector3.Up * 0.6f;          // over a rail he sees further, but has to jump
                var way = (door with { Y = waist.Y }) - waist;
                return !Physics.CastRay(waist, way.Normalized, way.Length(), out _);
            }
        return false;
    }

    private bool Passes(Vector3 start, Vector3 door, Vector3 way)
    {
        yard.Stand(start + Vector3.Up * 0.1f);
        if ((yard.Place - start).Flat.Length() > 0.1f) return true;     // a chair stands there
        var latest = Time.Now + ((door - start).Flat.Length() + Through) / Speed + Patience;
        var looked = double.NegativeInfinity;
        var beyond = float.NegativeInfinity;
        yard.Game.Hold(Key.W);
        for (var i = 0; beyond < Through && Time.Now < latest; i++)
        {
            beyond = Vector3.Dot((yard.Place - door).Flat, way);
            if (Time.Since(looked) > Glance)
            {
                looked = Time.Now;
                var isThere = beyond > 0 || (yard.Place - door).Flat.Length() < Near;
                var goal = isThere ? door + way * 2 : door;
                Yard.Turn(yard.Game, Rotation.Angles(Rotation.Look((goal - yard.Place).Flat)).Y, 0);
            }
            yard.Game.Frames(1, frames[i % frames.Length]);
        }
        yard.Game.Release(Key.W);
        return beyond >= Through;
    }
}
