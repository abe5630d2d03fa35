using Jitter2.Collision.Shapes;

namespace Zumel.Engine;

public class SphereShape : Shape
{
    private const float Smallest = 0.001f;

    [Copied] public float Radius { get; set { field = value; Reshape(); } } = 0.5f;

    internal override RigidBodyShape[] MakeParts(Vector3 scale, bool isCarried)
    {
        var size = Vector3.Abs(scale);
        return [new SpherePart(this, MathF.Max(Smallest, Radius * MathF.Max(size.X, MathF.Max(size.Y, size.Z))))];
    }
}
