namespace Zumel.Interface;

/// <summary>Soft heaps along the upper edge of a board, thinner towards its ends.</summary>
internal static class LyingSnow
{
    private static readonly Color light = Color.Hex("ffffff");
    private static readonly Color shade = Color.Hex("c3d6ee");

    public static void Draw(UiMesh mesh, Rect area, float height, Dice dice, float opacity)
    {
        var top = area.Y + area.Height;
        var parts = Math.Max(12, (int)(area.Width / 9));
        var phase = dice.Range(0, 6f);
        var other = dice.Range(0, 6f);
        var from = area.X + dice.Range(3, 14f);
        var to = area.X + area.Width - dice.Range(3, 14f);
        for (var i = 0; i <= parts; i++)
        {
            var share = i / (float)parts;
            var round = MathF.Sqrt(MathF.Max(0, MathF.Sin(share * MathF.PI)));
            var heap = 0.75f + 0.25f * MathF.Sin(phase + share * area.Width / 34);
            var hang = 0.4f + 0.35f * MathF.Sin(other + share * area.Width / 21);
            var x = from + (to - from) * share;
            mesh.Point(new(x, top - height * hang * round), shade.Fade(opacity));
            mesh.Point(new(x, top + height * heap * round), light.Fade(opacity));
            if (i > 0) mesh.Bridge();
        }
    }
}
