namespace Zumel.Engine;

public abstract class Visual : Component
{
    [Copied] public Material[] Materials { get; set; } = default!;
    public ShaderValues Own { get; internal set; } = new();
    public bool IsHidden { get; set; }
    public bool CastsShadow { get; set; } = true;
    public bool GetsShadow { get; set; } = true;
    public bool IsSeen { get; internal set; }
    public Bounds Bounds { get; internal set; }
}
