namespace Zumel.Engine;

public class Terrain : Component
{
    public static Items<Terrain> All { get; internal set; } = new();
    public Vector3 Size { get; set; }
    public float[,] Heights { get; set; } = default!;
    public float[][,] Layers { get; set; } = default!;
    public string[] LayerNames { get; set; } = default!;
    public Vector3[] Trees { get; set; } = default!;
    public float HeightAt(Vector3 world) { return default!; }
    public Vector3 NormalAt(Vector3 world) { return default!; }
    public bool Contains(Vector3 world) { return default!; }
    public float LayerAt(Vector3 world, int layer) { return default!; }
}
