namespace DynamicSnowSystem;

/// <summary>
/// A square field of snow that keeps the traces of what went through it. A <see cref="MeshVisual"/> beside it shows it, and a
/// <see cref="TerrainShape"/> makes it solid, as long as its object is neither moved, turned nor scaled.
/// </summary>
public class SnowSurface : Component
{
    private const float RemovesMore = 1.8f;
    private const float Least = 0.001f;         // nothing is divided by less
    private static readonly Color thin = new(0.64f, 0.72f, 0.78f);
    private static readonly Color thick = new(0.98f, 0.99f, 1);

    public int resolution = 96;                 // cells along a side
    public Vector2 size = new(22, 22);          // m
    public float maxSnowDepth = 0.75f;          // m
    public float initialSnow;                   // 0 to 1
    public float edgeSoftness = 0.18f;          // share of the size
    public float noiseAmount = 0.035f;
    public float noiseScale = 5;

    private float[] snowDepths = [];            // 0 to 1, row by row
    private Vector3[] vertices = [];
    private Vector3[] normals = [];
    private Color[] colors = [];
    private Mesh snowMesh = null!;
    private TerrainShape? snowCollider;
    private Terrain? solidHeights;
    private bool initialized;

    public Signal<(SnowSurface Surface, Vector3 WorldPosition, float Radius, SnowStampMode Mode)> SnowStamped { get; } = new();
    public Signal<SnowSurface> SnowMeshRebuilt { get; } = new();

    public int Resolution => resolution;
    public Vector2 Size => size;
    public float MaxSnowDepth => maxSnowDepth;

    public int ToIndex(int x, int z) => z * (resolution + 1) + x;
    public static Color DepthToColor(float depth) => Color.Lerp(thin, thick, Math.Clamp(depth, 0, 1));

    /// <summary>The snow straight below a point, unless something else comes first.</summary>
    internal static SnowSurface? Under(Vector3 from, float length, int layers, out Vector3 point)
    {
        var isHit = Physics.CastRay(from, -Vector3.Up, length, out var hit, layers);
        point = hit.Point;
        return isHit ? hit.Shape.Get<SnowSurface>() : null;
    }

    protected override void Enabled() => BuildSurface();

    /// <summary>Begins anew from the settings: all traces are lost.</summary>
    public void BuildSurface()
    {
        resolution = Math.Max(resolution, 8);
        size = Vector2.Max(size, Vector2.One);
        maxSnowDepth = MathF.Max(maxSnowDepth, 0.02f);

        var count = (resolution + 1) * (resolution + 1);
        snowDepths = new float[count];
        vertices = new Vector3[count];
        normals = new Vector3[count];
        colors = new Color[count];
        for (var z = 0; z <= resolution; z++)
            for (var x = 0; x <= resolution; x++)
            {
                var u = (float)x / resolution;
                var v = (float)z / resolution;
                snowDepths[ToIndex(x, z)] = InitialDepth(u, v);
                vertices[ToIndex(x, z)] = new(size.X * (u - 0.5f), 0, size.Y * (v - 0.5f));
            }

        snowMesh = new() { Name = "Runtime Deformable Snow Surface", IsFleeting = true, Faces = [Triangles()] };
        snowMesh.Points = vertices;
        snowMesh.Normals = normals;
        snowMesh.Colors = colors;
        MakeSolid();
        WriteDepths();
        Get<MeshVisual>()?.Mesh = snowMesh;
        initialized = true;
        SnowMeshRebuilt.Call(this);
    }

    /// <summary>Adds, presses down or takes away a round patch, most in its middle.</summary>
    public void Stamp(Vector3 worldPosition, float radius, float strength, SnowStampMode mode)
    {
        if (!(radius > 0)) return;
        if (!initialized) BuildSurface();
        var point = Object.PointToLocal(worldPosition);
        var (column, row) = NearestCorner(point);
        var cell = MathF.Max(MathF.Min(size.X, size.Y) / resolution, Least);
        var reach = (int)MathF.Min(MathF.Ceiling(radius / cell), resolution);
        var change = strength * mode switch { SnowStampMode.Add => 1, SnowStampMode.Compress => -1, _ => -RemovesMore };

        for (var z = Math.Max(row - reach, 0); z <= Math.Min(row + reach, resolution); z++)
            for (var x = Math.Max(column - reach, 0); x <= Math.Min(column + reach, resolution); x++)
            {
                var away = (vertices[ToIndex(x, z)] - point).Flat.Length();
                Deepen(ToIndex(x, z), change * (1 - Maths.Smooth(away / radius)));
            }
        WriteDepths();
        SnowStamped.Call((this, worldPosition, radius, mode));
    }

