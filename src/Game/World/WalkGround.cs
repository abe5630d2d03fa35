namespace Zumel.World;

/// <summary>Where everybody on the estate can walk, found from its solid parts as the scene comes alive.</summary>
[Order(-1000)]
internal sealed class WalkGround : Component
{
    public Bounds area;

    private WalkMap? map;

    protected override void FirstFrame() => Walking.Add(map = WalkMap.Bake(area));
    protected override void Destroyed() { if (map != null) Walking.Remove(map); }
}
