namespace Zumel.Interface;

/// <summary>
/// Snow along the upper edge of a board, in one heap or a few: thick and uneven, with blunt ends, and lobes that sag over the edge, under
/// which it throws a shadow on the wood. Each throw of the dice lays it differently.
/// </summary>
internal static class LyingSnow
{
    private const float LongestShare = 0.45f;   // of a heap, of the board's length
    private const float ShortestShare = 0.3f;   // of the longest one's length; between them lies at least half of that
    private const float Step = 3;               // from one row of points to the next
    private const float BluntEnd = 1.1f;        // of its height
    private const float Flush = 0.2f;           // likewise, below the edge on which it lies,
    private const float Overhang = 0.6f;        // and more where it sags
    private const float Shadow = 0.4f;          // likewise
    private const float Slope = 0.25f;          // so much thinner it is, half its length from where it is thickest
    private const float SoftEdge = 0.8f;
    private static readonly Color light = Color.Hex("ffffff");
    private static readonly Color body = Color.Hex("e4ebfa");
    private static readonly Color shade = Color.Hex("93a5d6");
    private static readonly Color dark = Color.Hex("1a0d05");

    public static void Draw(UiMesh mesh, Rect area, float height, Dice dice, float opacity)
    {
        var longest = LongestShare * area.Width;
        var shortest = ShortestShare * longest;
        var end = area.X + area.Width - dice.Range(4, 14f);
        var from = area.X + dice.Range(4, 26f);
        while (end - from > shortest)
        {
            var length = MathF.Min(end - from, dice.Range(shortest, longest));
            var thickness = Maths.Lerp(0.65f, 1, (length - shortest) / (longest - shortest));
            Lay(mesh, from, from + length, area.Y + area.Height, height * thickness, dice, opacity);
            from += length + shortest * dice.Range(0.5f, 1.5f);
        }
    }

    private static void Lay(UiMesh mesh, float from, float to, float edge, float height, Dice dice, float opacity)
    {
        var clump = dice.Range(24, 38f);            // its width
        var phase = dice.Range(0, MathF.PI);
        var sag = dice.Range(0, MathF.Tau);
        var summit = dice.Range(-0.6f, 0.6f);       // where it is thickest, from one end (-1) to the other (1)
        var parts = Math.Max(10, (int)((to - from) / Step));
        for (var i = 0; i <= parts; i++)
        {
            var along = -MathF.Cos(MathF.PI * i / parts);       // closer together towards the ends
            var x = Maths.Lerp(from, to, (along + 1) / 2);
            var inwards = MathF.Min(1, MathF.Min(x - from, to - x) / (BluntEnd * height));
            var round = MathF.Sqrt(inwards * (2 - inwards));
            var thick = height * round * (1 - Slope * MathF.Abs(along - summit));

            var lump = 0.5f + 0.3f * MathF.Sin(phase + x * MathF.Tau / clump) + 0.2f * MathF.Sin(2 * phase + x * MathF.Tau / (0.43f * clump));
            var drip = MathF.Max(0, MathF.Sin(sag + x * MathF.Tau / (1.9f * clump)));
            var upper = edge + thick * (0.8f + 0.7f * lump);
            var lower = edge - thick * (Flush + Overhang * drip * drip * (3 - 2 * drip));
            var soft = MathF.Min(SoftEdge, (upper - lower) / 4);

            mesh.Point(new(x, lower - Shadow * thick), dark.Fade(0));
            mesh.Point(new(x, lower), dark.Fade(0.6f * opacity * round));
            mesh.Point(new(x, lower + soft), shade.Fade(opacity));
            mesh.Point(new(x, Maths.Lerp(lower, upper, 0.45f)), Color.Lerp(shade, body, 0.5f + 0.5f * lump).Fade(opacity));
            mesh.Point(new(x, upper), light.Fade(opacity));
            if (i > 0) mesh.Strip(5);
        }
    }
}
