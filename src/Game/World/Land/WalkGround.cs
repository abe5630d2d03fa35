namespace Zumel.World;

/// <summary>Where everybody on the estate can walk, found from its solid parts as the scene comes alive.</summary>
[Order(FrameOrder.WalkingMap)]
internal sealed class WalkGround : Component
{
    public Bounds area;

    private WalkMap? map;

    public static WalkGround OfYard(Plan plan)
    {
        var fence = Area.From(plan.Yard.FenceRect);
        return new() { area = new(fence.Middle with { Y = 4 }, fence.Size with { Y = 10 }) };
    }

    protected override void FirstFrame()
    {
        var leaves = Scenes.FindAll<VillageDoor>().Select(OpenLeaf).ToList();
        map = WalkMap.Bake(area);
        Walking.Add(map);
        foreach (var leaf in leaves) leaf?.Destroy();
    }

    /// <summary>A stand-in for the open leaf while the map is made, so that ways lead round it. A gate that nobody may pass counts as shut.</summary>
    private SceneObject? OpenLeaf(VillageDoor door)
    {
        var isHatch = door.localHingeAxis != Vector3.Up;
        if (isHatch || door.leafCollider is not BoxShape closed) return null;
        var angle = door.allowNpcPassage ? door.openAngle : 0;
        var leaf = new SceneObject("Open leaf", Object);
        leaf.Place(closed.Object.Position, closed.Object.Rotation * Rotation.About(Vector3.Up, angle));
        leaf.Add(new BoxShape { Size = closed.Size, Center = closed.Center });
        return leaf;
    }

    protected override void Destroyed() { if (map != null) Walking.Remove(map); }
}
