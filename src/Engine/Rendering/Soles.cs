namespace Zumel.Engine;

/// <summary>Where an upright model touches the ground: the four legs of a table, the foot of a post, the wheels of a car.</summary>
internal static class Soles
{
    private const float Band = 0.4f;            // metres above its lowest point
    private const float Gap = 0.15f;            // metres: what lies closer together is one sole
    private const float Widest = 7;             // metres: a building is no box, and has its drifts instead
    private const int Most = 24;

    /// <summary>Of the triangles of one material, in the space of the mesh.</summary>
    public static Bounds[] Of(Mesh mesh, int[] faces)
    {
        List<Bounds> soles = [];
        var top = mesh.Bounds.Min.Y + Band;
        for (var i = 0; i + 2 < faces.Length; i += 3)
        {
            Bounds? low = null;
            foreach (var corner in faces.AsSpan(i, 3))
            {
                if (mesh.Points[corner].Y > top) continue;
                var grown = low ?? new(mesh.Points[corner], default);
                grown.Include(mesh.Points[corner]);
                low = grown;
            }
            if (low != null) Merge(soles, low.Value);
        }
        soles.RemoveAll(static sole => sole.Size.Flat.Length() >= Widest);
        if (soles.Count > Most) soles.RemoveRange(Most, soles.Count - Most);
        return [.. soles];
    }

    /// <summary>How much of its box a mesh fills, told by its skin: a log nearly all of it, a twig little.</summary>
    public static float FullnessOf(Mesh mesh)
    {
        var skin = 0f;
        foreach (var faces in mesh.Faces)
            for (var i = 0; i + 2 < faces.Length; i += 3)
            {
                var corner = mesh.Points[faces[i]];
                skin += Vector3.Cross(mesh.Points[faces[i + 1]] - corner, mesh.Points[faces[i + 2]] - corner).Length() / 2;
            }
        var box = mesh.Bounds.Size;
        var boxSkin = 2 * (box.X * box.Y + box.Y * box.Z + box.Z * box.X);
        return MathF.Min(1, skin / MathF.Max(boxSkin, 1e-6f));
    }

    private static void Merge(List<Bounds> soles, Bounds added)
    {
        for (var i = soles.Count - 1; i >= 0; i--)
        {
            var apart = Vector3.Max(soles[i].Min - added.Max, added.Min - soles[i].Max);
            if (apart.X > Gap || apart.Z > Gap) continue;
            added.Include(soles[i]);
            soles.RemoveAt(i);
            i = soles.Count;                    // it has grown, and may now reach one that it did not
        }
        soles.Add(added);
    }
}
