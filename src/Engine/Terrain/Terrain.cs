namespace Zumel.Engine;

/// <summary>A piece of ground as a map of heights. Its object stands at the corner of least x and z and is never turned.</summary>
public class Terrain : Component
{
    public static Items<Terrain> All { get; internal set; } = new();
    [Copied] public Vector3 Size { get; set; }
    /// <summary>[x, z], in metres above the object, evenly spread from edge to edge.</summary>
    [Copied] public float[,] Heights { get; set; } = new float[2, 2];
    /// <summary>How much of each surface lies where, 0 to 1, by layer, then [x, z].</summary>
    [Copied] public float[][,] Layers { get; set; } = [];
    [Copied] public string[] LayerNames { get; set; } = [];
    [Copied] public Vector3[] Trees { get; set; } = [];
    public float HeightAt(Vector3 world) { return default!; }
    public Vector3 NormalAt(Vector3 world) { return default!; }
    public bool Contains(Vector3 world) { return default!; }
    public float LayerAt(Vector3 world, int layer) { return default!; }
}
