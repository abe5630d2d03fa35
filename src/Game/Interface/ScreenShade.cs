namespace Zumel.Interface;

/// <summary>Dims the whole screen, though its page keeps clear of the edges.</summary>
public class ScreenShade : UiComponent
{
    private const float Overlap = 2;

    private UiRect? canvas;

    /// <summary>For the pages of a menu, below the rectangle that keeps clear of the edges.</summary>
    public static void Install(UiRect safe)
    {
        foreach (var path in (ReadOnlySpan<string>)
            ["Settings Page/Page dimming", "Achievements Page/Collection shade", "Endings Page/Collection shade", "Loading Page/Image"])
            if (safe.Object.Child(path)?.Get<UiRect>() is { } rect) Attach(rect);
        if (safe.Object.Child("Wardrobe") is { } wardrobe) Split(wardrobe);
    }

    public static void Attach(UiRect rect) => rect.Object.GetOrAdd<ScreenShade>();

    /// <summary>Moves the backdrop of a page into a child that covers the screen.</summary>
    public static void Split(SceneObject page)
    {
        if (page.Get<Picture>() is not { IsEnabled: true } backdrop) return;
        var dimmer = Ui.Create<Picture>(page, "Screen dimmer");
        (dimmer.Sprite, dimmer.Kind, dimmer.Color, dimmer.CatchesPointer) =
            (backdrop.Sprite, backdrop.Kind, backdrop.Color, backdrop.CatchesPointer);
        dimmer.Object.Index = 0;
        backdrop.IsEnabled = false;
        Attach(dimmer.Rect);
    }

    protected override void Enabled()
    {
        canvas = Canvas?.Root.Get<UiRect>();
        Cover();
    }

    protected override void LateFrame() => Cover();

    private void Cover()
    {
        if (!canvas.Alive || Object.Parent?.Get<UiRect>() is not { } parent) return;
        var (whole, inner) = (canvas.Screen, parent.Screen);
        var scale = parent.PixelsPerUnit;
        if (scale.X <= 0 || scale.Y <= 0) return;
        (Rect.AnchorLow, Rect.AnchorHigh) = (default, Vector2.One);
        Rect.OffsetLow = new Vector2(whole.X - inner.X, whole.Y - inner.Y) / scale - new Vector2(Overlap);
        Rect.OffsetHigh = new Vector2(whole.X + whole.Width - inner.X - inner.Width, whole.Y + whole.Height - inner.Y - inner.Height) / scale
            + new Vector2(Overlap);
    }
}
