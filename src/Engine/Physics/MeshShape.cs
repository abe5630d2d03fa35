namespace Zumel.Engine;

public class MeshShape : Shape
{
    public Mesh? Mesh { get; set; } = default!;
}
