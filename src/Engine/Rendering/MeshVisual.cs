namespace Zumel.Engine;

public class MeshVisual : Visual
{
    public Mesh? Mesh { get; set; } = default!;
}
