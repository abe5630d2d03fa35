namespace Zumel.Engine;

/// <summary>How a mesh will be drawn: in which order, in which pieces, how coarse far away. Made on any thread.</summary>
internal sealed class MeshPlan
{
    /// <summary>Its parts in full, then ever coarser; the size of a cell tells how much they differ.</summary>
    public readonly List<(float Cell, Run[] Runs)> Levels = [];

    /// <summary>Of large runs, by where these begin.</summary>
    public readonly Dictionary<int, Piece[]> Pieces = [];

    /// <summary>By level; on the graphics side they lie one after the other.</summary>
    public readonly List<Corner[]> Corners = [];

    /// <summary>The triangles of all levels.</summary>
    public readonly int[] Order;

    /// <summary>By material.</summary>
    public readonly Bounds[][] Soles;

    /// <summary>What stands in it, if it is a room.</summary>
    public readonly Bounds[] Standing;

    /// <summary>Share of its box, 0 to 1.</summary>
    public readonly float Fullness;

    public readonly int Version;

    public MeshPlan(Mesh mesh, bool hasFarVersions = true)
    {
        Version = mesh.Version;
        Soles = mesh is { Skin: [], IsFleeting: false } ? Array.ConvertAll(mesh.Faces, part => Engine.Soles.Of(mesh, part)) : [];
        Standing = mesh is { Skin: [], IsOfModel: true } ? Engine.Standing.Of(mesh) : [];
        Fullness = Soles.Length > 0 ? Engine.Soles.FullnessOf(mesh) : 1;
        List<DetailLevel> levels = [new(0, CornersOf(mesh), mesh.Faces)];
        if (hasFarVersions && !mesh.IsFleeting) levels.AddRange(mesh.IsOfModel ? EdgeCollapse.Of(mesh, levels[0].Corners) : CellMerge.Of(mesh));
        if (mesh is { Skin: [], IsOfModel: true })
            foreach (var level in levels) Slender.Mark(level.Corners, level.Faces, level.Cell);
        Order = new int[levels.Sum(level => level.Faces.Sum(part => part.Length))];

        var firstCorner = 0;
        var place = 0;
        foreach (var (cell, corners, faces) in levels)
        {
            var runs = new Run[faces.Length];
            for (var part = 0; part < faces.Length; place += faces[part++].Length)
            {
                runs[part] = new(place, faces[part].Length);
                var order = Order.AsSpan(place, faces[part].Length);
                faces[part].CopyTo(order);
                if (mesh is { Skin: [], IsFleeting: false } && order.Length > Piece.FewTriangles * 3) Pieces[place] = Piece.Sort(order, place, corners);
                foreach (ref var corner in order) corner += firstCorner;
            }
            Levels.Add((cell, runs));
            Corners.Add(corners);
            firstCorner += corners.Length;
        }
    }

    private static Corner[] CornersOf(Mesh mesh)
    {
        var corners = new Corner[mesh.Points.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            corners[i] = new(mesh.Points[i], i < mesh.Normals.Length ? mesh.Normals[i] : Vector3.UnitY,
                i < mesh.Colors.Length ? mesh.Colors[i] : Color.White, i < mesh.Uv.Length ? mesh.Uv[i] : default);
            if (i < mesh.Grain.Length) corners[i].Grain = mesh.Grain[i];
            if (i < mesh.Skin.Length) corners[i].Follow(mesh.Skin[i]);
        }
        if (mesh.IsOfModel) Timber.Cut(corners, mesh.Faces);
        return corners;
    }
}
