namespace Zumel.Engine;

public class TextField : Chooser<string>
{
    public Label? Content { get; set; } = default!;
    public Label? Hint { get; set; } = default!;
    public int MaxLength { get; set; }
    public Signal<string> Confirmed { get; internal set; } = new();
}
