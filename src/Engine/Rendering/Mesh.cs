namespace Zumel.Engine;

public class Mesh : Asset
{
    public Vector3[] Points { get; set; } = default!;
    public Vector3[] Normals { get; set; } = default!;
    public Vector4[] Tangents { get; set; } = default!;
    public Vector2[] Uv { get; set; } = default!;
    public Vector2[] Uv2 { get; set; } = default!;
    public Color[] Colors { get; set; } = default!;
    public int[][] Faces { get; set; } = default!;
    public (int A, int B, int C, int D, Vector4 Weights)[] Skin { get; set; } = default!;
    public Matrix4x4[] BindPoses { get; set; } = default!;
    public (string Name, Vector3[] Points, Vector3[] Normals)[] Morphs { get; set; } = default!;
    internal string[] BoneNames { get; set; } = [];   // one for each bind pose
    public Bounds Bounds { get; set; }
    public void Changed() { }
    public void ComputeNormals() { }
    public void ComputeBounds() { }
    public Mesh Copy() { return default!; }
    public static Mesh Box(Vector3 size) { return default!; }
    public static Mesh Sphere(float radius) { return default!; }
    public static Mesh Disc(float radius) { return default!; }
    public static Mesh Quad(float width, float height) { return default!; }
}
