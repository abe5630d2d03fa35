namespace Zumel.World;

/// <summary>Where everybody on the estate can walk, found from its solid parts as the scene comes alive.</summary>
[Order(FrameOrder.WalkingMap)]
internal sealed class WalkGround : Component
{
    // Metres.
    private const float Lowest = -1;
    private const float Highest = 8.9f;         // the fence's invisible walls end above it: their tops are no ground

    public Bounds area;

    private WalkMap? map;

    public static WalkGround OfYard(Plan plan)
    {
        var fence = Area.From(plan.Yard.FenceRect);
        return new() { area = new(fence.Middle with { Y = (Lowest + Highest) / 2 }, fence.Size with { Y = Highest - Lowest }) };
    }

    protected override void FirstFrame()
    {
        var leaves = Scenes.FindAll<VillageDoor>().Select(OpenLeaf);
        var chairs = Scenes.FindAll<DadActivityStation>(inactiveToo: true).Select(HisChair);
        var standIns = leaves.Concat(chairs).ToList();
        map = WalkMap.Bake(area);
        Walking.Add(map);
        foreach (var standIn in standIns) standIn?.Destroy();
    }

    /// <summary>A stand-in for the open leaf while the map is made, so that ways lead round it. A gate that nobody may pass counts as shut.</summary>
    private SceneObject? OpenLeaf(VillageDoor door)
    {
        var isHatch = door.localHingeAxis != Vector3.Up;
        if (isHatch || door.leafCollider is not BoxShape closed) return null;
        var angle = door.allowNpcPassage ? door.openAngle : 0;
        return StandIn(closed, Rotation.About(Vector3.Up, angle));
    }

    /// <summary>The same for his chairs at desk and table: they stand so whenever he does not sit on them.</summary>
    private SceneObject? HisChair(DadActivityStation station) =>
        station.seatFurniture?.Get<BoxShape>() is { } chair ? StandIn(chair, Quaternion.Identity) : null;

    private SceneObject StandIn(BoxShape original, Quaternion turn)
    {
        var standIn = new SceneObject("Stand-in", Object);
        standIn.Place(original.Object.Position, original.Object.Rotation * turn);
        standIn.Add(new BoxShape { Size = original.Size, Center = original.Center });
        return standIn;
    }

    protected override void Destroyed() { if (map != null) Walking.Remove(map); }
}
