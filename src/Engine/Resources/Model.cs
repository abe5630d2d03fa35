namespace Zumel.Engine;

/// <summary>A .glb file: an object to clone, and the meshes in it.</summary>
public class Model : Asset
{
    public SceneObject Template { get; internal set; } = null!;
    public Items<Mesh> Meshes { get; internal set; }
}
