namespace Zumel.Interface;

/// <summary>A winter night, seen while the next scene is built. The father rides on the bar and cheers up as it fills.</summary>
public sealed class LoadingPage : UiComponent
{
    private const float BarWidth = 560;
    private const float BarTop = 300;
    private const float BarHeight = 16;
    private const float FaceSize = 84;
    private const int Stars = 46;
    private static readonly (float X, float Y, float Size)[] smoke =        // shares of the village, and units
        [(0.304f, 0.655f, 24), (0.318f, 0.715f, 32), (0.306f, 0.8f, 38), (0.286f, 0.88f, 24)];

    private readonly PauseHudVisibility others = new();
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
        BuildNight(WinterMenuLayout.Rect("Image", page).Fill());
        var goal = WinterMenuLayout.Label("Goal", page, HowToPlay.Goal, 0, 110, 760, 100, 34, WoodenButton.Cream, Align.Center);
        goal.IsBold = true;
        goal.Wraps = true;
        WinterMenuLayout.Label("Text", page, "Загрузка", 0, BarTop + 56, BarWidth, 36, 24, WinterMenuLayout.Muted, Align.Center);
        HowToPlay.BuildControls(page);

        var track = WinterMenuLayout.Rect("Progress", page);
        WinterMenuLayout.Place(track, 0, BarTop, BarWidth, BarHeight);
        WinterMenuLayout.Shape(track, Color.White.Fade(0.16f), BarHeight / 2);
        var bar = WinterMenuLayout.Rect("Bar", track).Fill();
        WinterMenuLayout.Shape(bar, WinterMenuLayout.Gold, BarHeight / 2);
        var rider = WinterMenuLayout.Rect("Face", bar);
        GameplayHudTheme.Place(rider, new(1, 0.5f), default, new(FaceSize));
        return page.Object.Add(new LoadingPage { bar = bar, face = rider.Object.Add(new MoodFace { CatchesPointer = false }), Progress = 0 });
    }

    private static void BuildNight(UiRect image)
    {
        var sky = WinterMenuLayout.Shape(image, Color.Hex("0b1226"), 0);
        sky.bottom = Color.Hex("5a6aa8");
        sky.CatchesPointer = true;
        var dice = new Dice(12);
        for (var i = 0; i < Stars; i++)
        {
            var star = WinterMenuLayout.Rect("Star", image);
            var place = new Vector2(dice.Range(0, 1f), dice.Range(0.4f, 1));
            GameplayHudTheme.Place(star, place, default, new(dice.Range(1.5f, 3.5f)));
            WinterMenuLayout.Shape(star, Color.White.Fade(0.45f * place.Y), star.Size.X);
        }

        // The row of keys lies on the snow below the village.
        const float drift = 100;
        var snow = Color.Hex("b9cbe8");
        AlongBottom("Snow", 0, drift + 1).Object.Add(new Picture { Color = snow, CatchesPointer = false });
        var village = AlongBottom("Landscape", drift, 250);
        village.Object.Add(new WinterIconGraphic { icon = WinterIcon.Landscape, Color = snow, CatchesPointer = false });
        foreach (var (x, y, size) in smoke)
        {
            var puff = WinterMenuLayout.Rect("Smoke", village);
            GameplayHudTheme.Place(puff, new(x, y), default, new(size));
            WinterMenuLayout.Shape(puff, Color.Hex("7f8fbd"), size);
        }

        UiRect AlongBottom(string name, float above, float height)
        {
            var rect = WinterMenuLayout.Rect(name, image);
            rect.AnchorLow = default;
            rect.AnchorHigh = new(1, 0);
            rect.Pivot = new(0.5f, 0);
            rect.Position = new(0, above);
            rect.Size = new(0, height);
            return rect;
        }
    }

    /// <summary>Ends only when the scene cannot be built: otherwise this one gives way to it.</summary>
    public Steps Load(string scene)
    {
        Progress = 0;
        yield return Wait.Frame;                // so that the page is seen before the work begins

        var load = Scenes.LoadSlowly(scene);
        while (load is { IsDone: false, HasFailed: false })
        {
            Progress = load.Progress;
            yield return Wait.Frame;
        }
    }

    /// <summary>Out of a run, which stands still behind the page.</summary>
    public static void Leave(string scene)
    {
        if (Scenes.Find<LoadingPage>() != null) return;
        var canvas = Scenes.Active.Create("Loading").Add(new Canvas { Order = short.MaxValue });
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
