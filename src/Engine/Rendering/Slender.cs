namespace Zumel.Engine;

/// <summary>
/// Marks the corners of twigs, wires and stems with their direction, the way out from their middle and how far that is. So
/// scene.vert.glsl can draw them as wide as a pixel where they would be thinner, and break into dots.
/// </summary>
internal static class Slender
{
    private const float Thickest = 0.05f;       // metres from the middle to the surface
    private const float ThickestFar = 0.5f;     // the same in cells: far versions have thicker ones
    private const float Scale = 0.6f;           // metres that the graphics side takes for 1; scene.vert.glsl has the same
    private const float Flat = 0.95f;           // share of the normals around a corner that is left when they face one way: it has no middle
    private const float Ribbon = 0.3f;          // share of the normals around a corner that is left when they face away from each other
    private const float Widest = 4;          // radii from a corner of a rod to its neighbours, across it: those of a leaf lie farther
    private const float Bend = 0.1f;            // of its length: so far aside a rod may lead behind a corner
    private const float Taper = 0.05f;          // and so much thicker it may grow ahead of it
    private const float Longish = 2;            // widths: what is shorter is no rod

    /// <summary>A place where corners meet.</summary>
    private record struct Knot(Vector3 Normal, float Normals, Vector3 Outward, Vector3 Longest, Vector3 Shortest, float Width, float Span, float Turn)
    {
        public readonly float Radius => Span / Turn;
        public readonly bool IsOfRod => Normal.Length() < Flat * Normals && Span > 0 && Width < Widest * Radius && Longest.Length() > Longish * Width;
    }

    /// <summary>In place of the bones, which these corners don't have.</summary>
    public static void Mark(Corner[] corners, int[][] faces, float cell)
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

        foreach (var part in faces)
            for (var i = 0; i < part.Length; i++)
            {
                var from = part[i];
                var to = part[i % 3 == 2 ? i - 2 : i + 1];
                var edge = corners[to].Point - corners[from].Point;
                ref var one = ref knots[knotOf[from]];
                ref var other = ref knots[knotOf[to]];
                var turn = other.Outward - one.Outward;
                Measure(ref one, edge, turn);
                Measure(ref other, -edge, -turn);
            }

        var thickest = MathF.Min(Scale, MathF.Max(Thickest, ThickestFar * cell));
        for (var corner = 0; corner < corners.Length; corner++)
        {
            ref var knot = ref knots[knotOf[corner]];
            var isThin = knot.IsOfRod && knot.Radius < thickest;
            corners[corner].Thin(knot.Longest.Normalized, knot.Outward, isThin ? MathF.Sqrt(knot.Radius / Scale) : 0);
        }
    }

    /// <summary>With a triangle, by its two edges from there.</summary>
    private static void Surround(ref Knot knot, Vector3 next, Vector3 last)
    {
        var normal = Vector3.Cross(next, last);
        knot.Normal += normal;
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
        var isRound = knot.Normal.Length() > Ribbon * knot.Normals;
        return (isRound ? knot.Normal : -knot.Shortest).Normalized;
    }

    /// <summary>Around a rod the places differ as the ways out do, times its radius. Short edges tell it best: long ones bend with the rod.</summary>
    private static void Measure(ref Knot knot, Vector3 edge, Vector3 turn)
    {
        var weight = 1 / MathF.Max(float.Epsilon, edge.LengthSquared());
        var along = knot.Longest.Normalized;
        var ahead = Vector3.Dot(edge, along);
        edge -= along * ahead;
        turn -= along * Vector3.Dot(turn, along);
        knot.Span += Vector3.Dot(edge, turn) * weight;
        knot.Turn += turn.LengthSquared() * weight;
        knot.Width = MathF.Max(knot.Width, edge.Length() - (ahead > 0 ? ahead * Taper : -ahead * Bend));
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
