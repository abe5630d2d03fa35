namespace Zumel.World;

/// <summary>Things that belong to one spot, though they can be used, taken or broken there.</summary>
internal static class Fixtures
{
    private static readonly Vector3 hook = new(0.2f, 2.35f, 0.1f);     // of a coat rack, from the middle of its foot
    private static readonly Vector3 chairSeat = new(0.8f, 0.9f, 0.75f);
    private const float RoomForHisBack = 0.22f;                         // m that the chair stands behind the place where he sits
    private const float HeldScale = 1.2f;                               // what the father holds is modelled in human size
    private const float TrunkHeight = 1, PerchHeight = 0.8f;            // below the cage, and in it

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Fixtures");
        Coat(scene, "WallCoatRackHouse", "House Hanging coat");
        Coat(scene, "WallCoatRackBath", "Bath Hanging clothes");
        LayTheTable(all, plan);
        foreach (var jar in plan.Jars) Put(all, "Preserve jar", "preserve_jar", jar);

        var ladder = plan.Piece("AtticLadder").Area;
        Put(all, "Attic hatch", "attic_hatch", new Vector3(ladder.Middle.X, plan.Room("attic").FloorY - 0.05f, ladder.Near), Quaternion.Identity);
        Solids.Slab(all, "Shut hatch", [ladder], [], plan.Room("hall").CeilingY, plan.Room("attic").FloorY);     // or he would scramble up the broken ladder

        var stand = plan.Piece("Parrot cage stand");
        var trunk = stand.Area.Middle with { Y = plan.Room("attic").FloorY + TrunkHeight };
        var facing = Rotation.Euler(0, stand.Yaw, 0);
        Put(all, "Parrot cage", "parrot_cage", trunk, facing);
        if (Put(all, "Parrot", "parrot", trunk + Vector3.Up * PerchHeight, facing) is { } parrot)
            parrot.GetOrAdd<Motion>().Graph = new(new MotionState { Name = "Perched", Clip = Resources.Load<MotionClip>("motion/parrot/Perched") });
    }

    /// <summary>What the father needs for his borscht.</summary>
    private static void LayTheTable(SceneObject all, Plan plan)
    {
        Put(all, "BorschtPot", "borscht_pot", plan.Marker("Borscht", "BorschtPot"));
        if (Put(all, "Serving bowl", "meal_bowl", plan.Marker("Borscht", "emptyServingPlate")) is { } bowl)
        {
            bowl.LocalScale = new(HeldScale);
            bowl.Find("Soup")!.IsEnabled = false;
        }
        var seat = plan.Marker("Borscht", "pose");
        if (Put(all, "SovietChair (kitchen)", "chair", seat.Position - seat.Rotation * Vector3.Forward * RoomForHisBack, seat.Rotation) is { } chair)
            StandInTheWay(chair, new(Vector3.Up * (chairSeat.Y / 2), chairSeat));
    }

    /// <summary>What he does not wear hangs on the rack.</summary>
    private static void Coat(Scene scene, string rack, string name)
    {
        if (scene.Find(rack) is not { } found || Put(found, name, "hanging_coat", found.PointToWorld(hook), found.Rotation) is not { } coat) return;
        StandInTheWay(coat, coat.Below<MeshVisual>(inactiveToo: true)!.Mesh!.Bounds);
    }

    /// <summary>In the boy's way, but on no map: the father moves it himself.</summary>
    private static void StandInTheWay(SceneObject thing, Bounds box)
    {
        thing.Add(new Body { IsKinematic = true });
        thing.Add(new BoxShape { Size = box.Size, Center = box.Center });
    }

    private static SceneObject? Put(SceneObject parent, string name, string model, Spot spot) => Put(parent, name, model, spot.Position, spot.Rotation);

    private static SceneObject? Put(SceneObject parent, string name, string model, Vector3 place, Quaternion rotation)
    {
        var thing = Models.Place(parent, model, place, rotation);
        thing?.Name = name;
        return thing;
    }
}
