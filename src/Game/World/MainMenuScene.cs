namespace Zumel.World;

/// <summary>The first thing a player sees: an evening before the house, where the father dances under coloured lamps.</summary>
internal static class MainMenuScene
{
    public const string Name = "MainMenu";

    private const float StageHeight = 0.36f;    // the stage stands at the origin and looks along z, as all here do
    private const float DanceTempo = 120;
    private const float MusicTempo = 100;       // beats a minute
    private static readonly Color lamp = Color.Hex("ffb45e");
    private static readonly Vector3 cottage = new(13.5f, 0, -15);

    // Dark firs behind the dancer, so that his coat stands out.
    private static readonly (string Model, float X, float Z, float Turn, float Size)[] scenery =
    [
        ("fir_wide", -1.9f, -11, 70, 0.8f), ("fir_tall", -5.6f, -17, 0, 0.85f), ("fir_young", -8.8f, -9.5f, 20, 0.9f),
        ("fir_tall", -13.5f, -15, 200, 1), ("fir_wide", -12, -7, 130, 0.8f), ("fir_tall", 1, -24, 40, 0.9f),
        ("fir_tall", 17.5f, -12, 140, 1), ("fir_wide", 13, -5, 30, 0.8f), ("fir_tall", 22, -18, 90, 1.1f),
        ("snowman", -5.05f, -4.5f, 24, 0.8f), ("sled", 3.2f, -3.4f, 60, 1),
    ];

    private static readonly string[] otherModels = ["father_winter", "cottage", "menu_stage", "dog", "fence_pickets", "snowball"];

    [AtStart]
    private static void Define() => Scenes.Define(Name, Build);

    /// <summary>Lets the other cores read models and clips while the window opens.</summary>
    public static void ReadAhead()
    {
        foreach (var model in otherModels.Concat(scenery.Select(thing => thing.Model)).Distinct()) Resources.ReadAhead("models/" + model);
        foreach (var clips in (ReadOnlySpan<string>)["father/dancing", "father/angry", "dog/resting"]) Resources.ReadAhead("motion/" + clips);
    }

    private static IEnumerable<float> Build(Scene scene)
    {
        scene.Create("Texts").Add<LangLoader>();
        var yard = scene.Create("Yard");
        BuildYard(yard);
        yield return 0.5f;
        var dancer = BuildStage(scene.Create("Stage"));
        var camera = BuildCamera(scene, dancer);
        yield return 0.8f;
        var menu = scene.Create("Menu");
        menu.Layer = GameplayHudTheme.Layer;
        WardrobePage.Build(MainMenuPages.Build(menu), CostumeObjects.Dress(dancer), music: camera.Need<Speaker>());
        yield return 1;
    }

    private static void BuildYard(SceneObject yard)
    {
        new SceneObject("Snow", yard).Add(new MeshVisual { Mesh = Field(), Materials = [new("ground") { Name = "snow" }] });
        foreach (var (model, x, z, turn, size) in scenery) Put(yard, model, new(x, 0, z), turn).LocalScale = new(size);
        for (var i = 0; i < 7; i++) Put(yard, "fence_pickets", new(1.5f - 3 * i, 0, -13));

        Put(yard, "cottage", cottage);
        foreach (var x in (ReadOnlySpan<float>)[-2.2f, -5.35f])
            new SceneObject("Window", yard) { Position = cottage + new Vector3(x, 3, 0.25f) }.Add(new WindowLight { Size = new(1.5f, 1.9f) });
        Lamp(yard, "Porch lamp", cottage + new Vector3(-8, 4.3f, 4), 7, 10);
        Chimneys.Smoke(yard, cottage + new Vector3(-7, 10.9f, -5.5f), 4);
    }

    private static SceneObject BuildStage(SceneObject stage)
    {
        Put(stage, "menu_stage", default);
        Lamp(stage, "Footlight", new(1.2f, 3.2f, 3.2f), 9, 10);
        Figure(stage, "dog", new(2.1f, 0, 1.5f), -62, new MotionState { Name = "Sit", Clip = Clip("dog/resting/Sit") });

        var dancer = Figure(stage, "father_winter", new(0, StageHeight, 0), 12,
            new() { Name = MenuDancer.Dance, Clip = Clip("father/dancing/BathDance"), Speed = MusicTempo / DanceTempo },
            new() { Name = MenuDancer.Tantrum, Clip = Clip("father/angry/AngryStomp") });
        dancer.Name = "Dancer";

        var snowball = Put(stage, "snowball", default);
        snowball.IsEnabled = false;
        snowball.LocalScale = new(1.6f);        // the camera is far
        var burst = SnowObjects.Burst();
        burst.Need<Particles>().Size = (0.06f, 0.2f);
        dancer.Add(new MenuDancer { snowball = snowball, burst = burst, splat = Resources.Load<SoundClip>("sounds/snowball/splat_1") });
        return dancer;

        // From its file: the folder's others would hold up the start.
        static MotionClip? Clip(string name) => Resources.Load<MotionClip>("motion/" + name);
    }

    private static SceneObject BuildCamera(Scene scene, SceneObject dancer)
    {
        var camera = scene.Create("Camera");
        camera.Place(new(0, 1.76f, 9.2f), Rotation.Euler(-1.5f, 180, 0));
        camera.Add(new Camera { FieldOfView = 38 });
        camera.Add(new MenuCameraFraming { dancer = dancer });
        camera.Add<Ear>();
        camera.Add(new Speaker
        {
            Clip = Resources.Load<SoundClip>("sounds/music/menu"),
            Loops = true,
            PlaysAtStart = true,
            Space = 0,
            Volume = 0.4f,
        });
        return camera;
    }

    private static SceneObject Put(SceneObject parent, string model, Vector3 place, float turn = 0) =>
        Models.Place(parent, model, place, Rotation.Euler(0, turn, 0))!;

    private static SceneObject Figure(SceneObject parent, string model, Vector3 place, float turn, params MotionState[] states)
    {
        var figure = Put(parent, model, place, turn);
        figure.GetOrAdd<Motion>().Graph = new(states);
        return figure;
    }

    private static void Lamp(SceneObject parent, string name, Vector3 place, float intensity, float range) =>
        new SceneObject(name, parent) { Position = place }
            .Add(new Light { Kind = LightKind.Point, Color = lamp, Intensity = intensity, Range = range });

    /// <summary>Gently uneven ground, level where the stage stands.</summary>
    private static Mesh Field()
    {
        const int cells = 60;
        const float side = 90;
        const float levelWithin = 5;
        var mesh = new Mesh { Points = new Vector3[(cells + 1) * (cells + 1)] };
        var faces = new int[cells * cells * 6];
        for (int z = 0, at = 0; z <= cells; z++)
            for (var x = 0; x <= cells; x++)
            {
                var point = new Vector3((x / (float)cells - 0.5f) * side, 0, (z / (float)cells - 0.5f) * side);
                var dune = 0.4f * Maths.Noise(point.X / 4, point.Z / 4) * Maths.Smooth(point.Length() / levelWithin - 1);
                mesh.Points[z * (cells + 1) + x] = point with { Y = dune };
                if (x == cells || z == cells) continue;
                var corner = z * (cells + 1) + x;
                foreach (var next in (ReadOnlySpan<int>)[0, cells + 1, cells + 2, 0, cells + 2, 1]) faces[at++] = corner + next;
            }
        mesh.Faces = [faces];
        mesh.ComputeNormals();
        mesh.ComputeBounds();
        return mesh;
    }
}
