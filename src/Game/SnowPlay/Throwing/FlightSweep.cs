namespace Zumel.Throwing;

/// <summary>Looks at the way something fast has come since the last step, so that it passes through nothing.</summary>
internal sealed class FlightSweep(Func<Shape, bool> ignores)
{
    private const float Thinnest = 0.04f;       // m

    private Vector3 previous;

    public void Begin(Vector3 from) => previous = from;

    public bool Meets(Vector3 now, float radius, out Hit met)
    {
        var way = now - previous;
        if (way.LengthSquared() > 1e-7f)
        {
            foreach (var hit in Physics.CastSphere(previous, radius, way.Normalized, way.Length()))
            {
                if (ignores(hit.Shape)) continue;
                met = hit;
                return true;
            }
        }
        previous = now;
        met = default;
        return false;
    }

    /// <summary>Half the least thickness of the thickest solid shape: not less than the thinnest.</summary>
    public static float RadiusOf(IEnumerable<Shape> shapes, float most)
    {
        var radius = Thinnest;
        foreach (var shape in shapes)
        {
            if (shape is not { Alive: true, IsEnabled: true, IsTrigger: false }) continue;
            var half = shape.Bounds.Size / 2;
            radius = MathF.Max(radius, MathF.Min(half.X, MathF.Min(half.Y, half.Z)));
        }
        return MathF.Min(radius, most);
    }
}
