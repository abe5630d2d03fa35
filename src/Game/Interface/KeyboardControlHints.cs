namespace Zumel.Interface;

/// <summary>One or two lines of keyboard shortcuts in the lower right corner, beside the tray.</summary>
public class KeyboardControlHints : UiComponent
{
    private const string Template = "GameplayUI/Keyboard hints";

    public Label? label;

    public string Text => label.IfAlive?.Text ?? "";

    public static KeyboardControlHints? Create(Thing parent)
    {
        if (Resources.Load<SceneObject>(Template) is not { } template) return null;
        return template.Clone(GameplayHudTheme.ObjectOf(parent)).Get<KeyboardControlHints>();
    }

    public void Show(string? text)
    {
        text ??= "";
        Object.IsEnabled = text != "";
        if (label.Alive) label.Text = text;
    }

    [AtStart]
    internal static void Define() => Resources.Define(Template, () =>
    {
        var bar = new SceneObject("Keyboard hints") { Layer = GameplayHudTheme.Layer };
        var rect = bar.Add<UiRect>().Pin(new(1, 0), new(-20, 28), new(280, 52));
        GameplayHudTheme.Panel(bar, "Surface").Fill(GameplayHudTheme.Fill with { A = 0.55f });
        var text = WinterMenuLayout.Label("Text", rect, "", 0, 0, 264, 52, 17, new(1, 1, 1, 0.86f), Align.Center);
        bar.Add(new KeyboardControlHints { label = text });
        return bar;
    });
}
