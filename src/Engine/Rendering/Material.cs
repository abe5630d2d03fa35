namespace Zumel.Engine;

public class Material : Asset
{
    public Material(string shader = "standard") { }
    public string Shader { get; internal set; } = default!;
    public Blend Blend { get; set; } = default!;
    public Color Color { get; set; }
    public Color Glow { get; set; }
    public Texture? Texture { get; set; } = default!;
    public Texture? NormalMap { get; set; } = default!;
    public Vector4 Tiling { get; set; }
    public float Metal { get; set; }
    public float Smoothness { get; set; }
    public float Nearer { get; set; }
    public bool TwoSided { get; set; }
    public bool SeesScene { get; set; }
    public int DrawOrder { get; set; }
    public ShaderValues Values { get; internal set; } = new();
    public Material Copy() { return default!; }
}
