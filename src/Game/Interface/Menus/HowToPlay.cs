namespace Zumel.Interface;

/// <summary>What a newcomer must know: what it is all about, and a row of keys along the lower edge of a page.</summary>
public static class HowToPlay
{
    public const string Goal = "Вуня не пускает гулять. Задобри его работой или доведи пакостями!";

    private const float Cell = 130, Height = 74, Margin = 12;
    private static readonly (string Key, string Does)[] controls =
    [
        ("W A S D", "Идти"), ("Мышь", "Смотреть"), ("Пробел", "Прыгать"), ("E", "Взять, открыть"),
        ("ЛКМ", "Копать, бросать"), ("1 – 5", "Предметы"), ("G", "Выложить"), ("Esc", "Пауза"),
    ];

    /// <summary>For a page that fills the screen. Fingers need none: their buttons are on the screen.</summary>
    public static void BuildControls(UiRect page)
    {
        if (App.IsPhone) return;
        var edge = WinterMenuLayout.Rect("Controls", page);
        (edge.AnchorLow, edge.AnchorHigh, edge.Pivot, edge.Size) = (default, new(1, 0), new(0.5f, 0), new(0, Height + 2 * WinterPanelFit.Margin));
        var strip = WinterMenuLayout.Rect("Keys", edge);
        strip.Size = new(Cell * controls.Length + 2 * Margin, Height);
        strip.Object.Add<WinterPanelFit>();
        GameplayHudTheme.Panel(strip, "Surface").border = Color.White.Fade(0.16f);
        for (var i = 0; i < controls.Length; i++)
        {
            var (key, does) = controls[i];
            var x = (i - (controls.Length - 1) / 2f) * Cell;
            var cap = WinterMenuLayout.Rect(key, strip);
            WinterMenuLayout.Place(cap, x, 10, key.Length > 1 ? 92 : 32, 30);
            WinterMenuLayout.Shape(cap, WoodenButton.Cream, 6).bottom = WinterMenuLayout.Gold;
            WinterMenuLayout.Label("Key", cap, key, 0, 0, cap.Size.X - 8, 30, 16, WinterMenuLayout.Ink, Align.Center).IsBold = true;
            WinterMenuLayout.Label("Does", strip, does, x, 43, Cell - 6, 24, 16, Color.White, Align.Center);
        }
    }
}
