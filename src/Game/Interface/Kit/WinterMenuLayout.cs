namespace Zumel.Interface;

/// <summary>Makes the parts of menus and overlays: one set of colours, sizes and names.</summary>
public static partial class WinterMenuLayout
{
    private const float SmallestText = 0.6f;    // of its size; longer languages shrink before they would run out
    private const float SlateRadius = 12;       // as the panels of the HUD
    private const float SheetSnow = 9;

    public static readonly Color Cream = Color.White;
    public static readonly Color Muted = new(1, 1, 1, 0.72f);
    public static readonly Color Gold = Color.Hex("d9c9a8");
    public static readonly Color Ink = new(0.1f, 0.12f, 0.14f);
    public static readonly Color Night = Color.Hex("14233f");

    public static UiRect Rect(string name, Thing parent) => GameplayHudTheme.Rect(name, parent);

    public static void Stretch(UiRect rect) => rect.Fill();

    /// <param name="x">Of its middle, from the middle of the parent.</param>
    /// <param name="top">How far its upper edge lies below that of the parent.</param>
    public static void Place(UiRect rect, float x, float top, float width, float height)
    {
        rect.AnchorLow = new(0.5f, 1);
        rect.AnchorHigh = new(0.5f, 1);
        rect.Pivot = new(0.5f, 1);
        rect.Position = new(x, -top);
        rect.Size = new(width, height);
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
            Text = value,
            Font = UiTypography.Font,
            FontSize = size,
            MinFontSize = size * SmallestText,
            Color = color,
            Align = align,
            Wraps = false,
            CatchesPointer = false,
        });
    }

    /// <summary>Without a place: the caller sets it afterwards.</summary>
    public static Label Label(string name, Thing parent, string value, float size, Color color, Align align) =>
        Label(name, parent, value, 0, 0, 0, 0, size, color, align);

    public static WinterPanelGraphic Shape(UiRect rect, Color color, float radius)
    {
        var shape = rect.Object.Add(new WinterPanelGraphic { border = Color.Clear, stroke = 0, radius = radius, CatchesPointer = false });
        shape.Fill(color);
        return shape;
    }

    /// <summary>The dark ground under a text that lies over the game's picture.</summary>
    public static WinterPanelGraphic Slate(UiRect rect) => Sheet(rect, SlateRadius, snow: 0);

    /// <summary>The ground of a page or card: dark boards with the wooden bead of the HUD round them and carved corners. On pages lies snow.</summary>
    public static WinterPanelGraphic Sheet(UiRect rect, float radius, float snow = SheetSnow)
    {
        var sheet = Shape(rect, PlankWood.Sheet, radius);
        sheet.bottom = PlankWood.SheetFoot;
        var corners = Rect("Corners", rect).Fill();
        corners.Object.Index = 0;
        corners.Object.Add(new CarvedCorners { Color = Gold.Fade(0.6f), CatchesPointer = false });
        GameplayHudTheme.Rim(rect, radius, snow).isStained = false;
        var boards = Rect("Boards", rect).Fill();
        boards.Object.Index = 0;
        boards.Object.Add(new Boarding { CatchesPointer = false });
        return sheet;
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
        const float iconSize = 28;
        const float textAfterIcon = 48;
        var rect = Rect(name, parent);
        Place(rect, x, y, width, height);
        var hit = rect.Object.Add<MenuHitGraphic>();
        var visual = Rect("Button Visual", rect).Fill();

        var label = Label("Label", visual, value, 0, 0, width, height, primary ? 28 : 24, Color.White,
            icon == null ? Align.Center : Align.Left);
        label.Rect.Fill();
        label.IsBold = primary;
        if (icon is { } kind)
        {
            label.Rect.OffsetLow = new(textAfterIcon, 0);
            Icon("Icon", visual, kind, 18 - width / 2, (height - iconSize) / 2, iconSize, iconSize);
        }
        var button = rect.Object.Add(new MenuPressButton { Target = hit });
        button.Configure(visual, [.. visual.AllBelow<Graphic>(inactiveToo: true)], [button]);
        return button;
    }

    /// <summary>Without a place: the caller sets it afterwards.</summary>
    public static MenuPressButton Button(string name, Thing parent, string value, WinterIcon? icon = null, bool primary = false) =>
        Button(name, parent, value, 0, 0, 0, 0, icon, primary);

    /// <summary>Neighbours share the touches between them.</summary>
    public static void Group(params MenuPressButton[] buttons)
    {
        foreach (var button in buttons) button.Configure(button.Visual!, button.foreground, buttons);
    }

    /// <summary>One of a row to choose from, or a switch: a small dark plank, lit like honey while it is chosen or on.</summary>
    public static void Choice(MenuPressButton button, float fontSize)
    {
        var label = button.Below<Label>(inactiveToo: true)!;
        label.FontSize = fontSize;
        label.MinFontSize = fontSize * SmallestText;
        var chosen = Backing("Selected plate", button).Object.Add(new CarvedPlank { wood = PlankWood.Honey, snow = 0, CatchesPointer = false });
        Plate("Plate", button, PlankWood.Walnut);
        button.Object.Add(new MainMenuChoiceVisual { selectedPlate = chosen, label = label });
    }

    public static void SelectChoice(Button? button, Label? label, bool selected)
    {
        if (button.Alive && label.Alive) button.Get<MainMenuChoiceVisual>()?.SetSelected(selected);
    }

    /// <summary>A plank behind the text of a button. It lights up under the pointer.</summary>
    public static void Plate(string name, MenuPressButton button, PlankWood wood)
    {
        var plank = Backing(name, button).Object.Add(new CarvedPlank { wood = wood, snow = 0, CatchesPointer = false });
        button.Object.Add(new HoverGlow { shine = glow => plank.glow = glow });
    }

    /// <summary>Room behind all that a button shows. It gives way with the rest, but keeps its own colours.</summary>
    public static UiRect Backing(string name, MenuPressButton button)
    {
        var rect = Rect(name, button.Visual!).Fill();
        rect.Object.Index = 0;
        return rect;
    }

    /// <summary>A panel in the middle, as large as the room allows.</summary>
    public static UiRect Center(string name, Thing parent, float width)
    {
        var rect = Rect(name, parent);
        rect.Size = new(width, 636);
        rect.Object.Add<WinterPanelFit>();
        return rect;
    }
}
