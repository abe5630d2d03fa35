namespace Zumel.Interface;

/// <summary>A picture of the chase, seen while the next scene is built. The father rides on the bar and cheers up as it fills.</summary>
public sealed class LoadingPage : UiComponent
{
    private const float BoardWidth = 760;
    private const float BoardHeight = 128;
    private const float BoardAbove = 104;       // the lower edge: the row of keys lies below it
    private const float BarWidth = 500;
    private const float BarHeight = 12;
    private const float FaceSize = 52;
    private const float PhotoAspect = 16f / 9;

    private readonly PauseHudVisibility others = new();
    private Picture photo = null!;
    private UiRect bar = null!;
    private MoodFace face = null!;

    /// <summary>From 0 to 1.</summary>
    public float Progress
    {
        get;
        set
        {
            field = value;
            bar.AnchorHigh = new(value, 1);
            face.stage = Math.Min((int)(value * MoodFace.Stages), MoodFace.Stages - 1);
        }
    }

    public static LoadingPage Build(UiRect parent)
    {
        var page = WinterMenuLayout.Rect("Loading Page", parent).Fill();
        var backdrop = WinterMenuLayout.Rect("Image", page).Fill();
        WinterMenuLayout.Shape(backdrop, WinterMenuLayout.Night, 0).CatchesPointer = true;
        var photo = WinterMenuLayout.Rect("Photo", backdrop).Object.Add(new Picture { CatchesPointer = false });
        var behindLogo = WinterMenuLayout.Rect("Shade", backdrop).Fill();
        behindLogo.AnchorHigh = new(0.55f, 1);
        behindLogo.Object.Add(new CornerShadeGraphic { Color = WinterMenuLayout.Night.Fade(0.7f), CatchesPointer = false });
        GameLogo.Build(page).Pin(new(0, 1), new(28, -18), new(420, 190));
        HowToPlay.BuildControls(page);

        var board = WinterMenuLayout.Rect("Board", page).Pin(new(0.5f, 0), new(0, BoardAbove), new(BoardWidth, BoardHeight));
        WinterMenuLayout.Slate(board);
        var goal = WinterMenuLayout.Label("Goal", board, HowToPlay.GoalAndFirstTask, 0, 8, BoardWidth - 40, 66, 24, WoodenButton.Cream, Align.Center);
        goal.IsBold = true;
        goal.Wraps = true;
        WinterMenuLayout.Label("Text", board, "Загрузка", -280, 82, 150, 30, 20, WinterMenuLayout.Muted, Align.Left);

        var track = WinterMenuLayout.Rect("Progress", board);
        WinterMenuLayout.Place(track, 82, 92, BarWidth, BarHeight);
        WinterMenuLayout.Shape(track, Color.White.Fade(0.16f), BarHeight / 2);
        var bar = WinterMenuLayout.Rect("Bar", track).Fill();
        WinterMenuLayout.Shape(bar, WinterMenuLayout.Gold, BarHeight / 2);
        var rider = WinterMenuLayout.Rect("Face", bar);
        GameplayHudTheme.Place(rider, new(1, 0.5f), default, new(FaceSize));
        var face = rider.Object.Add(new MoodFace { CatchesPointer = false });
        return page.Object.Add(new LoadingPage { photo = photo, bar = bar, face = face, Progress = 0 });
    }

    protected override void Enabled()
    {
        photo.Sprite = Resources.Load<Sprite>("pictures/loading");
        CoverThePage();
    }

    protected override void LateFrame() => CoverThePage();

    /// <summary>In a window of another shape the picture is cut, not squeezed.</summary>
    private void CoverThePage()
    {
        var width = MathF.Max(Rect.Local.Width, Rect.Local.Height * PhotoAspect);
        photo.Rect.Size = new(width, width / PhotoAspect);
    }

    /// <summary>Ends only when the scene cannot be built: otherwise this one gives way to it.</summary>
    public Steps Load(string scene, Action<float>? progressed = null)
    {
        Progress = 0;
        yield return Wait.Frame;                // so that the page is seen before the work begins

        var load = Scenes.LoadSlowly(scene);
        while (load is { IsDone: false, HasFailed: false })
        {
            Progress = load.Progress;
            progressed?.Invoke(Progress);
            load.MaySwitch = progressed == null || Progress >= 1;       // a listener hears of the end too
            yield return Wait.Frame;
        }
    }

    /// <summary>Out of a run, which stands still behind the page.</summary>
    public static void Leave(string scene)
    {
        if (Scenes.Find<LoadingPage>() != null) return;
        var canvas = Scenes.Active.Create("Loading").Add(new Canvas { Order = CanvasOrder.Loading });
        var page = Build(canvas.Object.GetOrAdd<UiRect>());
        page.Run(page.Leave(canvas, scene));
    }

    private Steps Leave(Canvas canvas, string scene)
    {
        others.Hide(canvas, canvas.Object);
        Standstill.Hold(this);
        yield return Wait.For(Load(scene));
        canvas.Object.Destroy();
    }

    protected override void Destroyed()
    {
        Standstill.Release(this);
        others.Restore();
    }
}
