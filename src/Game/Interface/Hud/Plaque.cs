namespace Zumel.Interface;

/// <summary>The ground of lines that stand over the picture: a small carved board with round sawn ends and a rhombus in each.</summary>
public class Plaque : Graphic
{
    public const float End = 22;                // of each, clear of the text
    private const float Bow = 11;               // of that, how far it is rounded
    private const int Parts = 14;               // of each round end
    private const float Rhombus = 3.2f;         // half of one
    private const float RhombusPlace = 12.5f;   // of its middle, from the end

    /// <param name="In">How far from the edge.</param>
    private readonly record struct Layer(float In, Color Top, Color Bottom);

    // From outside to inside, lit from above.
    private static readonly Layer[] bevel =
    [
        new(0, Color.Hex("3a2110"), Color.Hex("1c0f07")),
        new(1, Color.Hex("eab377"), Color.Hex("7d4f2a")),
        new(2.2f, Color.Hex("a86c3a"), Color.Hex("54341b")),
        new(3.2f, Color.Hex("5f3a1f"), Color.Hex("3a2110")),
    ];
    private static readonly Color grain = Color.Hex("d89a60").Fade(0.6f);

    /// <summary>0 to 1: how much its edge and its rhombi stand out. The less a line matters, the quieter is its board.</summary>
    [Copied] public float strength { get; set { if (field == value) return; field = value; Redraw(); } } = GameplayHudTheme.PromptStrength;

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        DrawFace(mesh, area);
        DrawBevel(mesh, area);
        foreach (var x in (ReadOnlySpan<float>)[area.X + RhombusPlace, area.X + area.Width - RhombusPlace])
            CarvedRim.DrawRhombus(mesh, new(x, area.Center.Y), Rhombus, strength * Color.A);
    }

    private void DrawFace(UiMesh mesh, Rect area)
    {
        var face = bevel[^1];
        var first = mesh.Count;
        for (var i = 0; i < 2 * (Parts + 1); i++)
        {
            Add(mesh, area, i, face);
            if (i > 1) mesh.Triangle(first, first + i - 1, first + i);
        }
        WoodGrain.Draw(mesh, CarvedRim.Grown(area, -face.In), new((int)area.Width), grain.Fade(Color.A));
    }

    private void DrawBevel(UiMesh mesh, Rect area)
    {
        for (var i = 0; i <= 2 * (Parts + 1); i++)
        {
            foreach (var layer in bevel) Add(mesh, area, i, layer);
            if (i > 0) CarvedRim.Join(mesh, bevel.Length);
        }
    }

    /// <summary>A point of the outline: from the upper right round that end, then round the left one.</summary>
    private void Add(UiMesh mesh, Rect area, int i, Layer layer)
    {
        var end = i / (Parts + 1) % 2;
        var (sin, cos) = MathF.SinCos((0.5f - end - i % (Parts + 1) / (float)Parts) * MathF.PI);
        var x = end == 0 ? area.X + area.Width - Bow : area.X + Bow;
        var at = new Vector2(x + cos * (Bow - layer.In), area.Center.Y + sin * (area.Height / 2 - layer.In));
        var height = (at.Y - area.Y) / area.Height;
        var face = Color.Lerp(bevel[^1].Bottom, bevel[^1].Top, height);
        var isOutline = layer.In == 0;
        var color = Color.Lerp(layer.Bottom, layer.Top, height);
        mesh.Point(at, (isOutline ? color : Color.Lerp(face, color, strength)).Fade(Color.A));
    }
}
