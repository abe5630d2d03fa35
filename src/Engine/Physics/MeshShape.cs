/*
 * Turns the points of a mesh into collision parts. MakeParts scales the points, then makes one
 * convex hull for a carried shape or a trigger, and otherwise lets Faces make a part for each
 * triangle that has area. A failure is logged and leaves the shape without parts.
 */
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Zumel.Engine;

/// <summary>The faces of a mesh, seen and touched from outside. On a moving body: its convex hull.</summary>
public class MeshShape : Shape
{
    [Copied] public Mesh? Mesh { get; set { field = value; Reshape(); } }

    internal override bool IsMesh => true;

    internal override RigidBodyShape[] MakeParts(Vector3 scale, bool isCarried)
    {
        if (Mesh == null || Mesh.Points.Length < 3) return [];
        var points = new JVector[Mesh.Points.Length];
        for (var i = 0; i < points.Length; i++) points[i] = (scale * Mesh.Points[i]).J;
        try
        {
            // A scale such as (-1, 1, 1) has the product -1 and turns triangles inside out; Faces
            // then swaps two corners to keep the normals outside.
            return isCarried || IsTrigger ? [new HullPart(this, points)] : Faces(points, scale.X * scale.Y * scale.Z < 0);
        }
        catch (Exception e)
        {
            Log.Error($"The mesh {Mesh.Name} can't be solid.", this, e);
            return [];
        }
    }

    private RigidBodyShape[] Faces(JVector[] points, bool isMirrored)
    {
        // The library counts without the faces that have no area, callers with them.
        var corners = new List<int>();
        // If triangle 1 of 0, 1, 2 has no area, this holds 0, 2, and part 1 reports triangle 2.
        var numbers = new List<int>();
        var number = 0;
        foreach (var list in Mesh!.Faces)
            for (var i = 0; i + 2 < list.Length; i += 3, number++)
            {
                var (a, b, c) = isMirrored ? (list[i], list[i + 2], list[i + 1]) : (list[i], list[i + 1], list[i + 2]);
                if (Vector3.Cross(points[b].V - points[a].V, points[c].V - points[a].V).LengthSquared() < 1e-14f) continue;
                corners.AddRange([a, b, c]);
                numbers.Add(number);
            }
        if (numbers.Count == 0) return [];
        var mesh = new TriangleMesh(points, corners.ToArray());
        var parts = new RigidBodyShape[numbers.Count];
        for (var i = 0; i < parts.Length; i++) parts[i] = new FacePart(this, mesh, i, numbers[i]);
        return parts;
    }
}
