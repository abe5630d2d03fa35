/*
 * Registers a scene by name and builds it from code when it is asked for. Build lays the ground,
 * fences and walls first, then the boy, and then the stations in the order in which he meets them
 * along z. Station joins a trigger volume, its trigger component, two posts and a sign; the things
 * a trigger acts on are made beforehand and handed to it. World units are metres, and signs are
 * laid out in canvas units and scaled down.
 */
namespace Zumel.World;

/// <summary>For whoever builds scenes: a lane along z with a trigger under each sign, which ends in the menu.</summary>
internal static class TriggersScene
{
    public const string Name = "Triggers";

    private const float HalfWidth = 3;          // m of the lane
    private const float Length = 45;            // m
    private const float FenceLength = 3;        // m of one piece
    private const float SignHeight = 3.6f;      // m: the hook of a post
    private const float SignWidth = 400;        // canvas units
    private const float SignScale = 0.008f;     // m for each canvas unit
    private const float FieldSide = 400;        // m

    [AtStart]
    private static void Define() => Scenes.Define(Name, Build);

    private static IEnumerable<float> Build(Scene scene)
    {
        var lane = scene.Create("Lane");
        BuildLane(lane);
        yield return 0.5f;
        // The floor's top is at y = 0, so he starts a little above it.
        BoyObjects.Build(scene.Create("Gameplay"), Plan.Estate).Place(new(0, 0.1f, 0), Quaternion.Identity);
        LoadingScreenManager.Build(scene);

        var sled = Put(lane, "sled", new(-9, 0, 16), 90);
        // It waits switched off until the station at z = 6. Each time it comes on, MoveAlongX puts
        // it back at x = -9, and the station at 13 takes it away.
        sled.IsEnabled = false;
        sled.Add<MoveAlongX>();
        // The sign is a child of the sled, so it slides, appears and vanishes with it.
        Sign(sled, nameof(MoveAlongX), new(-9, 1.5f, 16));
        Station(lane, 6, new otcr { obj = [sled] });
        Station(lane, 13, new podbor { obj = [sled] });

        var music = lane.Add(new Speaker { Clip = Resources.Load<SoundClip>("sounds/music/menu"), Loops = true, PlaysAtStart = true });
        music.Space = 0;
        music.Volume = 0.3f;
        // This is the speaker that already plays the music, so the glide is heard on the running
        // tune.
        Station(lane, 19, new AudioPitchTrigger { audioSource = music });
        Station(lane, 25, Speech(scene, lane));

        var snowman = Put(lane, "snowman", new(0, 0, 37), 180);
        // The snowman stands in the middle of the lane at z = 37, and goes when the boy passes z =
        // 33, as the links page opens. This station fires only once.
        Station(lane, 33, new otcrPlayer { otcr = [LinksPage.Build(scene)], podbor = [snowman] });
        Station(lane, 41, new loadLvlTrig { levelIndex = IndexOf(MainMenuScene.Name) });
        yield return 1;
    }

    private static void BuildLane(SceneObject lane)
    {
        const float half = FieldSide / 2;
        // In this order the corners of both triangles give a cross product along +y, so the
        // computed normals point up.
        var field = new Mesh { Points = [new(-half, 0, -half), new(-half, 0, half), new(half, 0, half), new(half, 0, -half)] };
        field.Faces = [[0, 1, 2, 0, 2, 3]];
        field.ComputeNormals();
        field.ComputeBounds();
        new SceneObject("Snow", lane).Add(new MeshVisual { Mesh = field, Materials = [new("ground") { Name = "snow" }] });
        // One metre thick with its top at y = 0, level with the snow that is seen.
        Solids.Box(lane, "Floor", new(-half, -1, -half), new(half, 0, half));

        foreach (var side in (ReadOnlySpan<float>)[-HalfWidth, HalfWidth])
        {
            Solids.Box(lane, "Side", new(side - 0.1f, 0, -FenceLength), new(side + 0.1f, SignHeight, Length));
            // Pieces are placed by their middles: -1.5, 1.5 and so on to 43.5, sixteen a side,
            // which cover z from -3 to 45 just as the solid box does.
            for (var z = -FenceLength / 2; z < Length; z += FenceLength) Put(lane, "fence_pickets", new(side, 0, z), -90 * MathF.Sign(side));
            // The step of 9 makes z even and odd in turn: 4, 13, 22 and so on. Even ones get a
            // tall fir 12 m from the middle, odd ones a wide fir at 15 m. z has to stay a whole
            // number for this.
            for (var z = 4; z < Length + 10; z += 9) Put(lane, z % 2 == 0 ? "fir_tall" : "fir_wide", new(side * (4 + z % 2), 0, z), 40 * z);
        }
        Solids.Box(lane, "Start", new(-HalfWidth, 0, -FenceLength - 0.2f), new(HalfWidth, SignHeight, -FenceLength));
        foreach (var x in (ReadOnlySpan<float>)[-1, 1]) Put(lane, "fence_pickets", new(x * FenceLength / 2, 0, -FenceLength), 0);
    }

