using System.Globalization;

namespace Zumel.Engine;

/// <summary>As on the screen (sRGB), 0 to 1; more shines.</summary>
public record struct Color(float R, float G, float B, float A = 1)
{
    public float R = R;
    public float G = G;
    public float B = B;
    public float A = A;

    public static Color White => new(1, 1, 1);
    public static Color Black => new(0, 0, 0);
    public static Color Clear => default;

    /// <summary>From "rrggbb" or "rrggbbaa", with or without a #.</summary>
    public static Color Hex(string hex)
    {
        var digits = hex.AsSpan().TrimStart('#');
        if (digits.Length is 6 or 8 && uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var all))
        {
            if (digits.Length == 6) all = all << 8 | 255;
            return new((all >> 24) / 255f, (all >> 16 & 255) / 255f, (all >> 8 & 255) / 255f, (all & 255) / 255f);
        }
        Log.Error($"\"{hex}\" is no colour.");
        return White;
    }

    public readonly Color Fade(float alpha) => this with { A = A * alpha };

    public static Color Lerp(Color a, Color b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
    }
}
