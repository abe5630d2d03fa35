namespace Zumel.Engine;

public class SkinnedVisual : Visual
{
    [Copied] public Mesh? Mesh { get; set; } = default!;
    [Copied] public Skeleton? Skeleton { get; set; } = default!;
    public Items<SceneObject> Bones { get; internal set; } = new();
    [Copied] public Bounds LocalBounds { get; set; }
    public int MorphIndex(string name) { return default!; }
    public float GetMorph(int index) { return default!; }
    public void SetMorph(int index, float weight) { }
    public void Deform(Span<Vector3> points) { }
}
