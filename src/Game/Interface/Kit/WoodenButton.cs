/*
 * Lays a carved plank behind a menu button, moves its icon and caption to fixed places and links
 * the button's hover glow to the plank. Dress needs a button that already has a label, a visual
 * and an "Icon" child; Back makes one with an icon, boxes it at the given corner and then dresses
 * it.
 */
namespace Zumel.Interface;

/// <summary>Turns a button of the menus into a carved board with snow on it.</summary>
public static class WoodenButton
{
    private const float IconLeft = 24;
    private const float IconSize = 40;
    /// <summary>
    /// The icon ends at 24 + 40 = 64, which leaves 14 before the caption.
    /// </summary>
    private const float TextLeft = 78;
    private const float TextRight = 24;

    public static readonly Color Cream = Color.Hex("fff3dc");

    /// <summary>The way back, in the upper left corner of a sheet.</summary>
    public static MenuPressButton Back(Thing sheet, string caption, Vector2 corner, Vector2 size)
    {
        var button = WinterMenuLayout.Button("Back", sheet, caption, 0, 0, size.X, size.Y, WinterIcon.Back);
        WinterMenuLayout.Box(button.Rect, corner.X, corner.Y, size.X, size.Y);
        Dress(button, 33, seed: 31, snow: 8);
        button.UseExactBounds();
        return button;
    }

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

        // Made before HoverGlow, whose callback holds this plank and passes each glow value on to
        // it.
        var plank = WinterMenuLayout.Backing("Board", button).Object.Add(new CarvedPlank { seed = seed, snow = snow, CatchesPointer = false });
        button.Object.Add(new HoverGlow { shine = glow => plank.glow = glow });
    }
}
