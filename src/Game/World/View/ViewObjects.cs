namespace Zumel.World;

/// <summary>What is left out of a far or hidden view, and the baked light of the ground.</summary>
internal static class ViewObjects
{
    // The windows are painted. Hall and green room are missing here, for one sees into them through the front door from afar.
    private static readonly string[] innerRooms = ["living", "kitchen", "boyRoom", "attic"];

    private static readonly HashSet<string> smallDetails = ["DryGrass", "MeadowGrass", "Sunflowers", "Sled", "IcePanRed", "SnowyBench", "Wheelbarrow"];
    private static readonly HashSet<string> buildings =
        ["bath", "woodshed", "garage", "gazebo", "outhouse", "Greenhouse", "NeighbourHouse1", "NeighbourHouse2", "NeighbourHouse3"];

    public static void Build(Estate estate)
    {
        var scene = estate.Scene;
        var yard = Root(scene, "Yard buildings");
        var house = Root(scene, "Дачный дом");
        ShadeDrifts(yard);
        ShadeDrifts(house);

        foreach (var door in AllIn<VillageDoor>(scene)) (door.leafBody?.Object ?? door.Object).Add<DynamicDoorVisibility>();
        estate.Boy.Below<Camera>(inactiveToo: true)!.Object.Add<DaruzCameraOcclusion>();
        house.Add(HouseProps(scene, estate.Plan));

        foreach (var child in AllIn<RoundDanceChild>(scene)) JoinCrowd(child.Object);
        var models = yard.AllBelow<MeshVisual>(inactiveToo: true);
        yard.Add(new FarViewDetailDistance { targets = [.. models.Where(model => smallDetails.Contains(model.Name))] });
        foreach (var building in models.Where(model => buildings.Contains(model.Name))) GiveLevels(building);
        GiveLevels(house.Child("house")!.Below<MeshVisual>(inactiveToo: true)!);
    }

    /// <summary>For a figure among many, which nobody looks at closely.</summary>
    public static void JoinCrowd(SceneObject figure)
    {
        figure.Add(new DetailGroup { Visuals = [.. figure.AllBelow<SkinnedVisual>(inactiveToo: true)], Levels = [0.2f, 0.1f, 0.05f, 0.004f] });
        figure.Add<CrowdLodQuality>();
    }

    private static SceneObject Root(Scene scene, string name) => scene.Roots.ToArray().First(root => root.Name == name);

    private static IEnumerable<T> AllIn<T>(Scene scene) where T : Component =>
        scene.Roots.ToArray().SelectMany(root => root.AllBelow<T>(inactiveToo: true));

    /// <summary>A drift is a part of its building's mesh, so here the material asks for the ground's light.</summary>
    private static void ShadeDrifts(SceneObject things)
    {
        var drift = new Material("drift") { Name = "Ground" };
        drift.Values.Set(GroundSnowBakedReceiver.UseGroundLighting, 1);
        Models.Swap(things, "Ground", drift);
    }

    private static HousePropVisibility HouseProps(Scene scene, Plan plan)
    {
        var furniture = Root(scene, "Furniture");
        var pieces = plan.Furniture.Where(piece => innerRooms.Contains(piece.Room));
        return new()
        {
            propRoots = [.. pieces.Select(piece => furniture.Child(piece.Name)).OfType<SceneObject>()],
            indoorVolume = plan.Volumes["indoorVolume"].Bounds,
            openings = [plan.Room("porch").Bounds],
        };
    }

    private static void GiveLevels(MeshVisual building)
    {
        building.Object.Add(new DetailGroup { Visuals = [building], Levels = [0.35f, 0.1f, 0] });
        building.Object.Add(new LodLightmapReference { source = building });
    }
}
