using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Zumel.Engine;

/// <summary>What the library knows of a shape: one part, or one for each triangle of a mesh.</summary>
internal interface IPart
{
    Shape Owner { get; }
}

internal sealed class BoxPart(Shape owner, Vector3 size) : Jitter2.Collision.Shapes.BoxShape(size.J), IPart
{
    public Shape Owner => owner;
}

internal sealed class SpherePart(Shape owner, float radius) : Jitter2.Collision.Shapes.SphereShape(radius), IPart
{
    public Shape Owner => owner;
}

internal sealed class CapsulePart(Shape owner, float radius, float length) : Jitter2.Collision.Shapes.CapsuleShape(radius, length), IPart
{
    public Shape Owner => owner;
}

internal sealed class HullPart(Shape owner, ReadOnlySpan<JVector> points) : PointCloudShape(points), IPart
{
    public Shape Owner => owner;
}

/// <summary>A part that stands somewhere else than its body's centre.</summary>
internal sealed class ShiftedPart(Shape owner, RigidBodyShape part, Vector3 shift, Quaternion turn)
    : TransformedShape(part, shift.J, JMatrix.CreateFromQuaternion(turn.J)), IPart
{
    public Shape Owner => owner;
}

/// <summary>One face of a mesh. A ray along the edge of two faces must not slip between them.</summary>
internal sealed class FacePart(Shape owner, TriangleMesh mesh, int index, int triangle) : TriangleShape(mesh, index), IPart
{
    private const float Tolerance = 1e-4f;

    public Shape Owner => owner;

    /// <summary>Its number in the mesh as it was given.</summary>
    public int Triangle => triangle;
    public Vector3 WorldNormal => RigidBody.Orientation.Q * Mesh.Indices[Index].Normal.V;

    public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        ref readonly var face = ref Mesh.Indices[Index];
        var a = Mesh.Vertices[face.IndexA].V;
        var b = Mesh.Vertices[face.IndexB].V;
        var c = Mesh.Vertices[face.IndexC].V;
        normal = face.Normal;
        return Crosses(origin.V, direction.V, a, b, c, normal.V, out lambda);
    }

    /// <summary>One-sided: only against the normal.</summary>
    private static bool Crosses(Vector3 from, Vector3 way, Vector3 a, Vector3 b, Vector3 c, Vector3 normal, out float lambda)
    {
        lambda = 0;
        var speed = Vector3.Dot(way, normal);
        if (speed >= 0) return false;
        lambda = Vector3.Dot(a - from, normal) / speed;
        if (lambda < 0) return false;
        var at = from + lambda * way;
        return IsInside(at, a, b, normal) && IsInside(at, b, c, normal) && IsInside(at, c, a, normal);
    }

    private static bool IsInside(Vector3 at, Vector3 from, Vector3 to, Vector3 normal)
    {
        var edge = to - from;
        return Vector3.Dot(Vector3.Cross(edge, at - from), normal) >= -Tolerance * edge.Length();
    }
}