    private static subTrigger Speech(Scene scene, SceneObject lane)
    {
        var father = Put(lane, "father_winter", new(1.7f, 0, 29.5f), 200);
        var motion = father.GetOrAdd<Motion>();
        // subTrigger plays and fades to these states by name, so both must carry its constants.
        motion.Graph = new(
            new MotionState { Name = subTrigger.Idle, Clip = Resources.Load<MotionClip>("motion/father/Idle") },
            new MotionState { Name = subTrigger.Talk, Clip = Resources.Load<MotionClip>("motion/father/Talk") });

        var canvas = scene.Create("Subtitles");
        canvas.Layer = GameplayHudTheme.Layer;
        canvas.Add(new Canvas { Order = CanvasOrder.SmallScene, CatchesPointer = false });
        var subtitle = WinterMenuLayout.Rect("Subtitle", canvas).Pin(new(0.5f, 0), new(0, 120), new(760, 52));
        WinterMenuLayout.Slate(subtitle);
        WinterMenuLayout.Label("Text", subtitle, "Вот это сын! Весь в меня, только маленький.", 0, 0, 730, 52, 26, Color.White, Align.Center);
        // timeAnim stays false, so the line ends when the speaker falls silent, and can then be
        // set off again. The subtitle is built visible and hidden by the trigger's first frame.
        return new()
        {
            sub = subtitle.Object,
            russ_clip = Resources.Load<SoundClip>("sounds/father/thanksRemote_1"),
            aud = father.Add(new Speaker { Near = 6 }),
            anim = motion,
            animTalk = true,
        };
    }

    /// <summary>A volume across the lane, between two posts and under the name of its trigger.</summary>
    private static void Station(SceneObject lane, float z, Component trigger)
    {
        // The sign shows the class name of the trigger, so renaming a class changes the text in
        // the scene.
        var name = trigger.GetType().Name;
        var station = new SceneObject(name, lane) { Position = new(0, 0, z) };
        // The box is 6 m wide, as wide as the lane between its side walls, so nobody walks round
        // it. Its centre is at half its height, which sets it on the ground.
        station.Add(new BoxShape { Center = new(0, SignHeight / 2, 0), Size = new(2 * HalfWidth, SignHeight, 1), IsTrigger = true });
        station.Add(trigger);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            Put(lane, "lamp_post", new(side * SignWidth * SignScale / 2, SignHeight, z), 90 + 90 * side);
        Sign(station, name, new(0, SignHeight, z));
    }

    private static void Sign(SceneObject parent, string text, Vector3 place)
    {
        var sign = new SceneObject("Sign", parent) { Layer = GameplayHudTheme.Layer };
        // The place is in world coordinates although the sign has a parent, and the plain rotation
        // keeps it square to the lane even under the turned sled.
        sign.Place(place, Quaternion.Identity);
        sign.LocalScale = new(SignScale);
        var rect = sign.Add(new UiRect { Size = new(SignWidth, 72) });
        sign.Add(new Canvas { IsInWorld = true, CatchesPointer = false });
        WinterMenuLayout.Slate(WinterMenuLayout.Rect("Board", rect).Fill());
        WinterMenuLayout.Label("Name", rect, text, 0, 0, SignWidth - 20, 72, 40, WoodenButton.Cream, Align.Center).IsBold = true;
    }

    private static SceneObject Put(SceneObject lane, string model, Vector3 place, float turn) =>
        Models.Place(lane, model, place, Rotation.Euler(0, turn, 0))!;

    /// <summary>
    /// First throws when no scene has that name, so the scene must be defined before this one is
    /// built.
    /// </summary>
    private static int IndexOf(string scene) => Enumerable.Range(0, Scenes.Names.Count).First(i => Scenes.Names[i] == scene);
}
