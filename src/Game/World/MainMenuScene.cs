namespace Zumel.World;

/// <summary>The first thing a player sees: an evening before the house, where the father dances in the snow.</summary>
internal static class MainMenuScene
{
    public const string Name = "MainMenu";

    private static readonly Color lamp = Color.Hex("ffb45e");

    [AtStart]
    private static void Define() => Scenes.Define(Name, Build);

    private static IEnumerable<float> Build(Scene scene)
    {
        scene.Create("Texts").Add<LangLoader>();
        var yard = scene.Create("Yard");
        BuildYard(yard);
        yield return 0.5f;
        BuildCamera(scene, BuildDancer(scene));
        yield return 0.8f;
        var menu = scene.Create("Menu");
        menu.Layer = GameplayHudTheme.Layer;
        MainMenuPages.Build(menu);
        yield return 1;
    }

    private static void BuildYard(SceneObject yard)
    {
        var snow = new SceneObject("Snow", yard);
        snow.Add(new MeshVisual { Mesh = Field(), Materials = [new("ground") { Name = "snow" }] });
        Put("cottage", 0, 0);
        Put("fir_tall", -13.6f, -1);
        Put("fir_wide", -12.4f, 3.6f, 70, 0.62f);
        Put("fir_young", -10.9f, 6.2f, 20, 0.8f);
        Put("fir_tall", 4.6f, -3.5f, 140);
        Put("fir_wide", 7.4f, 1.5f, 30, 0.9f);
        Put("fir_tall", -19, -6, 200, 1.15f);
        for (var i = 0; i < 5; i++) Put("fence_pickets", -13.5f - 3 * i, 1.5f);

        foreach (var x in (ReadOnlySpan<float>)[-2.2f, -5.35f])
            new SceneObject("Window", yard) { Position = new(x, 3.9f, 0.25f) }.Add(new WindowLight { Size = new(1.5f, 1.9f) });
        Lamp("Porch lamp", new(-8, 4.3f, 4), 7, 10);
        Lamp("Yard lamp", new(-3.2f, 3.4f, 11.5f), 5, 11);

        void Put(string model, float x, float z, float turn = 0, float size = 1)
        {
            if (Models.Place(yard, model, new(x, 0, z), Rotation.Euler(0, turn, 0)) is { } placed) placed.LocalScale = new(size);
        }

        void Lamp(string name, Vector3 place, float intensity, float range) =>
            new SceneObject(name, yard) { Position = place }.Add(new Light { Kind = LightKind.Point, Color = lamp, Intensity = intensity, Range = range });
    }

    /// <summary>Gently uneven ground that falls away towards the forest.</summary>
    private static Mesh Field()
    {
        const int cells = 60;
        const float side = 90;
        var mesh = new Mesh { Points = new Vector3[(cells + 1) * (cells + 1)] };
        var faces = new int[cells * cells * 6];
        for (int z = 0, at = 0; z <= cells; z++)
            for (var x = 0; x <= cells; x++)
            {
                var point = new Vector3((x / (float)cells - 0.5f) * side, 0, (z / (float)cells - 0.5f) * side);
                mesh.Points[z * (cells + 1) + x] = point with { Y = 0.25f * (Maths.Noise(point.X / 7, point.Z / 7) - 0.5f) };
                if (x == cells || z == cells) continue;
                var corner = z * (cells + 1) + x;
                foreach (var next in (ReadOnlySpan<int>)[0, cells + 1, cells + 2, 0, cells + 2, 1]) faces[at++] = corner + next;
            }
        mesh.Faces = [faces];
        mesh.ComputeNormals();
        mesh.ComputeBounds();
        return mesh;
    }

    private static SceneObject BuildDancer(Scene scene)
    {
        var dancer = Resources.Load<SceneObject>("models/father_winter")!.Clone();
        dancer.Name = "Dancer";
        dancer.Place(new(-5.5f, 0, 8), Rotation.Euler(0, 12, 0));
        var motion = dancer.GetOrAdd<Motion>();
        motion.Graph = new(new MotionState { Name = "dance", Clip = Resources.Load<MotionClip>("motion/father/BathDance") });
        scene.Add(dancer);
        return dancer;
    }

    private static void BuildCamera(Scene scene, SceneObject dancer)
    {
        var camera = scene.Create("Camera");
        camera.Place(new(0, 2.1f, 15), Rotation.Euler(2, 180, 0));
        camera.Add(new Camera { FieldOfView = 38 });
        camera.Add(new MenuCameraFraming { dancer = dancer });
        camera.Add<Ear>();
        camera.Add(new Speaker
        {
            Clip = Resources.Load<SoundClip>("sounds/music/menu"), Loops = true, PlaysAtStart = true, Space = 0, Volume = 0.4f,
        });
    }
}
