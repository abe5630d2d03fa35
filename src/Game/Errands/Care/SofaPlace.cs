namespace Zumel.Leisure;

/// <summary>Finds the top of the cushion at his right side.</summary>
internal static class SofaPlace
{
    private const float LowestBelowHips = 0.45f;        // m
    private const float HighestAboveHips = 0.15f;       // m
    private const float UsualBelowHips = 0.1f;          // m, when nothing is found
    private const float LookFromAbove = 0.8f;           // m
    private const float LookDepth = 1.3f;               // m
    private const float Level = 0.65f;                  // up component of a surface on which a thing stays
    private const float SofaWithin = 4;                 // m

    private static readonly Vector3 besideHim = new(0.82f, 0, 0.25f);           // m

    public static Vector3 FindCareSofaPoint(DadLeisureAI dad)
    {
        var hips = dad.Body.Find(Bone.Hips)!.Position.Y;
        var point = dad.Object.PointToWorld(besideHim) with { Y = hips - UsualBelowHips };
        var heights = SolidHeights(dad, point).Concat(CushionHeights(point));
        return point with { Y = heights.Where(y => y > hips - LowestBelowHips && y < hips + HighestAboveHips).DefaultIfEmpty(point.Y).Max() };
    }

    private static IEnumerable<float> SolidHeights(DadLeisureAI dad, Vector3 point) =>
        Physics.CastRay(point + Vector3.Up * LookFromAbove, -Vector3.Up, LookDepth).ToArray()
            .Where(hit => hit.Normal.Y > Level && !hit.Shape.Object.IsBelow(dad.Object) && hit.Shape.Above<Controller>() == null)
            .Select(hit => hit.Point.Y);

    /// <summary>The cushions that are seen bulge over the box that is solid.</summary>
    private static IEnumerable<float> CushionHeights(Vector3 point)
    {
        foreach (var visual in Scenes.FindAll<MeshVisual>())
        {
            if (visual.Mesh is not { } mesh || !IsSofa(visual.Object) || Vector3.Distance(visual.Bounds.Center, point) > SofaWithin) continue;
            var corners = Array.ConvertAll(mesh.Points, visual.Object.PointToWorld);
            foreach (var faces in mesh.Faces)
                for (var i = 0; i < faces.Length; i += 3)
                    if (HeightOver(point, corners[faces[i]], corners[faces[i + 1]], corners[faces[i + 2]]) is { } height) yield return height;
        }
    }

    private static bool IsSofa(SceneObject thing) => IsNamedSofa(thing) || thing.Parent is { } parent && IsNamedSofa(parent);

    private static bool IsNamedSofa(SceneObject thing) =>
        thing.Name.Contains("sofa", StringComparison.OrdinalIgnoreCase) || thing.Name.Contains("диван", StringComparison.OrdinalIgnoreCase);

    /// <summary>Of the triangle, straight above or below the point; null when it does not lie there.</summary>
    private static float? HeightOver(Vector3 point, Vector3 a, Vector3 b, Vector3 c)
    {
        var whole = Vector3.Cross(b - a, c - a).Y;
        if (MathF.Abs(whole) < 1e-6f) return null;
        var towardsB = Vector3.Cross(point - a, c - a).Y / whole;
        var towardsC = Vector3.Cross(b - a, point - a).Y / whole;
        var isInside = towardsB >= 0 && towardsC >= 0 && towardsB + towardsC <= 1;
        return isInside ? a.Y + towardsB * (b.Y - a.Y) + towardsC * (c.Y - a.Y) : null;
    }
}
