namespace Zumel.World;

/// <summary>The father, his three outfits, and the places of his day.</summary>
internal static class FatherObjects
{
    private const float BodyHeight = 3.05f, BodyRadius = 0.55f;      // as round as his belly: what seems to hit him does

    public static DadLeisureAI Build(Scene scene, Plan plan)
    {
        var rig = new SceneObject("DadLeisureSceneRig");
        var body = plan.Marker("father", "spawn").Mark(rig, "Zumel");
        body.Add(new CapsuleShape { Radius = BodyRadius, Height = BodyHeight, Center = Vector3.Up * (BodyHeight / 2) });
        body.Add(new Body { IsKinematic = true });
        body.Add<Walker>();
        body.Add<DadMoodState>();
        body.Add<DadMoodDirector>();

        var graph = Motions();
        var dad = body.Add(new DadLeisureAI
        {
            settings = Settings(),
            activityController = graph,
            winterAnimator = InstantiateOutfit(body, "father_winter", "Zumel_Winter_Leisure", graph),
            summerAnimator = InstantiateOutfit(body, "father_house", "Zumel_House_Leisure", graph),
            bathAnimator = InstantiateOutfit(body, "father_bath", "Zumel_Bath_Leisure", graph),
            slapDistance = 1.45f, slapFaceDistance = 1.2f,      // any nearer, and the boy sees nothing but his nose
            thrownBootTemplate = Resources.Load<SceneObject>("models/thrown_boot"),
            houseThreshold = plan.Marker("father", "houseThreshold").Mark(rig, "House threshold"),
            bathCoatRack = scene.Find("WallCoatRackBath"),      // he has no place in the bath yet to find it by
        });
        FatherVoices.Load(dad);
        FrostBreath.Give(dad.winterAnimator!.Object, 3.2f);
        Television(dad, rig, plan, scene);
        Laptop(dad, rig, plan);
        InitializeToilet(dad, rig, plan, scene);
        Music(dad, rig);
        dad.stations = [.. rig.AllBelow<DadActivityStation>(inactiveToo: true)];
        scene.Add(rig);
        return dad;
    }

    /// <summary>Only what he knows how to do by now.</summary>
    private static DadLeisureSettings Settings()
    {
        var settings = new DadLeisureSettings();
        foreach (var options in settings.activities!)
            options.enabled = options.activity is DadActivityKind.Television or DadActivityKind.LaptopTanks or DadActivityKind.Toilet;
        return settings;
    }

    /// <summary>Every clip is a state of its own name; standing, walking and running follow his speed.</summary>
    private static MotionGraph Motions()
    {
        var clips = Resources.LoadAll<MotionClip>("motion/father");
        MotionClip Clip(string name) => clips.Find(c => c.Name == name) ?? throw new InvalidDataException($"The father has no clip '{name}'.");
        List<MotionState> states =
        [
            new() { Name = "Locomotion", Blend = [(0, Clip("Idle")), (DadGait.ShortestStride, Clip("Stroll")), (1, Clip("Walk"))], BlendBy = "Speed", SpeedBy = "WalkTempo" },
            new() { Name = "Run", Blend = [(2, Clip("Trot")), (4.8f, Clip("Run"))], BlendBy = "RunStride", SpeedBy = "RunTempo" },
        ];
        foreach (var clip in clips) if (clip.Name != "Run") states.Add(new() { Name = clip.Name, Clip = clip, SpeedBy = clip.Name == "ChangeClothes" ? "WardrobeSpeed" : null });
        return new([.. states]);
    }

    private static Motion InstantiateOutfit(SceneObject body, string file, string modelName, MotionGraph graph)
    {
        var figure = Resources.Load<SceneObject>("models/" + file)!.Clone(body);
        figure.Name = modelName;
        var motion = figure.GetOrAdd<Motion>();
        motion.Graph = graph;
        figure.Add<PlantedFeet>();
        return motion;
    }

    private static DadActivityStation Station(SceneObject rig, Plan plan, DadActivityKind kind)
    {
        var place = new SceneObject(kind.ToString(), rig);
        return place.Add(new DadActivityStation
        {
            activity = kind,
            approach = plan.Marker(kind.ToString(), "approach").Mark(place, "Approach"),
            pose = plan.Marker(kind.ToString(), "pose").Mark(place, "Pose"),
        });
    }

    private static void Television(DadLeisureAI dad, SceneObject rig, Plan plan, Scene scene)
    {
        var station = Station(rig, plan, DadActivityKind.Television);
        dad.televisionScreen = plan.Marker("Television", "televisionScreen").Mark(station.Object, "Television screen");
        dad.televisionBody = scene.Find("TelevisionCabinet");
        if (dad.televisionBody?.Find("Screen")?.Get<MeshVisual>() is not { } glass) return;
        dad.televisionPicture = Film(glass, "Football_Frames");
        dad.footballScenes = [.. Resources.LoadAll<Texture>("pictures/FootballTV")];
        dad.televisionPicture.Object.IsEnabled = false;
    }

