namespace Zumel.Interface;

/// <summary>
/// A line of snow along the upper edge of a board: it runs out softly at its ends, hangs over the edge in one place and throws a small
/// shadow on the wood. Each throw of the dice lays another.
/// </summary>
internal static class LyingSnow
{
    private const float Step = 8;               // from one pair of points to the next
    private const float HangWidth = 18;         // half of it
    private const float Shadow = 0.45f;         // of the snow's height
    private const float SoftEdge = 1.2f;
    private const float Thin = 0.25f;           // of its height: there the wood shows through
    private static readonly Color light = Color.Hex("ffffff");
    private static readonly Color shade = Color.Hex("aebfe6");
    private static readonly Color dark = Color.Hex("1a0d05");

    public static void Draw(UiMesh mesh, Rect area, float height, Dice dice, float opacity)
    {
        var from = area.X + dice.Range(2, 16f);
        var to = area.X + area.Width - dice.Range(2, 16f);
        var (rise, fall) = (dice.Range(0.1f, 0.34f), dice.Range(0.1f, 0.34f));         // shares of its length in which it grows thick
        var (heap, drop) = (dice.Range(0, MathF.Tau), dice.Range(0, MathF.Tau));
        var (heapLength, dropLength) = (dice.Range(19, 40f), dice.Range(12, 24f));
        var hangsAt = Maths.Lerp(from, to, dice.Range(0.25f, 0.75f));
        var parts = Math.Max(12, (int)(area.Width / Step));

        for (var i = 0; i <= parts; i++)
        {
            var (x, lower, upper) = At(i);
            var thick = Thickness(i);
            var soft = MathF.Min(SoftEdge, height * thick);
            mesh.Point(new(x, lower - soft - Shadow * height * thick), dark.Fade(0));
            mesh.Point(new(x, lower - soft), dark.Fade(0.5f * opacity * thick));
            var cover = opacity * Math.Min(1, thick / Thin);        // or it would end in a hard line
            mesh.Point(new(x, lower), shade.Fade(cover));
            mesh.Point(new(x, upper - soft), light.Fade(cover));
            mesh.Point(new(x, upper), light.Fade(0));
            if (i > 0) Join();
        }

        // With the points before them.
        void Join()
        {
            const int rows = 5;
            for (var row = mesh.Count - rows; row < mesh.Count - 1; row++)
            {
                mesh.Triangle(row - rows, row - rows + 1, row + 1);
                mesh.Triangle(row - rows, row + 1, row);
            }
        }

        float Thickness(int i)
        {
            var share = i / (float)parts;
            return Maths.Smooth(Math.Min(1, share / rise)) * Maths.Smooth(Math.Min(1, (1 - share) / fall));
        }

        (float X, float Lower, float Upper) At(int i)
        {
            var x = Maths.Lerp(from, to, i / (float)parts);
            var away = (x - hangsAt) / HangWidth;
            var hang = 0.25f + 0.16f * MathF.Sin(drop + x / dropLength) + 0.42f * MathF.Exp(-away * away);
            var top = 0.74f + 0.16f * MathF.Sin(heap + x / heapLength) + 0.1f * MathF.Sin(drop + x / (2.7f * heapLength));
            var thick = height * Thickness(i);
            return (x, area.Y + area.Height - thick * hang, area.Y + area.Height + thick * top);
        }
    }
}
