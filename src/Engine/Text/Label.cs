namespace Zumel.Engine;

public class Label : Graphic
{
    public string Text { get; set; } = "";
    public string Drawn { get; internal set; } = default!;
    public Func<string, string>? Prepare { get; set; } = default!;
    public static Signal<Label> TextChanged { get; internal set; } = new();
    public Font? Font { get; set; } = default!;
    public float FontSize { get; set; } = 24;
    public float MinFontSize { get; set; }
    public bool IsBold { get; set; }
    public bool Wraps { get; set; } = true;
    public bool CutsOff { get; set; }
    public Align Align { get; set; } = default!;
    public float Outline { get; set; }
    public Color OutlineColor { get; set; }
    public Vector2 Shadow { get; set; }
    public Vector2 Measure(float width = 1e9f) { return default!; }
}
