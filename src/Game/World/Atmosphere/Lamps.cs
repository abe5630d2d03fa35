namespace Zumel.World;

/// <summary>Lamps lead through the yard: from each one the next is in sight. Every room has its own.</summary>
internal static class Lamps
{
    private const float Bulb = 0.5f;            // m below the hook
    private const float PostAside = 0.55f;      // m beside the hook
    private const float PoleAside = 1;          // m, of a street lamp
    private const float PostRadius = 0.14f;     // m
    private const float InTheTree = 2.2f;       // m from a tree's foot to the light of its garland

    public const string LampPost = "lamp post";
    public const string StreetLamp = "street lamp";

    private const float HaloRadius = 0.95f;     // m

    private static readonly Mesh ball = Mesh.Sphere(HaloRadius);
    private static readonly Color amber = Color.Hex("ffa040");    // on snow, which is bluish itself
    private static readonly Color indoors = Color.Hex("ffd8a8");    // where the wooden walls add their own warmth
    private static readonly Material air = Air();

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Lamps");
        foreach (var lamp in plan.Lamps) Frost(Hang(all, lamp).Object);
        var hillTree = Array.Find(plan.Scenery, thing => thing.Name == "square tree")!;
        foreach (var foot in new[] { plan.Place("festiveTree").Position, plan.Marker("santa", "TreeRoundDance").Position, hillTree.Position })
            Shine(all, "Garland light", foot + Vector3.Up * InTheTree, 9, 11);
        foreach (var room in plan.Rooms)
            if (scene.Find(Models.NameOf(room)) is { } baked) LightRoom(all, room, baked);
    }

    private static Material Air()
    {
        var air = new Material("halo") { Name = "Halo", Blend = Blend.Additive, Color = amber.Fade(0.85f) };
        air.Values.Set("_Radius", HaloRadius);
        return air;
    }

    /// <summary>The frosty air round a lamp glows.</summary>
    public static void Frost(SceneObject lamp) => lamp.Add(new MeshVisual { Mesh = ball, Materials = [air], CastsShadow = false });

    /// <summary>A room with baked light marks its lamps, so that people are lit as their surroundings are.</summary>
    private static void LightRoom(SceneObject all, Room room, SceneObject baked)
    {
        var lights = new SceneObject("Lamps of " + room.Id, all);
        lights.Add(new RoomLight { Area = room.Bounds });
        for (var i = 1; baked.Find("Lamp" + i) is { } mark; i++)
            new SceneObject("Lamp", lights) { Position = mark.Position }.Add(
                new Light { Kind = LightKind.Point, Color = indoors, Intensity = 11, Range = 12, Room = room.Bounds });
    }

    /// <summary>Where the post or pole of a lamp stands that has one.</summary>
    public static Vector3 FootOf(Lamp planned)
    {
        var aside = planned.Mount == StreetLamp ? PoleAside : PostAside;
        return (planned.Position - planned.Rotation * Vector3.Right * aside).Flat;
    }

    private static Light Hang(SceneObject all, Lamp planned)
    {
        var lamp = planned.Mark(all, planned.Name);
        var isTall = planned.Mount == StreetLamp;
        if (!isTall) Models.Place(lamp, "lantern", planned.Position, planned.Rotation);
        if (planned.Mount != "") Models.Place(lamp, Models.FileName(planned.Mount), planned.Position, planned.Rotation);
        if (planned.Mount == LampPost)
        {
            var post = new SceneObject("Post", lamp) { Position = FootOf(planned) };
            Solids.Round(post, PostRadius, planned.Position.Y);
        }
        var light = Shine(lamp, "Light", planned.Position - Vector3.Up * Bulb, isTall ? 36 : 15, isTall ? 16 : 11);
        if (planned.Pale)
        {
            light.Color = indoors;
            light.Intensity = 9;        // the cool light of the snow outside keeps its share
        }
        return light;
    }

    private static Light Shine(SceneObject parent, string name, Vector3 place, float intensity, float range) =>
        new SceneObject(name, parent) { Position = place }.Add(
            new Light { Kind = LightKind.Point, Color = amber, Intensity = intensity, Range = range, Flicker = 0.04f });
}
