using Jitter2.Collision.Shapes;

namespace Zumel.Engine;

public class CapsuleShape : Shape
{
    private const float Smallest = 0.001f;

    [Copied] public float Radius { get; set { field = value; Reshape(); } } = 0.5f;
    /// <summary>With both caps.</summary>
    [Copied] public float Height { get; set { field = value; Reshape(); } } = 2;
    /// <summary>0 lies along x, 1 stands along y, 2 lies along z.</summary>
    [Copied] public int Axis { get; set { field = value; Reshape(); } } = 1;

    /// <summary>Something fixed, other than the ground, is nearer to its axis than this share of its radius.</summary>
    internal bool IsPressedIntoWall(float share)
    {
        if (Parts is not [CapsulePart part]) return false;
        var (middle, rotation) = Pose;
        var half = rotation * Vector3.UnitY * (part.Length / 2);
        foreach (var shape in Physics.OverlapCapsule(middle - half, middle + half, share * part.Radius))
            if (shape is { Carrier: null } and not TerrainShape && !Physics.Ignores(this, shape)) return true;
        return false;
    }

    internal override Quaternion Turn => Axis switch
    {
        0 => new(0, 0, MathF.Sqrt(0.5f), MathF.Sqrt(0.5f)),
        2 => new(MathF.Sqrt(0.5f), 0, 0, MathF.Sqrt(0.5f)),
        _ => Quaternion.Identity,
    };

    internal override RigidBodyShape[] MakeParts(Vector3 scale, bool isCarried)
    {
        var size = Vector3.Abs(scale);
        var across = Axis switch { 0 => MathF.Max(size.Y, size.Z), 2 => MathF.Max(size.X, size.Y), _ => MathF.Max(size.X, size.Z) };
        var radius = MathF.Max(Smallest, Radius * across);
        return [new CapsulePart(this, radius, MathF.Max(Smallest, Height * size[Math.Clamp(Axis, 0, 2)] - 2 * radius))];
    }
}
