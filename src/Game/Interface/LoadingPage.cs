namespace Zumel.Interface;

/// <summary>A winter night with a bar, seen while the next scene is built.</summary>
public sealed class LoadingPage : UiComponent
{
    public Picture bar = null!;

    private readonly PauseHudVisibility others = new();

    public static LoadingPage Build(UiRect parent)
    {
        var page = WinterMenuLayout.Rect("Loading Page", parent).Fill();
        var sky = WinterMenuLayout.Shape(WinterMenuLayout.Rect("Image", page).Fill(), Color.Hex("0b1226"), 0);
        (sky.bottom, sky.CatchesPointer) = (Color.Hex("43558c"), true);
        var land = WinterMenuLayout.Rect("Landscape", page);
        (land.AnchorLow, land.AnchorHigh, land.Pivot, land.Size) = (default, new(1, 0), new(0.5f, 0), new(0, 250));
        land.Object.Add(new WinterIconGraphic { icon = WinterIcon.Landscape, Color = Color.Hex("b9cbe8"), CatchesPointer = false });

        WinterMenuLayout.Label("Text", page, "Загрузка", 0, 300, 600, 60, 40, WoodenButton.Cream, Align.Center).IsBold = true;
        var frame = WinterMenuLayout.Rect("Progress", page);
        WinterMenuLayout.Place(frame, 0, 376, 520, 16);
        WinterMenuLayout.Shape(frame, Color.White.Fade(0.16f), 8);
        var bar = WinterMenuLayout.Rect("Bar", frame).Fill(3).Object.Add(new Picture { Kind = PictureKind.FilledRight, Color = WinterMenuLayout.Gold, Amount = 0 });
        return page.Object.Add(new LoadingPage { bar = bar });
    }

    /// <summary>Ends only when the scene cannot be built: otherwise this one gives way to it.</summary>
    public Steps Load(string scene)
    {
        bar.Amount = 0;
        Object.IsEnabled = true;
        yield return Wait.Frame;                // so that the page is seen before the work begins

        var load = Scenes.LoadSlowly(scene);
        while (load is { IsDone: false, HasFailed: false })
        {
            bar.Amount = load.Progress;
            yield return Wait.Frame;
        }
    }

    /// <summary>Out of a run, which stands still behind the page.</summary>
    public static void Leave(string scene)
    {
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
