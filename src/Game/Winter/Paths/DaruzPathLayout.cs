namespace Zumel.Winter;

/// <summary>The yard's paths, seen from above: x and z.</summary>
public static class DaruzPathLayout
{
    /// <summary>Metres, of every path.</summary>
    public const float Width = 4.1f;
    internal const float NoLength = 0.0001f;    // square metres: so short a piece of path leads nowhere

    public static Vector2[][] Paths { get; } = [.. Plan.Estate.Paths.Lines.Select(line => line.Select(p => new Vector2(p[0], p[1])).ToArray())];

    /// <summary>Where a path ends and no other begins: before doors and gates.</summary>
    internal static Vector2[] Ends { get; } =
        [.. Paths.SelectMany(path => new[] { path[0], path[^1] }).GroupBy(end => end).Where(ends => ends.Count() == 1).Select(ends => ends.Key)];

    /// <summary>The point of a straight piece of path nearest to another, and how far along the piece it lies, 0 to 1.</summary>
    internal static Vector2 Nearest(Vector2 point, Vector2 from, Vector2 to, out float share)
    {
        var way = to - from;
        share = Math.Clamp(Vector2.Dot(point - from, way) / MathF.Max(way.LengthSquared(), NoLength), 0, 1);
        return from + way * share;
    }

    /// <summary>Whether it lies on a path, at most half its width from the line.</summary>
    internal static bool Covers(Vector2 point) => IsWithin(Width / 2, point);

    /// <summary>Whether it lies at most so many metres from the line of a path.</summary>
    internal static bool IsWithin(float distance, Vector2 point)
    {
        foreach (var path in Paths)
            for (var i = 1; i < path.Length; i++)
                if (Vector2.DistanceSquared(point, Nearest(point, path[i - 1], path[i], out _)) <= distance * distance) return true;
        return false;
    }
}
