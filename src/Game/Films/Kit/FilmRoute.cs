namespace Zumel.Cutscenes;

/// <summary>A smooth way through a row of marks, measured so that a place on it is found by its distance from the start.</summary>
internal sealed class FilmRoute(int pointsPerLeg)
{
    private readonly List<Vector3> path = [];
    private readonly List<float> distances = [];
    private int routeHash;

    public float Length { get; private set; }

    /// <summary>Builds the way anew if a mark has moved, but not while one is missing. False when there is no way.</summary>
    public bool EnsurePath(SceneObject?[] route)
    {
        var hash = 17;
        foreach (var mark in route)
        {
            if (!mark.Alive) return path.Count > 1;
            hash = hash * 31 + mark.Position.GetHashCode();
        }
        if (route.Length > 1 && (hash != routeHash || path.Count < 2)) Build(route!);
        routeHash = hash;
        return path.Count > 1;
    }

    public void RebuildPath(SceneObject?[] route)
    {
        routeHash = int.MinValue;
        EnsurePath(route);
    }

    private void Build(SceneObject[] route)
    {
        path.Clear();
        distances.Clear();
        Length = 0;
        for (var leg = 0; leg < route.Length - 1; leg++)
            for (var k = 0; k < pointsPerLeg; k++)
                Add(Maths.CatmullRom(Mark(leg - 1), Mark(leg), Mark(leg + 1), Mark(leg + 2), (float)k / pointsPerLeg));
        Add(route[^1].Position);

        Vector3 Mark(int index) => route[Math.Clamp(index, 0, route.Length - 1)].Position;
    }

    private void Add(Vector3 point)
    {
        if (path.Count > 0) Length += Vector3.Distance(path[^1], point);
        path.Add(point);
        distances.Add(Length);
    }

    public Vector3 At(float distance)
    {
        var found = distances.BinarySearch(distance);
        var next = Math.Clamp(found < 0 ? ~found : found, 1, path.Count - 1);
        return Vector3.Lerp(path[next - 1], path[next], Maths.Unlerp(distances[next - 1], distances[next], distance));
    }

    /// <summary>The level direction of travel, taken over so many metres to both sides. Zero where the way is upright.</summary>
    public Vector3 Heading(float distance, float reach)
    {
        var way = (At(distance + reach) - At(distance - reach)).Flat;
        return way.LengthSquared() < 1e-5f ? default : way.Normalized;
    }

    /// <summary>The share of the way behind one who speeds up evenly, cruises, and brakes evenly. All three are shares of the time.</summary>
    public static float Travel(float progress, float speeding, float braking)
    {
        var speed = 1 / (1 - (speeding + braking) / 2);
        if (progress < speeding) return speed * progress * progress / (2 * speeding);
        if (progress > 1 - braking) return 1 - speed * (1 - progress) * (1 - progress) / (2 * braking);
        return speed * (progress - speeding / 2);
    }
}
