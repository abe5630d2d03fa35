namespace Zumel.Engine;

/// <summary>What one .glb file holds.</summary>
public class Model : Asset
{
    public SceneObject Template { get; internal set; } = null!;
    public Items<Mesh> Meshes { get; internal set; }
    public Items<MotionClip> Clips { get; internal set; }
}
