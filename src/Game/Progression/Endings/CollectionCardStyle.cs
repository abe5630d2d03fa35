namespace Zumel.Progression;

/// <summary>Colours a card of a collection, gold when it is earned. Its colours are also those of the result sheets.</summary>
public class CollectionCardStyle : Component
{
    public const float SheetRadius = 18;

    public static readonly Color Gold = new(0.898f, 0.8f, 0.588f);
    public static readonly Color Ivory = new(0.957f, 0.945f, 0.898f);
    public static readonly Color LockedIcon = new(0.549f, 0.6f, 0.616f);
    public static readonly Color SheetColor = new(0.055f, 0.07f, 0.075f, 0.96f);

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

    public static Color StatusColor(bool earned) => earned ? Gold : new(0.66f, 0.73f, 0.75f);

    public void SetState(bool earned)
    {
        if (earned)
        {
            Panel(surface, new(0.19f, 0.175f, 0.13f, 0.98f), new(0.65f, 0.54f, 0.33f, 0.9f));
            Panel(iconPlate, new(0.28f, 0.245f, 0.17f), new(0.52f, 0.44f, 0.28f, 0.7f));
            Panel(badge, Gold, Gold);
        }
        else
        {
            Panel(surface, new(0.075f, 0.094f, 0.105f, 0.98f), new(0.28f, 0.34f, 0.36f, 0.72f));
            Panel(iconPlate, new(0.105f, 0.13f, 0.145f), new(0.27f, 0.33f, 0.35f, 0.65f));
            Panel(badge, new(0.17f, 0.205f, 0.22f), new(0.48f, 0.55f, 0.57f));
        }
        Mark(earnedMark, earned, new(0.08f, 0.09f, 0.075f));
        Mark(lockedMark, !earned, new(0.78f, 0.82f, 0.82f));
        Mark(accent, earned, Gold);
        title?.Color = earned ? Ivory : new(0.82f, 0.86f, 0.87f);
        description?.Color = new(0.76f, 0.8f, 0.8f);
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
        WinterMenuLayout.Sheet(sheet, SheetColor, SheetRadius);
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