    /// <summary>A shining picture over the dark glass.</summary>
    private static ScreenFrameAtlas Film(MeshVisual glass, string name)
    {
        var mesh = glass.Mesh!.Copy();
        Array.Fill(mesh.Colors, Color.White);
        var picture = new SceneObject("Picture", glass.Object);
        var visual = picture.Add(new MeshVisual { Mesh = mesh, Materials = [new("unlit") { Name = name, Nearer = 0.005f }], CastsShadow = false });
        return picture.Add(new ScreenFrameAtlas { screen = visual, frames = Resources.Load<Texture>("pictures/" + name) });
    }

    private static void Laptop(DadLeisureAI dad, SceneObject rig, Plan plan)
    {
        var station = Station(rig, plan, DadActivityKind.LaptopTanks);
        (station.seatFurniture, station.chairSlideTravel) = (Chair(station), station.laptopSeatTravel);
        station.laptopChairApproachClearance = 0.25f;           // room for his calves while he stands before it
        var computer = Resources.Load<SceneObject>("models/laptop")!.Clone(station.Object);
        var place = plan.Marker("LaptopTanks", "laptop");
        computer.Place(place.Position, place.Rotation);
        var screen = computer.Find("Screen")!;
        var mount = new SceneObject("Mount", computer);
        mount.Place(screen.Position, place.Rotation * Rotation.Euler(0, 180, 0));      // its lid opens away from him
        var hinge = new SceneObject("Hinge", mount);
        foreach (var part in new[] { computer.Find("Lid")!, screen }) part.SetParent(hinge);
        dad.laptop = computer.Add(new DadLaptop { lid = hinge, display = Film(screen.Get<MeshVisual>()!, "Tanks") });
        computer.Add(new Pranks.ComputerPrank { laptop = dad.laptop, houseArea = HouseArea(rig, plan) });
    }

    private static SceneObject Chair(DadActivityStation station)
    {
        const float broadBack = 0.2f;                           // metres: he leans against its back, not through it
        var chair = Resources.Load<SceneObject>("models/chair")!.Clone(station.Object);
        chair.Name = "SovietChair";
        var seat = station.pose!;
        chair.Place(seat.Position + seat.Forward * (station.laptopSeatedChairClearance - broadBack), seat.Rotation);
        chair.Add(new Body { IsKinematic = true });             // in the boy's way, but on no map: he pulls it out himself
        chair.Add(new BoxShape { Size = new(0.8f, 0.9f, 0.75f), Center = new(0, 0.45f, 0) });
        return chair;
    }

    private static BoxShape HouseArea(SceneObject rig, Plan plan)
    {
        var volume = plan.Volumes["houseArea"].Bounds;
        var house = new SceneObject("House area", rig) { Position = volume.Center, Layer = Physics.PassedLayer };
        return house.Add(new BoxShape { Size = volume.Size, IsTrigger = true });
    }

    private static void InitializeToilet(DadLeisureAI dad, SceneObject rig, Plan plan, Scene scene)
    {
        var place = new SceneObject("Туалет: активность Вуни", rig);
        dad.toiletStation = place.Add(new DadActivityStation
        {
            activity = DadActivityKind.Toilet,
            approach = plan.Marker("Toilet", "outside").Mark(place, "Toilet safe door approach"),
            pose = plan.Marker("Toilet", "root").Mark(place, "Toilet seat"),
        });
        dad.toiletEntry = plan.Marker("Toilet", "entry").Mark(place, "Toilet doorway");
        dad.toiletDoor = scene.Find("Toilet_Door")?.Get<VillageDoor>();
        dad.toiletBody = scene.Find("outhouse");
        dad.toiletShake = 0.03f;                                // a cabin of this size must be seen to shake from afar
        dad.toiletStation.available = dad.toiletDoor != null;
    }

    /// <summary>The quiet tune of a winter evening, and what becomes of it when he runs.</summary>
    private static void Music(DadLeisureAI dad, SceneObject rig)
    {
        SoundClip? Tune(string name) => Resources.Load<SoundClip>("sounds/music/" + name);
        var music = new SceneObject("Music", rig);
        music.Add(new Speaker { Clip = Tune("estate"), Loops = true, PlaysAtStart = true, Space = 0, Volume = 0.24f, Priority = 16 });
        music.Add(new DadChaseMusic
        {
            dad = dad, chaseClip = Tune("chase"),
            expulsionTheme = Tune("expulsion"), holidayTheme = Tune("holiday"), gateTheme = Tune("gate"), carTheme = Tune("car"),
        });
    }
}
