namespace Zumel.Engine;

/// <summary>Triangles. All data stays readable; call <see cref="Changed"/> after writing into the arrays. Missing data is an empty array.</summary>
public class Mesh : Asset
{
    private const int SphereRows = 12;

    public Vector3[] Points { get; set; } = [];
    public Vector3[] Normals { get; set; } = [];
    public Vector2[] Uv { get; set; } = [];

    /// <summary>Linear, unlike all other colours.</summary>
    public Color[] Colors { get; set; } = [];

    /// <summary>What each corner of a model is made of, as grain.glsl reads it.</summary>
    public ushort[] Grain { get; set; } = [];

    /// <summary>Triangles by material, clockwise as seen.</summary>
    public int[][] Faces { get; set; } = [];

    public (int A, int B, int C, int D, Vector4 Weights)[] Skin { get; set; } = [];
    public Matrix4x4[] BindPoses { get; set; } = [];
    public string[] BoneNames { get; set; } = [];       // one for each bind pose

    /// <summary>Offsets from the points and normals.</summary>
    public (string Name, Vector3[] Points, Vector3[] Normals)[] Morphs { get; set; } = [];

    public Bounds Bounds { get; set; }

    /// <summary>Made in a frame of play and soon gone or changed: not worth far versions, nor being sorted into pieces.</summary>
    public bool IsFleeting { get; init; }

    /// <summary>Read from a file, not made in code.</summary>
    internal bool IsOfModel { get; init; }

    internal MeshBuffers? Buffers;
    private Task<MeshPlan>? plan;               // made ahead, until the buffers are
    internal int Version { get; private set; }

    public void Changed()
    {
        Version++;
        plan = null;
    }

    /// <summary>Lets another thread work out how it is drawn, behind all other work that waits.</summary>
    internal Task PlanAhead() =>
        plan ??= Task.Factory.StartNew(() => new MeshPlan(this), default, TaskCreationOptions.PreferFairness, TaskScheduler.Default);

    internal MeshPlan TakePlan()
    {
        var ahead = plan;
        plan = null;
        return ahead?.GetAwaiter().GetResult() ?? new(this);
    }

    public void ComputeNormals()
    {
        var normals = new Vector3[Points.Length];
        foreach (var faces in Faces)
            for (var i = 0; i + 2 < faces.Length; i += 3)
            {
                var a = faces[i];
                var b = faces[i + 1];
                var c = faces[i + 2];
                var normal = Vector3.Cross(Points[b] - Points[a], Points[c] - Points[a]);     // large faces count more
                normals[a] += normal;
                normals[b] += normal;
                normals[c] += normal;
            }
        for (var i = 0; i < normals.Length; i++) normals[i] = normals[i] == default ? Vector3.UnitY : Vector3.Normalize(normals[i]);
        Normals = normals;
    }

    public void ComputeBounds()
    {
        if (Points.Length == 0) { Bounds = default; return; }
        var min = Points[0];
        var max = Points[0];
        foreach (var point in Points)
        {
            min = Vector3.MinNative(min, point);
            max = Vector3.MaxNative(max, point);
        }
        Bounds = new((min + max) / 2, max - min);
    }

    public Mesh Copy() => new()
    {
        Name = Name,
        IsOfModel = IsOfModel,
        Points = [.. Points],
        Normals = [.. Normals],
        Uv = [.. Uv],
        Colors = [.. Colors],
        Grain = Grain,
        Faces = [.. Faces.Select(f => f.ToArray())],
        Skin = [.. Skin],
        BindPoses = [.. BindPoses],
        BoneNames = BoneNames,
        Morphs = [.. Morphs],
        Bounds = Bounds,
    };

    /// <summary>For what is seen only for a moment. Normals and bounds follow from the points.</summary>
    public static Mesh Fleeting(string name, List<Vector3> points, List<Vector2> uv, List<int> faces)
    {
        var mesh = new Mesh { Name = name, IsFleeting = true, Points = [.. points], Uv = [.. uv], Faces = [[.. faces]] };
        mesh.ComputeNormals();
        mesh.ComputeBounds();
        return mesh;
    }

