namespace Zumel.Interface;

/// <summary>Turns a button of the menus into a carved board with snow on it.</summary>
public static class WoodenButton
{
    private const float IconLeft = 24;
    private const float IconSize = 40;
    private const float TextLeft = 78;
    private const float TextRight = 24;

    public static readonly Color Cream = Color.Hex("fff3dc");

    public static void Dress(MenuPressButton button, float fontSize, int seed, float snow)
    {
        var label = button.Below<Label>(inactiveToo: true)!;
        label.FontSize = fontSize;
        label.MinFontSize = 23;
        label.Shadow = new(0, -2.5f);
        label.Rect.OffsetLow = new(TextLeft, 0);
        label.Rect.OffsetHigh = new(-TextRight, 0);
        button.Visual!.Object.Child("Icon")!.Need<UiRect>().Pin(new(0, 0.5f), new(IconLeft, 0), new(IconSize));
        button.SetRestColor(Cream);

        var plank = WinterMenuLayout.Backing("Board", button).Object.Add(new CarvedPlank { seed = seed, snow = snow, CatchesPointer = false });
        button.Object.Add(new HoverGlow { shine = glow => plank.glow = glow });
    }
}
