namespace Zumel.Engine;

/// <summary>Shows a mesh at the place of its object.</summary>
public class MeshVisual : Visual
{
    [Copied] private Mesh? mesh;
    private int version;

    public Mesh? Mesh
    {
        get => mesh;
        set { mesh = value; Reshape(); }
    }

    private protected override Bounds BoundsNow() => ToWorldBounds(mesh?.Bounds ?? default);

    internal override void Show(DrawList list)
    {
        if (mesh == null || mesh.Points.Length == 0) return;
        if (version != mesh.Version) { version = mesh.Version; Reshape(); }
        list.Add(this, MeshBuffers.Of(mesh), Materials);
    }
}
