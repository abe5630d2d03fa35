namespace Zumel.Interface;

/// <summary>Makes the parts of menus and overlays: one set of colours, sizes and names.</summary>
public static partial class WinterMenuLayout
{
    private const float SmallestText = 0.6f;    // of its size; longer languages shrink before they would run out

    public static readonly Color Cream = Color.White, Muted = new(1, 1, 1, 0.72f), Gold = Color.Hex("d9c9a8"), Ink = new(0.1f, 0.12f, 0.14f);
    private static readonly Color unchosen = new(1, 1, 1, 0.78f);

    public static UiRect Rect(string name, Thing parent) => GameplayHudTheme.Rect(name, parent);

    public static void Stretch(UiRect rect) => rect.Fill();

    /// <param name="x">Of its middle, from the middle of the parent.</param>
    /// <param name="top">How far its upper edge lies below that of the parent.</param>
    public static void Place(UiRect rect, float x, float top, float width, float height)
    {
        rect.AnchorLow = rect.AnchorHigh = rect.Pivot = new(0.5f, 1);
        (rect.Position, rect.Size) = (new(x, -top), new(width, height));
    }

    /// <summary>Measured from the upper left corner of the parent.</summary>
    public static void Box(UiRect rect, float x, float top, float width, float height) => rect.Pin(new(0, 1), new(x, -top), new(width, height));

    public static Label Label(string name, Thing parent, string value, float x, float y, float width, float height,
        float size, Color color, Align align)
    {
        var rect = Rect(name, parent);
        Place(rect, x, y, width, height);
        return rect.Object.Add(new Label
        {
            Text = value, Font = UiTypography.Font, FontSize = size, MinFontSize = size * SmallestText, Color = color, Align = align,
            Wraps = false, CatchesPointer = false,
        });
    }

    public static WinterPanelGraphic Shape(UiRect rect, Color color, float radius)
    {
        var shape = rect.Object.Add(new WinterPanelGraphic { border = Color.Clear, stroke = 0, radius = radius, CatchesPointer = false });
        shape.Fill(color);
        return shape;
    }

    /// <summary>The dark plate under a choice.</summary>
    public static WinterPanelGraphic Plate(UiRect visual, string name)
    {
        var rect = Rect(name, visual).Fill();
        rect.Object.Index = 0;
        var plate = Shape(rect, Color.Black.Fade(0.13f), 7);
        (plate.border, plate.stroke) = (Color.White.Fade(0.4f), 1.5f);
        return plate;
    }

    public static WinterIconGraphic Icon(string name, Thing parent, WinterIcon kind, float x, float y, float width, float height)
    {
        var rect = Rect(name, parent);
        Place(rect, x, y, width, height);
        return rect.Object.Add(new WinterIconGraphic { icon = kind, CatchesPointer = false });
    }

    public static MenuPressButton Button(string name, Thing parent, string value, float x, float y, float width, float height,
        WinterIcon? icon = null, bool primary = false)
    {
        const float iconSize = 28, textAfterIcon = 48;
        var rect = Rect(name, parent);
        Place(rect, x, y, width, height);
        var hit = rect.Object.Add<MenuHitGraphic>();
        var visual = Rect("Button Visual", rect);
        visual.Fill();

        var label = Label("Label", visual, value, 0, 0, width, height, primary ? 28 : 24, Color.White, icon == null ? Align.Center : Align.Left);
        label.Rect.Fill();
        label.IsBold = primary;
        if (icon is { } kind)
        {
            label.Rect.OffsetLow = new(textAfterIcon, 0);
            Icon("Icon", visual, kind, 18 - width / 2, (height - iconSize) / 2, iconSize, iconSize);
        }
        var button = rect.Object.Add(new MenuPressButton { Target = hit });
        button.Configure(visual, Graphics(visual), [button]);
        return button;
    }

    /// <summary>Neighbours share the touches between them.</summary>
    public static void Group(params MenuPressButton[] buttons)
    {
        foreach (var button in buttons) button.Configure(button.Visual!, Graphics(button.Visual!), buttons);
    }

    /// <summary>One of a row to choose from.</summary>
    public static void Choice(MenuPressButton button, float fontSize)
    {
        if (button.Below<Label>(inactiveToo: true) is { } label) (label.FontSize, label.MinFontSize) = (fontSize, fontSize * SmallestText);
        var underline = Rect("Selected underline", button);
        (underline.AnchorLow, underline.AnchorHigh, underline.Pivot) = (new(0.15f, 0), new(0.85f, 0), new(0.5f, 0));
        (underline.Size, underline.Position) = (new(0, 2), new(0, 3));
        underline.Object.Add(new Picture { Color = Gold, CatchesPointer = false });
        underline.Object.IsEnabled = false;
    }

    public static void SelectChoice(Button? button, Label? label, bool selected)
    {
        if (!button.Alive || !label.Alive) return;
        if (button.Get<MainMenuChoiceVisual>() is { } visual)
        {
            visual.SetSelected(selected);
            return;
        }
        var color = selected ? Gold : unchosen;
        if (button is MenuPressButton press) press.SetRestColor(color);
        else label.Color = color;
        button.Object.Child("Selected underline")?.IsEnabled = selected;
    }

    /// <summary>A panel in the middle, as large as the room allows.</summary>
    public static UiRect Center(string name, Thing parent, float width)
    {
        var rect = Rect(name, parent);
        rect.Size = new(width, 636);
        rect.Object.Add<WinterPanelFit>();
        return rect;
    }

    private static Graphic[] Graphics(UiRect visual) => [.. visual.AllBelow<Graphic>(inactiveToo: true)];
}
