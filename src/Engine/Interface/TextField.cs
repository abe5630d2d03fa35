/*
 * Edits a string at its end: Write takes one backspace and then the newly typed text into Value,
 * and Show copies the result to the Content label. Limit drops control characters and cuts to
 * MaxLength. The caret is a bar added to the label's text alone, so Value and Confirmed never
 * carry it.
 */
namespace Zumel.Engine;

/// <summary>A line to write in, while it is selected.</summary>
public class TextField : Chooser<string>
{
    private const double Blink = 0.5;           // seconds the caret shows, and hides

    private bool hasCaret;

    [Copied] public Label? Content { get; set { field = value; Show(); } }

    /// <summary>Seen while nothing is written.</summary>
    [Copied] public Label? Hint { get; set { field = value; Show(); } }

    /// <summary>0: no limit.</summary>
    [Copied] public int MaxLength { get; set; }

    /// <summary>Enter was pressed.</summary>
    [Copied] public Signal<string> Confirmed { get; internal set; } = new();

    private string Written => Value ?? "";

    /// <summary>Every frame, while it is selected.</summary>
    internal void Write(string typed)
    {
        if (!CanUse) return;
        // A surrogate pair is two chars for one sign and goes as a whole: "a" and an emoji, three
        // chars, leave "a".
        if (Input.WasTyped(Key.Backspace) && Written.Length > 0)
            Value = Written[..^(Written.Length > 1 && char.IsLowSurrogate(Written[^1]) ? 2 : 1)];
        if (typed.Length > 0) Value = Written + typed;
        // At 0.7 seconds the quotient 1.4 is cut to 1, which is odd, so the caret hides.
        Turn((int)(Time.RealNow / Blink) % 2 == 0);
    }

    internal void Turn(bool caret)
    {
        if (caret == hasCaret) return;
        hasCaret = caret;
        Show();
    }

    private protected override string Limit(string value)
    {
        value = string.Concat((value ?? "").Where(letter => !char.IsControl(letter)));
        return MaxLength > 0 && value.Length > MaxLength ? value[..MaxLength] : value;
    }

    private protected override void Show()
    {
        if (Content.Alive) Content.Text = hasCaret ? Written + "|" : Written;
        if (Hint.Alive) Hint.IsEnabled = Written.Length == 0;
    }

    private protected override Hook OwnHooks => base.OwnHooks | Hook.Submitted;

    private protected override void Respond(Hook hook, Pointer p)
    {
        base.Respond(hook, p);
        if (hook == Hook.Submitted) Confirmed.Call(Written);
    }
}
