namespace Zumel.Engine;

public class Model : Asset
{
    public SceneObject Template { get; internal set; } = default!;
    public Items<Mesh> Meshes { get; internal set; } = new();
    public Items<MotionClip> Clips { get; internal set; } = new();
}
