namespace Zumel.Engine;

public class MeshVisual : Visual
{
    [Copied] public Mesh? Mesh { get; set; } = default!;
}
