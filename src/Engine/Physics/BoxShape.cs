using Jitter2.Collision.Shapes;

namespace Zumel.Engine;

public class BoxShape : Shape
{
    private const float Thinnest = 0.001f;

    [Copied] public Vector3 Size { get; set { field = value; Reshape(); } } = Vector3.One;

    internal override RigidBodyShape[] MakeParts(Vector3 scale, bool isCarried) =>
        [new BoxPart(this, Vector3.Max(Vector3.Abs(scale * Size), new(Thinnest)))];
}
