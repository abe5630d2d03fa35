namespace Zumel.Throwing;

/// <summary>A fence or net that thrown things, aims, the father's eyes and loose items pass through.</summary>
public class ProjectilePermeableBarrier : Component
{
    private const float SmallestYard = 10;      // m each way; a single straight fence encloses nothing

    private static readonly HashSet<Shape> shapes = [];

    private readonly List<Shape> own = [];

    public static IReadOnlyCollection<Shape> Shapes => shapes;
    public static bool Allows(Shape? target) => target.Alive && shapes.Contains(target);

    /// <summary>Beyond the rectangle around all barriers.</summary>
    public static bool Outside(Vector3 point)
    {
        Vector2 low = new(float.PositiveInfinity);
        Vector2 high = new(float.NegativeInfinity);
        foreach (var shape in shapes)
        {
            if (!shape.Alive) continue;
            var min = shape.Bounds.Min;
            var max = shape.Bounds.Max;
            low = Vector2.Min(low, new(min.X, min.Z));
            high = Vector2.Max(high, new(max.X, max.Z));
        }
        if (high.X - low.X < SmallestYard || high.Y - low.Y < SmallestYard) return false;
        return point.X < low.X || point.X > high.X || point.Z < low.Y || point.Z > high.Y;
    }

    protected override void Enabled()
    {
        AllBelow(inactiveToo: true, into: own);
        shapes.UnionWith(own);
    }

    protected override void Disabled() => shapes.ExceptWith(own);
}
