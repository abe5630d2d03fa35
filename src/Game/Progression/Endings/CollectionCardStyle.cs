namespace Zumel.Progression;

/// <summary>Colours a card of a collection, gold when it is earned. Its colours are also those of the result sheets.</summary>
public class CollectionCardStyle : Component
{
    public const float SheetRadius = 18;
    private const float FootShade = 0.3f;       // how much darker an earned card is at its lower edge

    public static readonly Color Gold = new(0.898f, 0.8f, 0.588f);
    public static readonly Color Ivory = new(0.957f, 0.945f, 0.898f);
    public static readonly Color LockedIcon = Color.Hex("a58a70");
    public static readonly Color SheetColor = PlankWood.SheetFoot;

    /// <summary>Of the card when it is earned.</summary>
    public Color paint = Color.Hex("7a5126");

    public WinterPanelGraphic? surface;
    public WinterPanelGraphic? iconPlate;
    public WinterPanelGraphic? badge;
    public Graphic? earnedMark;
    public Graphic? lockedMark;
    public Graphic? accent;
    public Label? title;
    public Label? description;
    public Label? status;

    public static string BackCaption => AchievementCatalog.Text("hints_back", "Назад", "Back");

    public static Color StatusColor(bool earned) => earned ? Gold : Color.Hex("cdb79c");

    public void SetState(bool earned)
    {
        if (earned)
        {
            Panel(surface, paint, Gold.Fade(0.9f));
            surface?.bottom = Color.Lerp(paint, Color.Black, FootShade);
            Panel(iconPlate, Color.Lerp(paint, Color.Black, FootShade), Gold.Fade(0.7f));
            Panel(badge, Gold, Gold);
        }
        else
        {
            Panel(surface, PlankWood.Walnut.Dark, PlankWood.Line);
            surface?.bottom = PlankWood.Walnut.Grain;
            Panel(iconPlate, PlankWood.Walnut.Grain, PlankWood.Line);
            Panel(badge, PlankWood.Walnut.Grain, PlankWood.Line);
        }
        Mark(earnedMark, earned, new(0.08f, 0.09f, 0.075f));
        Mark(lockedMark, !earned, Color.Hex("dcc7ab"));
        Mark(accent, earned, Gold);
        title?.Color = earned ? Ivory : Color.Hex("e6d8c4");
        description?.Color = Color.Hex("dfd0bb");
        status?.Color = StatusColor(earned);
    }

    private static void Mark(Graphic? mark, bool isShown, Color color)
    {
        mark?.Object.IsEnabled = isShown;
        mark?.Color = color;
    }

    public static void Panel(WinterPanelGraphic? panel, Color fill, Color border)
    {
        panel?.Fill(fill);
        panel?.border = border;
    }

    /// <summary>The large panel in the middle of a page that holds a collection.</summary>
    public static UiRect Sheet(string name, UiRect page, float contentScale = 1)
    {
        var sheet = CollectionPanelFit.Create(name, page, contentScale);
        WinterMenuLayout.Sheet(sheet, SheetRadius);
        return sheet;
    }

    /// <summary>In the upper left corner of a sheet.</summary>
    public static MenuPressButton BackButton(Thing parent)
    {
        var button = WoodenButton.Back(parent, BackCaption, new(42, 26), new(184, 64));
        var label = button.Below<Label>(inactiveToo: true)!;
        label.Object.Add(new LocalizedText { textID = "hints_back" });
        label.FontSize = 30;
        label.Rect.OffsetLow = new(58, 0);
        label.Rect.OffsetHigh = new(-14, 0);
        button.Visual!.Object.Child("Icon")!.Need<UiRect>().Pin(new(0, 0.5f), new(14, 0), new(34));
        return button;
    }

    /// <summary>Makes a button of a card or tile: it lightens under the pointer and the arrow keys.</summary>
    public static Button Clickable(UiRect rect, float radius)
    {
        var light = WinterMenuLayout.Shape(WinterMenuLayout.Rect("Light", rect).Fill(), Color.White.Fade(0.16f), radius);
        light.CatchesPointer = true;
        var tints = new Tints { Normal = Color.White.Fade(0), Over = Color.White.Fade(0.55f), Pressed = Color.White };
        return rect.Object.Add(new Button { Target = light, Tints = tints });
    }
}
