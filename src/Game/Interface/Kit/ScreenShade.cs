namespace Zumel.Interface;

/// <summary>Dims the whole screen, though its page keeps clear of the edges.</summary>
public class ScreenShade : UiComponent
{
    private const float Overlap = 2;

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
        dimmer.Sprite = backdrop.Sprite;
        dimmer.Kind = backdrop.Kind;
        dimmer.Color = backdrop.Color;
        dimmer.CatchesPointer = backdrop.CatchesPointer;
        dimmer.Object.Index = 0;
        backdrop.IsEnabled = false;
        Attach(dimmer.Rect);
    }

    /// <summary>The offsets with which a child of this rectangle reaches just beyond the edges of the screen.</summary>
    public static (Vector2 Low, Vector2 High) Beyond(UiRect parent)
    {
        var inner = parent.Screen;
        var scale = parent.PixelsPerUnit;
        if (scale.X <= 0 || scale.Y <= 0) return default;
        var low = new Vector2(inner.X, inner.Y);
        var size = new Vector2(inner.Width, inner.Height);
        var beyond = new Vector2(Screen.Width, Screen.Height) - low - size;
        return (-low / scale - new Vector2(Overlap), beyond / scale + new Vector2(Overlap));
    }

    protected override void Enabled() => Cover();
    protected override void LateFrame() => Cover();

    private void Cover()
    {
        if (Canvas == null || Object.Parent?.Get<UiRect>() is not { } parent) return;
        Rect.AnchorLow = default;
        Rect.AnchorHigh = Vector2.One;
        (Rect.OffsetLow, Rect.OffsetHigh) = Beyond(parent);
    }
}
