using Zumel.World;

namespace Zumel.Winter;

/// <summary>The yard's paths, seen from above: x and z.</summary>
public static class DaruzPathLayout
{
    public static Vector2[][] Paths { get; } = [.. Plan.Estate.Paths.Lines.Select(line => line.Select(p => new Vector2(p[0], p[1])).ToArray())];
}