    /// <summary>
    /// Some of its corners, three for a triangle, as a second skin so many metres above it: it follows the same bones and shapes.
    /// </summary>
    public Mesh Overlay(string name, int[] corners, float lift)
    {
        var mesh = new Mesh
        {
            Name = name,
            IsFleeting = true,
            Points = Array.ConvertAll(corners, corner => Points[corner] + Normals[corner] * lift),
            Normals = Chosen(Normals),
            Faces = [[.. Enumerable.Range(0, corners.Length)]],
            Skin = Chosen(Skin),
            BindPoses = BindPoses,
            BoneNames = BoneNames,
            Morphs = Array.ConvertAll(Morphs, morph => (morph.Name, Chosen(morph.Points), Chosen(morph.Normals))),
        };
        mesh.ComputeBounds();
        return mesh;

        T[] Chosen<T>(T[] all) => all.Length == 0 ? [] : Array.ConvertAll(corners, corner => all[corner]);
    }

    public static Mesh Box(Vector3 size)
    {
        var points = new Vector3[24];
        var normals = new Vector3[24];
        var uv = new Vector2[24];
        var faces = new int[36];
        for (var side = 0; side < 6; side++)
        {
            var normal = Axis(side / 2) * (side % 2 == 0 ? 1 : -1);
            var across = Axis((side / 2 + 1) % 3);
            var up = Axis((side / 2 + 2) % 3);
            if (side % 2 == 1) (across, up) = (up, across);
            for (var corner = 0; corner < 4; corner++)
            {
                var u = corner & 1;
                var v = corner >> 1;
                var at = side * 4 + corner;
                points[at] = (normal + across * (u * 2 - 1) + up * (v * 2 - 1)) * size / 2;
                normals[at] = normal;
                uv[at] = new(u, v);
            }
            int[] square = [0, 1, 3, 0, 3, 2];
            for (var i = 0; i < 6; i++) faces[side * 6 + i] = side * 4 + square[i];
        }
        return Whole("Box", points, normals, uv, faces);
    }

    private static Vector3 Axis(int number) => number switch { 0 => Vector3.UnitX, 1 => Vector3.UnitY, _ => Vector3.UnitZ };

    public static Mesh Sphere(float radius, int rows = SphereRows)
    {
        var columns = rows * 2;
        var normals = new Vector3[(rows + 1) * (columns + 1)];
        var uv = new Vector2[(rows + 1) * (columns + 1)];
        var faces = new List<int>();
        for (var row = 0; row <= rows; row++)
            for (var column = 0; column <= columns; column++)
            {
                var at = row * (columns + 1) + column;
                var (sin, cos) = MathF.SinCos(MathF.PI * row / rows);
                var (across, along) = MathF.SinCos(MathF.Tau * column / columns);
                normals[at] = new(sin * across, -cos, sin * along);
                uv[at] = new((float)column / columns, (float)row / rows);
                if (row == rows || column == columns) continue;
                if (row > 0) faces.AddRange([at, at + 1, at + columns + 2]);
                if (row < rows - 1) faces.AddRange([at, at + columns + 2, at + columns + 1]);
            }
        return Whole("Sphere", [.. normals.Select(n => n * radius)], normals, uv, [.. faces]);
    }

    /// <summary>Lies on the ground and faces up.</summary>
    public static Mesh Disc(float radius)
    {
        const int sides = 32;
        var points = new Vector3[sides + 1];
        var faces = new int[sides * 3];
        for (var i = 0; i < sides; i++)
        {
            var (x, z) = MathF.SinCos(MathF.Tau * i / sides);
            points[i + 1] = new Vector3(x, 0, z) * radius;
            faces[i * 3 + 1] = i + 1;
            faces[i * 3 + 2] = (i + 1) % sides + 1;
        }
        return Whole("Disc", points, [.. points.Select(_ => Vector3.UnitY)], [.. points.Select(p => new Vector2(p.X, p.Z) / (2 * radius) + new Vector2(0.5f))], faces);
    }

    /// <summary>Stands upright and is seen by whoever looks along +z.</summary>
    public static Mesh Quad(float width, float height)
    {
        var x = width / 2;
        var y = height / 2;
        return Whole("Quad", [new(-x, -y, 0), new(x, -y, 0), new(-x, y, 0), new(x, y, 0)], [.. Enumerable.Repeat(-Vector3.UnitZ, 4)],
            [new(0, 0), new(1, 0), new(0, 1), new(1, 1)], [0, 2, 1, 1, 2, 3]);
    }

    private static Mesh Whole(string name, Vector3[] points, Vector3[] normals, Vector2[] uv, int[] faces)
    {
        var mesh = new Mesh { Name = name, Points = points, Normals = normals, Uv = uv, Faces = [faces] };
        mesh.ComputeBounds();
        return mesh;
    }
}
