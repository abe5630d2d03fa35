using System.Text.RegularExpressions;

namespace Zumel.Interface;

/// <summary>Shows words like "R — Roll a ball" with the key on a cap, as the menus do. Several may stand in a line, with a dot between them.</summary>
public partial class KeyCaps : UiComponent
{
    private const string Dash = " — ";
    private const float LineStep = 27;
    private const float CapHeight = 22;
    private const float CapMargin = 7;          // beside the letters
    private const float Narrowest = 24;         // of all caps
    private const float ToWords = 8;
    private const float ToNext = 18;
    private const float FontSize = 17;

    // Any other dot belongs to the words.
    [GeneratedRegex(" *· *(?=[^·]*" + Dash + ")")]
    private static partial Regex DotBeforeKey();

    private sealed record Part(WinterPanelGraphic Cap, Label Key, Label Does);

    private readonly List<Part> parts = [];
    private int used;
    private (string Text, LangController.Language?, int Layout) shown;
    private Label covered = null!;
    private Color coveredColor;

    /// <summary>In the middle of a line, and with letters as large.</summary>
    public static KeyCaps Over(Label line)
    {
        var rect = GameplayHudTheme.Rect("Keys", line);
        GameplayHudTheme.Place(rect, new(0.5f), default, default);
        rect.Object.LocalScale = new(line.FontSize / FontSize);
        var caps = rect.Object.Add<KeyCaps>();
        (caps.covered, caps.coveredColor) = (line, line.Color);
        return caps;
    }

    /// <summary>Shows them in place of the line's own text; with nothing to show, that is seen again.</summary>
    public void Cover(string keys)
    {
        Object.IsEnabled = keys != "" && covered.IsEnabled;
        covered.Color = keys != "" ? Color.Clear : coveredColor;
        if (keys != "") Show(keys);
    }

    /// <summary>May be asked in every frame. Its rectangle becomes as large as the words need.</summary>
    public void Show(string text)
    {
        var asked = (text, LangController.instance?.currLang, Input.Layout);
        if (shown == asked) return;
        shown = asked;
        used = 0;
        var lines = text.Split('\n');
        var widest = 0f;
        for (var i = 0; i < lines.Length; i++)
        {
            var right = -ToNext;
            foreach (var words in DotBeforeKey().Split(lines[i])) right = Add(words, right + ToNext, i * LineStep);
            widest = MathF.Max(widest, right);
        }
        Rect.Size = new(widest, lines.Length * LineStep - LineStep + CapHeight);
        for (var i = 0; i < parts.Count; i++)
        {
            parts[i].Cap.Object.IsEnabled = i < used;
            parts[i].Does.Object.IsEnabled = i < used;
        }
    }

    /// <summary>Returns how far to the right they reach.</summary>
    private float Add(string words, float left, float top)
    {
        if (used == parts.Count) parts.Add(Make());
        var (cap, key, does) = parts[used++];
        var dash = words.IndexOf(Dash, StringComparison.Ordinal);
        key.Text = dash < 0 ? "" : Translated(Printed(words[..dash]));
        does.Text = Translated(dash < 0 ? words : words[(dash + Dash.Length)..]);

        var width = MathF.Max(Narrowest, key.Measure().X + 2 * CapMargin);
        cap.IsEnabled = dash >= 0;
        WinterMenuLayout.Box(cap.Rect, left, top, width, CapHeight);
        if (dash >= 0) left += width + ToWords;
        var length = does.Measure().X + 1;
        WinterMenuLayout.Box(does.Rect, left, top, length, CapHeight);
        return left + length;
    }

    /// <summary>A new label is translated only when all have written, which is too late to be measured.</summary>
    private static string Translated(string words) => LangController.instance?.PreprocessText(words) ?? words;

    /// <summary>As the player's keyboard has it: WASD is ZQSD on a French one. Keys with a name, as Tab or F11, are the same on all.</summary>
    public static string Printed(string keys) => keys.Any(letter => letter is >= 'a' and <= 'z' or >= '0' and <= '9') ? keys
        : string.Concat(keys.Select(letter => letter is >= 'A' and <= 'Z' ? Input.LetterOn(Key.A + (letter - 'A')) : letter.ToString()));

    public static WinterPanelGraphic Cap(UiRect rect)
    {
        var cap = WinterMenuLayout.Shape(rect, WoodenButton.Cream, 6);
        cap.bottom = WinterMenuLayout.Gold;
        return cap;
    }

    private Part Make()
    {
        var rect = WinterMenuLayout.Rect("Cap", Object);
        var cap = Cap(rect);
        var key = WinterMenuLayout.Label("Key", rect, "", 14, WinterMenuLayout.Ink, Align.Center);
        key.IsBold = true;
        key.Rect.Fill();
        return new(cap, key, WinterMenuLayout.Label("Does", Object, "", FontSize, Color.White.Fade(0.92f), Align.Left));
    }
}
