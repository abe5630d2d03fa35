namespace Zumel.Engine;

/// <summary>Plain text.</summary>
public class Label : Graphic
{
    private const float LineHeight = 1.2f;      // of the font size

    private readonly TextLines lines = new();
    private string? drawn;

    [Copied]
    public string Text
    {
        get;
        set
        {
            value ??= "";
            if (field == value) return;
            field = value;
            Redraw();
            TextChanged.Call(this);
        }
    } = "";

    /// <summary>The text as it is shown.</summary>
    public string Drawn => drawn ??= Prepared();

    /// <summary>Has the last word on every text; asked again by a redraw.</summary>
    [Copied] public Func<string, string>? Prepare { get; set { field = value; Redraw(); } }
    public static Signal<Label> TextChanged { get; } = new();

    [Copied] public Font? Font { get; set { field = value; Redraw(); } }
    [Copied] public float FontSize { get; set { if (field == value) return; field = value; Redraw(); } } = 24;

    /// <summary>Above 0: a text that does not fit its rectangle becomes smaller, down to this.</summary>
    [Copied] public float MinFontSize { get; set { if (field == value) return; field = value; Redraw(); } }
    [Copied] public bool IsBold { get; set { if (field == value) return; field = value; Redraw(); } }
    [Copied] public bool Wraps { get; set { if (field == value) return; field = value; Redraw(); } } = true;

    /// <summary>Ends in dots where there is no more room.</summary>
    [Copied] public bool CutsOff { get; set { if (field == value) return; field = value; Redraw(); } }
    [Copied] public Align Align { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>How far a border reaches around the letters.</summary>
    [Copied] public float Outline { get; set { if (field == value) return; field = value; Redraw(); } }
    [Copied] public Color OutlineColor { get; set { if (field == value) return; field = value; Redraw(); } } = Color.Black;

    /// <summary>Where a soft dark copy falls.</summary>
    [Copied] public Vector2 Shadow { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>The size its letters have now, after shrinking.</summary>
    internal float ShownSize { get { Fit(); return field; } private set; }

    /// <summary>Everything it says can be read: nothing sticks out or was cut off.</summary>
    internal bool Fits
    {
        get
        {
            var size = ShownSize;
            var area = Rect.Local;
            return lines.Width * size <= area.Width + 1 && lines.All.Count * size * LineHeight <= area.Height + size * 0.25f + 1;
        }
    }

    /// <summary>The place of the letters themselves within the rectangle.</summary>
    internal Rect Written
    {
        get
        {
            var size = ShownSize;
            var area = Rect.Local;
            var block = new Vector2(MathF.Min(lines.Width * size, CutsOff ? area.Width : float.MaxValue), Rows(size) * size * LineHeight);
            var free = new Vector2(area.Width, area.Height) - block;
            var column = (int)Align % 3;
            var row = (int)Align / 3;
            return new(area.X + free.X * column / 2, area.Y + free.Y * (2 - row) / 2, block.X, block.Y);
        }
    }

    private int Rows(float size) =>
        CutsOff ? Math.Clamp((int)(Rect.Local.Height / (size * LineHeight) + 0.2f), 1, lines.All.Count) : lines.All.Count;

    private Font Face => IsBold ? Font.Bold : Font ?? Font.Regular;
    internal override Texture Texture => GlyphAtlas.Texture;
    protected override bool IsSoft => false;
    private protected override void Changed() => drawn = null;

    /// <summary>The room it would take at its full size, in lines no longer than this.</summary>
    public Vector2 Measure(float width = 1e9f)
    {
        lines.Break(Face, Drawn, width / FontSize);
        return new Vector2(lines.Width, lines.All.Count * LineHeight) * FontSize;
    }

    private string Prepared()
    {
        if (Prepare == null) return Text;
        try { return Prepare(Text) ?? ""; }
        catch (Exception e) { Log.Error("Prepare failed.", this, e); return Text; }
    }

    private void Fit()
    {
        var area = Rect.Local;
        var size = FontSize;
        while (true)
        {
            lines.Break(Face, Drawn, Wraps ? area.Width / size + 1e-3f : 1e9f);
            var fits = lines.Width * size <= area.Width + 0.01f && lines.All.Count * size * LineHeight <= area.Height + 0.01f && !SplitsWords();
            if (fits || MinFontSize <= 0 || size <= MinFontSize) break;
            size = MathF.Max(MinFontSize, size - MathF.Max(0.5f, size * 0.04f));
        }
        ShownSize = size;
    }

    /// <summary>A word broken at the end of a line: a smaller size may keep it whole.</summary>
    private bool SplitsWords()
    {
        foreach (var line in lines.All)
            if (line.End > 0 && line.End < Drawn.Length && Drawn[line.End] is not (' ' or '\n')) return true;
        return false;
    }

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        var size = ShownSize;
        var font = Face;
        if (Drawn.Length == 0) return;
        var step = size * LineHeight;
        var rows = Rows(size);
        var written = Written;
        var baseline = written.Y + written.Height - (step - (font.Ascent + font.Descent) * size) / 2 - font.Ascent * size;
        for (var pass = Shadow != default ? 0 : Outline > 0 ? 1 : 2; pass < 3; pass++)
        {
            if (pass == 1 && Outline <= 0) continue;
            for (var i = 0; i < rows; i++)
            {
                var (line, width) = TextOf(i, i == rows - 1, area.Width / size);
                var x = area.X + (area.Width - width * size) * ((int)Align % 3) / 2;
                Write(mesh, font, line, new(x, baseline - i * step), size, pass);
            }
        }
    }

    private (ReadOnlyMemory<char> Text, float Width) TextOf(int index, bool isLast, float room)
    {
        var line = lines.All[index];
        var text = Drawn.AsMemory(line.Start, line.End - line.Start);
        if (!CutsOff || line.Width <= room && (!isLast || index == lines.All.Count - 1)) return (text, line.Width);

        var shortened = TextLines.Shorten(Face, text.Span, room);
        var width = 0f;
        foreach (var letter in shortened.EnumerateRunes()) width += Face.Letter(letter).Advance;
        return (shortened.AsMemory(), width);
    }

    /// <param name="pass">0 the shadow, 1 the outline, 2 the letters.</param>
    private void Write(UiMesh mesh, Font font, ReadOnlyMemory<char> text, Vector2 pen, float size, int pass)
    {
        // Whole pixels upwards keep the letters sharp; sideways their distances would become uneven.
        var scale = mesh.Scale;
        var color = pass switch { 0 => new Color(0, 0, 0, Color.A * 0.5f), 1 => OutlineColor.Fade(Color.A), _ => Color };
        var stroke = pass < 2 ? MathF.Round(Outline * scale * 4) / 4 : 0;
        if (pass == 0) pen += Shadow;
        foreach (var letter in text.Span.EnumerateRunes())
        {
            var (glyph, advance) = font.Letter(letter);
            var picture = GlyphAtlas.Get(font, glyph, MathF.Round(size * scale * 4) / 4, stroke);
            if (picture.Size.X > 0)
                mesh.Box(new(pen.X + picture.At.X / scale, pen.Y + picture.At.Y / scale, picture.Size.X / scale, picture.Size.Y / scale),
                    picture.Uv, color);
            pen.X += advance * size;
        }
    }
}
