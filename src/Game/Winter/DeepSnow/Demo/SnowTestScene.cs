namespace Zumel.World;

/// <summary>For whoever tunes deep snow: a fenced field with the boy, a rolling ball and a kennel whose roof snows over.</summary>
internal static class SnowTestScene
{
    public const string Name = "SnowTest";

    private const int Panels = 7;               // along a side of the fence
    private const float Side = 3 * Panels;      // m
    private const float WallHeight = 4;         // m, unseen
    private const float BoyScale = 0.65f;       // the camera looks over his head
    private const float BallRadius = 0.45f;     // m
    private const float ShovelRange = 12;       // m: the camera is far behind him

    [AtStart]
    private static void Define() => Scenes.Define(Name, Build);

    private static IEnumerable<float> Build(Scene scene)
    {
        scene.Create("Texts").Add<LangLoader>();
        var snow = new Material("snow") { Name = "Deep snow" };
        var field = scene.Create("Field");
        field.Add(new MeshVisual { Materials = [snow], CastsShadow = false });
        field.Add<TerrainShape>();
        field.Add(new SnowSurface { resolution = 144, size = new(Side), initialSnow = 0.45f, edgeSoftness = 0.08f, noiseAmount = 0.2f });
        field.Add(new SnowfallController { accumulationPerSecond = 0.012f });
        BuildSurroundings(scene.Create("Surroundings"));
        yield return 0.5f;

        BuildKennel(scene.Create("Kennel"), snow);
        BuildBall(scene.Create("Ball"));
        var boy = BuildBoy(scene.Create("Boy"));
        var camera = scene.Create("Camera");
        var follow = camera.Add(new SmoothFollowCamera { target = boy });
        camera.Place(boy.PointToWorld(follow.offset), Rotation.Look(-follow.offset));
        camera.Add<Camera>();
        camera.Add(new SnowShovel { range = ShovelRange, snowMask = Physics.Usual });
        scene.Create("Help").Add<SnowDemoHud>();
        yield return 1;
    }

    private static void BuildSurroundings(SceneObject all)
    {
        var plain = new SceneObject("Plain", all) { Position = new(0, -0.05f, 0) };
        plain.Add(new MeshVisual { Mesh = Mesh.Disc(300), Materials = [new("ground") { Name = "snow" }], CastsShadow = false });
        for (var side = 0; side < 4; side++)
        {
            var turn = Rotation.Euler(0, 90 * side, 0);
            var from = turn * new Vector3(-Side / 2, 0, -Side / 2);
            var along = turn * Vector3.Right * Side;
            var top = Vector3.Up * WallHeight;
            Solids.Beam(all, "Wall", from + top, from + along + top, 0.4f, WallHeight + 1);
            for (var i = 0; i < Panels; i++)
            {
                var place = from + along * ((i + 0.5f) / Panels);
                Models.Place(all, "fence_pickets", place, turn)?.LocalScale = new(1, 0.6f, 1);
                if (i % 2 == 0) Models.Place(all, i % 4 == 0 ? "fir_wide" : "fir_young", place * 1.9f, Rotation.Euler(0, 50 * i, 0));
            }
        }
    }

    /// <summary>Without the snow that is part of its model.</summary>
    private static void BuildKennel(SceneObject kennel, Material snow)
    {
        var model = Resources.Load<SceneObject>("models/kennel")!.Below<MeshVisual>(inactiveToo: true)!;
        var bare = model.Mesh!.Copy();
        foreach (var (part, material) in model.Materials.Index())
            if (material.Name is "Snow" or "Ground") bare.Faces[part] = [];

        kennel.Place(new(-3.5f, 0.25f, 2), Rotation.Euler(0, 130, 0));
        kennel.Add(new MeshVisual { Mesh = bare, Materials = model.Materials });
        kennel.Add(new BoxShape { Size = new(2.4f, 3, 2.4f), Center = new(0, 1, -1.15f) });
        kennel.Add(new SnowAccumulationReceiver { snowMaterial = snow, maxDepth = 0.07f, visibleDepth = 0.04f });
    }

    private static void BuildBall(SceneObject ball)
    {
        ball.Position = new(4, 1.2f, -1);
        ball.Layer = Physics.PassedLayer;
        var paint = new Material { Name = "Ball", Color = Color.Hex("c8442f"), Smoothness = 1 };
        ball.Add(new MeshVisual { Mesh = Mesh.Sphere(BallRadius), Materials = [paint] });
        ball.Add(new SphereShape { Radius = BallRadius });
        ball.Add(new Body { IsSmooth = true });
        ball.Add(new RollingBall { middle = new(4, 0, 2), radius = 3 });
        ball.Add(new SnowObjectTrail { snowMask = Physics.Usual, compression = 0.06f });
    }

    private static SceneObject BuildBoy(SceneObject boy)
    {
        boy.Position = new(0, 0.6f, -3.5f);
        boy.Layer = Physics.PassedLayer;        // the rays of his feet and his shovel go through him
        var figure = Models.Place(boy, "boy", boy.Position, boy.Rotation)!;
        figure.LocalScale = new(BoyScale);
        var motion = figure.GetOrAdd<Motion>();
        motion.Graph = new(new MotionState { Name = "Move", BlendBy = DemoWalker.Pace, Blend = [(0, Clip("Idle")), (4, Clip("Run"))] });

        boy.Add(new CapsuleShape { Radius = 0.3f, Height = 1.6f, Center = new(0, 0.8f, 0) });
        boy.Add(new Body { IsKinematic = true });
        boy.Add(new DemoWalker { figure = motion });
        boy.Add<DemoPlayerController>();
        boy.Add(new SnowInteractor { snowMask = Physics.Usual, footprintDepth = 0.2f, footprintRadius = 0.28f });
        return boy;

        static MotionClip Clip(string name) => Resources.Load<MotionClip>("motion/boy/" + name)!;
    }
}
