namespace Zumel.Interface;

/// <summary>Turns a button of the menus into a carved board with snow on it.</summary>
public static class WoodenButton
{
    public static readonly Color Cream = Color.Hex("fff3dc");

    public static void Dress(MenuPressButton button, float size, int seed, float snow)
    {
        Enlarge(button, size, size);
        button.Below<Label>(inactiveToo: true)!.Shadow = new(0, -2.5f);
        button.SetRestColor(Cream);

        var board = WinterMenuLayout.Rect("Board", button.Visual!).Fill();
        board.Object.Index = 0;
        var plank = board.Object.Add(new CarvedPlank { seed = seed, snow = snow, CatchesPointer = false });
        button.Object.Add(new PlankGlow { plank = plank });
    }

    /// <summary>A larger text behind a larger icon.</summary>
    public static void Enlarge(MenuPressButton button, float text, float icon)
    {
        var label = button.Below<Label>(inactiveToo: true)!;
        (label.FontSize, label.MinFontSize) = (text, text * 0.6f);
        (label.Rect.OffsetLow, label.Rect.OffsetHigh) = (new(icon + 58, 0), new(-30, 0));
        button.Visual!.Object.Child("Icon")!.Need<UiRect>().Pin(new(0, 0.5f), new(38, 0), new(icon));
    }
}
