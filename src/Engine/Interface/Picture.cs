/*
 * Draws a sprite or a plain area into the mesh that Graphic keeps. A changed property calls
 * Redraw, and the next Shape then runs Draw, which fits the area, finds the sprite's part of the
 * texture and picks a way to fill by Kind. Places and texture coordinates are cut by the same
 * shares, so a partly filled picture is uncovered, not squeezed.
 */
namespace Zumel.Engine;

/// <summary>A sprite or, without one, a plain area.</summary>
public class Picture : Graphic
{
    [Copied] public Sprite? Sprite { get; set { if (field == value) return; field = value; Redraw(); } }
    [Copied] public PictureKind Kind { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>The share that shows of a filled one.</summary>
    [Copied] public float Amount { get; set { if (field == value) return; field = value; Redraw(); } } = 1;
    [Copied] public bool KeepsAspect { get; set { if (field == value) return; field = value; Redraw(); } }

    /// <summary>
    /// Null makes InterfaceService use the white corner of the letters' texture and ignore the
    /// coordinates drawn here.
    /// </summary>
    internal override Texture? Texture => Sprite?.Texture;
    /// <summary>
    /// The sweep can end in a slanting edge, which needs softening; the other kinds are made of
    /// upright boxes.
    /// </summary>
    protected override bool IsSoft => Kind == PictureKind.FilledRound;

    protected override void Draw(UiMesh mesh)
    {
        var area = Rect.Local;
        if (KeepsAspect && Sprite is { } sprite && area.Height > 0 && sprite.Area.Height > 0)
        {
            // A sprite of 200 by 100 in an area of 300 by 100 has aspect 2: it becomes 200 by 100
            // and moves 50 to the right, into the middle.
            var aspect = sprite.Area.Width / sprite.Area.Height;
            var width = MathF.Min(area.Width, area.Height * aspect);
            var height = MathF.Min(area.Height, area.Width / aspect);
            area = new(area.X + (area.Width - width) / 2, area.Y + (area.Height - height) / 2, width, height);
        }
        var uv = UvOf(Sprite);
        var amount = Math.Clamp(Amount, 0, 1);
        switch (Kind)
        {
            // Without a sprite or a border there is nothing to slice, and the default case draws
            // one box.
            case PictureKind.Sliced when Sprite != null && Sprite.Border != default: DrawSliced(mesh, area, uv, Sprite); break;
            case PictureKind.FilledRight:
                mesh.Box(area with { Width = area.Width * amount }, uv with { Width = uv.Width * amount }, Color);
                break;
            case PictureKind.FilledRound: DrawRound(mesh, area, uv, amount); break;
            default: mesh.Box(area, uv, Color); break;
        }
    }

    private static Rect UvOf(Sprite? sprite)
    {
        if (sprite == null) return default;
        var area = sprite.Area;
        var width = sprite.Texture.Width;
        var height = sprite.Texture.Height;
        // From pixels to shares of the texture: x 64 and width 32 in a texture 256 wide give 0.25
        // and 0.125.
        return new(area.X / width, area.Y / height, area.Width / width, area.Height / height);
    }

    private void DrawSliced(UiMesh mesh, Rect area, Rect uv, Sprite sprite)
    {
        // The borders keep their size until there is no room for them.
        var border = sprite.Border;
        // One factor for both directions keeps the corners in proportion. Borders of 20 and 20 in
        // a width of 30 give 0.75 if the height has room: 15 a side and nothing between. The inner
        // Max avoids dividing by zero.
        var shrink = MathF.Min(1, MathF.Min(area.Width / MathF.Max(1, border.X + border.Z), area.Height / MathF.Max(1, border.Y + border.W)));
        var perPixel = new Vector2(uv.Width / sprite.Area.Width, uv.Height / sprite.Area.Height);
        Span<float> x = [area.X, area.X + border.X * shrink, area.X + area.Width - border.Z * shrink, area.X + area.Width];
        Span<float> y = [area.Y, area.Y + border.Y * shrink, area.Y + area.Height - border.W * shrink, area.Y + area.Height];
        // These use the full border, so a shrunken corner still shows its whole picture.
        Span<float> u = [uv.X, uv.X + border.X * perPixel.X, uv.X + uv.Width - border.Z * perPixel.X, uv.X + uv.Width];
        Span<float> v = [uv.Y, uv.Y + border.Y * perPixel.Y, uv.Y + uv.Height - border.W * perPixel.Y, uv.Y + uv.Height];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
                mesh.Box(new(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]),
                    new(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]), Color);
    }

    /// <summary>Clockwise from the top, as a clock hand sweeps the rectangle.</summary>
    private void DrawRound(UiMesh mesh, Rect area, Rect uv, float amount)
    {
        const int parts = 48;                   // a multiple of 8: the corners of the rectangle are among the points
        if (amount <= 0) return;
        var middle = Add(default);
        var last = Add(new(0, 1));
        for (var i = 1; i <= parts; i++)
        {
            // The last step is cut short: amount 0.3 takes 14 full steps of 1/48, then ends at 0.3
            // instead of 15/48.
            var share = MathF.Min(i / (float)parts, amount);
            var (sin, cos) = MathF.SinCos(share * MathF.Tau);
            // Dividing by the larger part pushes the point from the circle onto the square: at 45
            // degrees it becomes (1, 1).
            var next = Add(new Vector2(sin, cos) / MathF.Max(MathF.Abs(sin), MathF.Abs(cos)));
            mesh.Triangle(middle, last, next);
            last = next;
            if (share >= amount) break;
        }

        int Add(Vector2 at)                     // -1..1 from the middle
        {
            var share = (at + Vector2.One) / 2;
            return mesh.Point(new(area.X + area.Width * share.X, area.Y + area.Height * share.Y), Color,
                new(uv.X + uv.Width * share.X, uv.Y + uv.Height * share.Y));
        }
    }
}
