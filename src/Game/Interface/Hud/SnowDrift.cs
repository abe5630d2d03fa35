namespace Zumel.Interface;

/// <summary>Thin snow along the upper edge of a board and over its crown: here it has gathered, there the wind has blown it off.</summary>
internal static class SnowDrift
{
    private const float Step = 4.5f;            // from one row of points to the next
    private const float Bare = 0.3f;            // of the highest heap: what would be lower is blown off
    private const float Thinnest = 0.35f;
    private const float End = 18;               // so far from both ends it runs out
    private const float Overlap = 1.6f;         // over the edge, or it would seem to float
    private const float SoftEdge = 0.8f;
    private const float Shadow = 2.6f;          // below that, on the wood
    private const float Steepness = 1.6f;       // it slides from slopes
    private const float OnCrown = 0.4f;         // of its height: up there the wind blows harder
    private static readonly Color light = Color.Hex("ffffff");
    private static readonly Color shade = Color.Hex("b3c0e4");
    private static readonly Color dark = Color.Hex("1a0d05");

    /// <summary>Where it gathers: long waves with shorter ones in them.</summary>
    private readonly record struct Wind(float Length, float Phase, float ShortPhase, float FinePhase)
    {
        private const float FineLength = 17;

        /// <summary>0 to 1.</summary>
        public float HeapAt(float x)
        {
            var turn = Phase + x * MathF.Tau / Length;
            var wave = MathF.Sin(turn + 0.7f * MathF.Cos(turn));        // steep on one side
            var shorter = MathF.Sin(ShortPhase + wave + x * MathF.Tau / (0.37f * Length));
            var fine = MathF.Sin(FinePhase + x * MathF.Tau / FineLength);
            return 0.5f + 0.25f * wave + 0.19f * shorter + 0.06f * fine;
        }
    }

    /// <param name="ends">So much of both ends stays free.</param>
    public static void Draw(UiMesh mesh, Rect board, float ends, float height, Dice dice, float opacity)
    {
        var wind = new Wind(dice.Range(110f, 220), dice.Range(0, MathF.Tau), dice.Range(0, MathF.Tau), dice.Range(0, MathF.Tau));
        var length = board.Width - 2 * ends;
        var parts = Math.Max(8, (int)(length / Step));
        var wasBare = true;
        for (var i = 0; i <= parts; i++)
        {
            var x = board.X + ends + length * i / parts;
            var crown = WindowCrown.HeightAt(board, x);
            var slope = MathF.Abs(WindowCrown.HeightAt(board, x + 1) - WindowCrown.HeightAt(board, x - 1)) / 2;
            var runsOut = MathF.Min(1, MathF.Min(i, parts - i) * Step / End);
            var held = MathF.Max(0, 1 - Steepness * slope) * Maths.Lerp(1, OnCrown, crown / WindowCrown.HeightOn(board));
            var thick = height * runsOut * held * MathF.Max(0, wind.HeapAt(x) - Bare) / (1 - Bare);
            var upper = board.Y + board.Height + crown;
            var lower = upper - MathF.Min(Overlap, thick);

            mesh.Point(new(x, lower - Shadow), dark.Fade(0));
            mesh.Point(new(x, lower), dark.Fade(0.6f * opacity * MathF.Min(1, thick / 2)));
            mesh.Point(new(x, lower + MathF.Min(SoftEdge, thick / 2)), shade.Fade(opacity));
            mesh.Point(new(x, upper + thick), light.Fade(opacity));
            var isBare = thick < Thinnest;
            if (i > 0 && !(isBare && wasBare)) mesh.Strip(4);
            wasBare = isBare;
        }
    }
}
