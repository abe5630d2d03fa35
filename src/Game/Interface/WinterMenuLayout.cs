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
        foreach (var button in buttons) button.Configure(button.Visual!, button.foreground, buttons);
    }

    /// <summary>One of a row to choose from: a dark plate, and a light one while it is chosen.</summary>
    public static void Choice(MenuPressButton button, float fontSize)
    {
        var label = button.Below<Label>(inactiveToo: true)!;
        (label.FontSize, label.MinFontSize) = (fontSize, fontSize * SmallestText);
        var chosen = Plate("Selected plate", Gold, Gold);
        Plate("Plate", Color.Black.Fade(0.13f), Color.White.Fade(0.4f));
        button.Object.Add(new MainMenuChoiceVisual { selectedPlate = chosen, label = label });

        WinterPanelGraphic Plate(string name, Color fill, Color border)
        {
            var rect = Rect(name, button.Visual!).Fill();
            rect.Object.Index = 0;
            var plate = Shape(rect, fill, 10);
            (plate.border, plate.stroke) = (border, 1.5f);
            return plate;
        }
    }

    public static void SelectChoice(Button? button, Label? label, bool selected)
    {
        if (!button.Alive || !label.Alive) return;
        if (button.Get<MainMenuChoiceVisual>() is { } visual) visual.SetSelected(selected);
        else if (button is MenuPressButton press) press.SetRestColor(selected ? Gold : unchosen);
        else label.Color = selected ? Gold : unchosen;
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
