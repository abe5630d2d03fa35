using System.Runtime.InteropServices;
using SkiaSharp;

namespace Zumel.Engine;

/// <summary>Every letter drawn once for each size it is shown in, on one texture. White everywhere: only the cover differs.</summary>
internal static class GlyphAtlas
{
    private const int FirstSize = 1024;
    private const int LargestSize = 4096;
    private const int Gap = 1;
    private const uint ClearWhite = 0x00ffffff;
    private const int Blank = 4;                // a white square in the corner, for plain areas
    private static readonly Dictionary<(Font, ushort, float, float), Glyph> glyphs = [];
    private static readonly SKPaint paint = new() { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round };
    private static Texture? texture;
    private static int x;
    private static int y;
    private static int rowHeight;

    /// <summary>Where its picture lies on the texture and, in pixels, from the pen.</summary>
    public readonly record struct Glyph(Rect Uv, Vector2 At, Vector2 Size);

    /// <summary>Another one when every letter lies elsewhere than before.</summary>
    public static int Generation { get; private set; } = 1;

    public static Texture Texture => texture ??= Begin(FirstSize);
    public static Vector2 White => new(Blank / 2f / Texture.Width);

    /// <param name="size">In pixels.</param>
    /// <param name="stroke">Pixels the letter is grown by, for outlines.</param>
    public static Glyph Get(Font font, ushort glyph, float size, float stroke)
    {
        if (glyphs.TryGetValue((font, glyph, size, stroke), out var known)) return known;
        using var pen = new SKFont(font.Face, size) { Hinting = SKFontHinting.None, Subpixel = true, Edging = SKFontEdging.Antialias };
        using var outline = pen.GetGlyphPath(glyph);
        return glyphs[(font, glyph, size, stroke)] = outline == null || outline.IsEmpty ? default : Draw(outline, stroke);
    }

    public static void Clear()
    {
        glyphs.Clear();
        texture = null;
        Generation++;
    }

    private static Glyph Draw(SKPath outline, float stroke)
    {
        var bounds = outline.Bounds;
        var left = (int)MathF.Floor(bounds.Left - stroke) - Gap;
        var top = (int)MathF.Floor(bounds.Top - stroke) - Gap;
        var width = (int)MathF.Ceiling(bounds.Right + stroke) + Gap - left;
        var height = (int)MathF.Ceiling(bounds.Bottom + stroke) + Gap - top;
        var (atX, atY) = Take(width, height);

        using var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Alpha8, SKAlphaType.Premul));
        using var canvas = new SKCanvas(picture);
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(-left, -top);
        paint.Style = stroke > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        paint.StrokeWidth = stroke * 2;
        canvas.DrawPath(outline, paint);

        var cover = picture.GetPixelSpan();
        var side = Texture.Width;
        for (var row = 0; row < height; row++)          // the texture's lowest row comes first
            for (var column = 0; column < width; column++)
                Texture.Pixels[((atY + height - 1 - row) * side + atX + column) * 4 + 3] = cover[row * picture.RowBytes + column];
        Texture.Changed(atX, atY, width, height);
        return new(new((float)atX / side, (float)atY / side, (float)width / side, (float)height / side),
            new(left, -top - height), new(width, height));
    }

    private static (int X, int Y) Take(int width, int height)
    {
        if (x + width > Texture.Width)
        {
            x = 0;
            y += rowHeight;
            rowHeight = 0;
        }
        if (y + height > Texture.Height)
        {
            // Full: a larger one, or the same size again with only what is still shown.
            var larger = Math.Min(LargestSize, Texture.Width * 2);
            Clear();
            texture = Begin(larger);
        }
        var place = (x, y);
        x += width;
        rowHeight = Math.Max(rowHeight, height);
        return place;
    }

    private static Texture Begin(int size)
    {
        var empty = new Texture(size, size) { Name = "Letters" };
        var pixels = empty.Pixels;
        MemoryMarshal.Cast<byte, uint>(pixels.AsSpan()).Fill(ClearWhite);
        for (var row = 0; row < Blank; row++)
            for (var column = 0; column < Blank; column++) pixels[(row * size + column) * 4 + 3] = 255;
        empty.Changed();
        x = Blank + Gap;
        y = 0;
        rowHeight = Blank + Gap;
        return empty;
    }
}
