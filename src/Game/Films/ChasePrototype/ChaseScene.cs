/*
 * Registers the chase under its name and builds it on demand in two stages, yielding 0.5 once the
 * ground is laid and 1 when everyone is in place. The boy is built first, because the father is
 * turned by the boy's direction and both the chaser and the caught screen hold references to him.
 * From then on DadChaseAI runs the chase, ChaserFigure moves the father's body, and CaughtScreen
 * ends it.
 */
namespace Zumel.World;

/// <summary>The small scene of the plain chase: the empty yard, the boy, and the father coming for him from its far side.</summary>
internal static class ChaseScene
{
    public const string Name = "Chase";

    private const float MouthHeight = 2.6f;     // m
    private const float VoiceRange = 90;        // m
    private const float FramedHeight = 5;       // m that the close-up takes him for: his head is large
    private const float GateBlock = 3;          // m to each side of the back gate, which does not open here

    private static readonly Vector3 fathersPlace = new(30, 0, 4);

    [AtStart]
    private static void Define() => Scenes.Define(Name, Build);

    private static IEnumerable<float> Build(Scene scene)
    {
        var plan = Plan.Estate;
        scene.Create("Texts").Add<LangLoader>();
        FilmSet.Build(scene);
        var yard = scene.Create("Walk ground");
        yard.Add(WalkGround.OfYard(plan));
        var gate = plan.Marker("backGate", "BackGateEscape").Position;
        // A block 6 m wide, 6 m high and 0.2 m thick, with the gate's marker in the middle of its
        // foot.
        Solids.Box(yard, "Shut gate", gate - new Vector3(GateBlock, 0, 0.1f), gate + new Vector3(GateBlock, 2 * GateBlock, 0.1f));
        yield return 0.5f;

        var boy = BoyObjects.Build(scene.Create("Gameplay"), plan);
        // Flattened, so that a difference in height does not tip the boy over.
        boy.Rotation = Rotation.Look((fathersPlace - boy.Position).Flat);
        var father = scene.Create("Father");
        // The opposite of the boy's direction, so the two face each other. The boy has to be
        // turned before this.
        father.Place(Ground.Under(fathersPlace, plan), Rotation.Look(-boy.Forward));
        // DadChaseAI requires a walker on the same object when it is created.
        father.Add<Walker>();
        var mouth = new SceneObject("Voice", father) { LocalPosition = Vector3.Up * MouthHeight };
        var chaser = father.Add(new DadChaseAI
        {
            player = boy,
            enableCatch = true,
            caughtScreen = BuildScreen(scene.Create("Caught screen"), boy),
            chaseVoice = mouth.Add(new Speaker { Near = 8, Far = VoiceRange }),
            chasePhrases = [.. FatherVoices.Banks("sounds/father")["angry"]],
            phraseInterval = 4,
        });
        var figure = Models.Place(father, "father_winter", father.Position, father.Rotation)!;
        CostumeObjects.Dress(figure);
        // Known only once the figure stands. With it set, ResolveScareFace has no need to search,
        // as long as this mesh is active.
        chaser.face = figure.Find("Body")!.Need<SkinnedVisual>();
        // The box is 5 m a side and centred 1.67 m up. CaughtScreen takes its height as the
        // father's size, so the camera stands 0.24 * 5 = 1.2 m off.
        chaser.face.LocalBounds = new(Vector3.Up * (FramedHeight / 3), new(FramedHeight));
        // ChaserFigure requires this component when it is created.
        figure.GetOrAdd<Motion>();
        figure.Add(new ChaserFigure { chaser = chaser });
        yield return 1;
    }

    private static CaughtScreen BuildScreen(SceneObject root, SceneObject boy)
    {
        // A child rather than the root: CaughtScreen switches the overlay off at first, and must
        // itself stay active beside it.
        var overlay = new SceneObject("Overlay", root) { Layer = GameplayHudTheme.Layer };
        overlay.Add(new Canvas { Order = CanvasOrder.SmallScene });
        var flash = WinterMenuLayout.Rect("Flash", overlay).Fill().Object.Add<Picture>();
        var restart = WinterMenuLayout.Button("Restart", overlay, "Начать заново", 0, 0, 380, 76, WinterIcon.Play);
        GameplayHudTheme.Place(restart.Rect, new(0.5f, 0), new(0, 70), restart.Rect.Size);
        WoodenButton.Dress(restart, 32, seed: 13, snow: 8);
        return root.Add(new CaughtScreen
        {
            controller = boy.Need<Controller>(),
            playerCamera = boy.Below<Camera>(inactiveToo: true),
            overlay = overlay,
            flash = flash,
            restartButton = restart,
            screamAudio = root.Add(new Speaker { Space = 0 }),
            gameplayCanvases = [.. boy.AllBelow<Canvas>(inactiveToo: true)],
        });
    }
}
