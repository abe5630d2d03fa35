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
        scene.Create("Texts").Add<LangController>();
        var yard = scene.Create("Yard");
        BuildYard(yard);
        yield return 0.5f;
        BuildDancer(scene);
        BuildCamera(scene);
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
        Put("cottage", 0, 0, 0);
    
        void Put(string model, float x, float z, float turn, float size = 1)
        {
            if (Models.Place(yard, model, new(x, 0, z), Rotation.Euler(0, turn, 0)) is { } placed) placed.LocalScale = new(size);
        }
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

    private static void BuildDancer(Scene scene)
    {
        if (Resources.Load<SceneObject>("models/father_winter") is not { } template) return;
        var dancer = template.Clone();
        dancer.Name = "Dancer";
        dancer.Place(new(-4, 0, 7), Rotation.Euler(0, 0, 0));
        var motion = dancer.GetOrAdd<Motion>();
        motion.Graph = new(new MotionState { Name = "dance", Clip = Resources.Load<MotionClip>("motion/father/BathDance") });
        scene.Add(dancer);
    }

    private static void BuildCamera(Scene scene)
    {
        var camera = scene.Create("Camera");
        var a = Environment.GetEnvironmentVariable("CAM")?.Split(',').Select(float.Parse).ToArray() ?? [0, 2, 16, 0, 180];
        camera.Place(new(a[0], a[1], a[2]), Rotation.Euler(a[3], a[4], 0));
        camera.Add(new Camera { FieldOfView = 38 });
        camera.Add<Ear>();
    }
}