    /// <summary>In metres, at the nearest corner.</summary>
    public float SampleDepth(Vector3 worldPosition)
    {
        if (!initialized) BuildSurface();
        var (column, row) = NearestCorner(Object.PointToLocal(worldPosition));
        return snowDepths[ToIndex(column, row)] * maxSnowDepth;
    }

    public void AddGlobalSnow(float normalizedAmount)
    {
        if (!initialized) BuildSurface();
        for (var i = 0; i < snowDepths.Length; i++) Deepen(i, normalizedAmount);
        WriteDepths();
    }

    private float InitialDepth(float u, float v)
    {
        if (initialSnow <= 0) return 0;
        var toEdge = MathF.Min(MathF.Min(u, 1 - u), MathF.Min(v, 1 - v));
        var noise = (Maths.Noise(u * noiseScale + 11.7f, v * noiseScale + 29.3f) - 0.5f) * noiseAmount;
        return Math.Clamp(noise + Maths.Smooth(toEdge / MathF.Max(edgeSoftness, Least)) * initialSnow, 0, 1);
    }

    private int[] Triangles()
    {
        var corners = new List<int>();
        for (var z = 0; z < resolution; z++)
            for (var x = 0; x < resolution; x++)
            {
                var a = ToIndex(x, z);
                var b = ToIndex(x, z + 1);
                corners.AddRange([a, b, a + 1, a + 1, b, b + 1]);
            }
        return [.. corners];
    }

    /// <summary>A map of heights follows a stamp at once, where thousands of solid triangles would have to be made anew.</summary>
    private void MakeSolid()
    {
        snowCollider = Get<TerrainShape>();
        if (snowCollider == null) return;
        solidHeights ??= new SceneObject("Solid heights", Object).Add(new Terrain { IsEnabled = false });      // off, so it is not drawn
        solidHeights.Object.LocalPosition = vertices[0];
        solidHeights.Size = new(size.X, maxSnowDepth, size.Y);
        solidHeights.Heights = new float[resolution + 1, resolution + 1];
        snowCollider.Terrain = solidHeights;
    }

    private (int Column, int Row) NearestCorner(Vector3 local) => (Nearest(local.X, size.X), Nearest(local.Z, size.Y));
    private int Nearest(float at, float side) => (int)MathF.Round(Maths.Unlerp(-side / 2, side / 2, at) * resolution);
    private void Deepen(int index, float by) => snowDepths[index] = Math.Clamp(snowDepths[index] + by, 0, 1);

    private void WriteDepths()
    {
        for (var z = 0; z <= resolution; z++)
            for (var x = 0; x <= resolution; x++)
            {
                var index = ToIndex(x, z);
                vertices[index].Y = snowDepths[index] * maxSnowDepth;
                normals[index] = NormalAt(x, z);
                colors[index] = DepthToColor(snowDepths[index]);
                solidHeights?.Heights[x, z] = vertices[index].Y;
            }
        snowMesh.ComputeBounds();
        snowMesh.Changed();
        snowCollider.IfAlive?.Wake();
    }

    private Vector3 NormalAt(int x, int z)
    {
        var fall = new Vector2(DepthAt(x - 1, z) - DepthAt(x + 1, z), DepthAt(x, z - 1) - DepthAt(x, z + 1));
        var slope = fall * maxSnowDepth / (2 * size / resolution);
        return new Vector3(slope.X, 1, slope.Y).Normalized;
    }

    private float DepthAt(int x, int z) => snowDepths[ToIndex(Math.Clamp(x, 0, resolution), Math.Clamp(z, 0, resolution))];
}
