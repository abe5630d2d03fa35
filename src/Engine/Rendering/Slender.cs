namespace Zumel.Engine;

/// <summary>
/// Marks the corners of twigs, wires and stems with their direction, the way out from their middle and how far that is. So
/// scene.vert.glsl can draw them as wide as a pixel where they would be thinner, and break into dots.
/// </summary>
internal static class Slender
{
    private const float Thickest = 0.05f;       // metres from the middle to the surface; scene.vert.glsl has the same
    private const float LeastTurn = 0.1f;       // of the surface around a corner: a flat one has no middle
    private const float Ribbon = 0.3f;          // share of the normals around a corner that is left when they face away from each other

    /// <summary>A place where corners meet.</summary>
    private record struct Knot(Vector3 Outward, float Normals, Vector3 Longest, Vector3 Shortest, float Span, float Turn);

    /// <summary>In place of the bones, which these corners don't have.</summary>
    public static void Mark(Corner[] corners, int[][] faces)
    {
        var knotOf = FindKnots(corners);
        var knots = new Knot[corners.Length];
        foreach (var part in faces)
            for (var i = 0; i < part.Length; i++)
            {
                var here = corners[part[i]].Point;
                var next = corners[part[i % 3 == 2 ? i - 2 : i + 1]].Point - here;
                var last = corners[part[i % 3 == 0 ? i + 2 : i - 1]].Point - here;
                Surround(ref knots[knotOf[part[i]]], next, last);
            }
        foreach (ref var knot in knots.AsSpan()) knot.Outward = WayOut(knot);

        // Around a rod the places differ as the ways out do, times its radius. What lies along it adds nothing.
        foreach (var part in faces)
            for (var i = 0; i < part.Length; i++)
            {
                var from = part[i];
                var to = part[i % 3 == 2 ? i - 2 : i + 1];
                ref var one = ref knots[knotOf[from]];
                ref var other = ref knots[knotOf[to]];
                var turn = other.Outward - one.Outward;
                var span = Vector3.Dot(corners[to].Point - corners[from].Point, turn);
                one.Span += span;
                other.Span += span;
                one.Turn += turn.LengthSquared();
                other.Turn += turn.LengthSquared();
            }

        for (var corner = 0; corner < corners.Length; corner++)
        {
            ref var knot = ref knots[knotOf[corner]];
            var isSlender = knot.Turn > LeastTurn && knot.Span > 0 && knot.Span < Thickest * knot.Turn;
            corners[corner].Thin(knot.Longest.Normalized, knot.Outward, isSlender ? knot.Span / knot.Turn / Thickest : 0);
        }
    }

    /// <summary>With a triangle, by its two edges from there.</summary>
    private static void Surround(ref Knot knot, Vector3 next, Vector3 last)
    {
        var size = MathF.Sqrt(next.LengthSquared() * last.LengthSquared());
        if (size == 0) return;
        // By the angle: each side of a rod counts alike, into however many triangles it is cut.
        var normal = Vector3.Cross(next, last) / size;
        knot.Outward += normal;
        knot.Normals += normal.Length();
        foreach (var edge in (ReadOnlySpan<Vector3>)[next, last])
        {
            if (edge.LengthSquared() > knot.Longest.LengthSquared()) knot.Longest = edge;
            if (knot.Shortest == default || edge.LengthSquared() < knot.Shortest.LengthSquared()) knot.Shortest = edge;
        }
    }

    /// <summary>Far versions of rods may be ribbons with two faces: there it leads to the near edge.</summary>
    private static Vector3 WayOut(in Knot knot)
    {
        if (knot.Outward.Length() > Ribbon * knot.Normals) return knot.Outward.Normalized;
        var along = knot.Longest.Normalized;
        return (along * Vector3.Dot(knot.Shortest, along) - knot.Shortest).Normalized;
    }

    /// <summary>Corners at one place have the same number.</summary>
    private static int[] FindKnots(Corner[] corners)
    {
        var slots = new int[BitOperations.RoundUpToPowerOf2((uint)corners.Length * 2 + 1)];     // counted from 1
        var knotOf = new int[corners.Length];
        for (var corner = 0; corner < corners.Length; corner++)
        {
            var place = corners[corner].Point;
            var slot = place.GetHashCode() & (slots.Length - 1);
            while (slots[slot] != 0 && corners[slots[slot] - 1].Point != place) slot = (slot + 1) & (slots.Length - 1);
            if (slots[slot] == 0) slots[slot] = corner + 1;
            knotOf[corner] = slots[slot] - 1;
        }
        return knotOf;
    }
}
