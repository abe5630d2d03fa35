namespace Zumel.Interface;

/// <summary>What the name of the game is written on: a painted crest as over the windows of the house, with lace below and snow on top.</summary>
public class TitleCrest : LineArt
{
    private const int Slices = 48;
    private const int Teeth = 13;
    private const float Foot = 14;
    private const float Shoulder = 70;
    private const float Rise = 22;          // heights: of its lower edge, of its ends, and of the peak above them
    private static readonly Color paint = Color.Hex("3f86a8");
    private static readonly Color shade = Color.Hex("24526e");
    private static readonly Color lace = Color.Hex("f2e6cf");
    private static readonly Color snowShade = Color.Hex("c3d6ee");

    protected override bool Stretches => true;

    protected override void Draw()
    {
        ink = lace;
        for (var i = 0; i < Teeth; i++)
        {
            var x = 4 + 92 * (i + 0.5f) / Teeth;
            var half = 42f / Teeth;
            Poly((x - half, Foot + 1), (x - half, Foot - 6), (x, 0), (x + half, Foot - 6), (x + half, Foot + 1));
        }
        Band(shade, 1, _ => Foot, Top);
        Band(paint, 2.6f, _ => Foot + 4, x => Top(x) - 4);
        Band(snowShade, 0, x => Top(x) - Snow(x) * (0.8f + 0.4f * MathF.Sin(x / 2.6f)), Top);
        Band(Color.White, 0, x => Top(x) - Snow(x) * (0.4f + 0.4f * MathF.Sin(x / 2.6f)), x => Top(x) + Snow(x));
    }

    /// <summary>A wave from each end up to the middle.</summary>
    private static float Top(float x) => Shoulder + Rise * Maths.Smooth(1 - MathF.Abs(x - 50) / 50);

    private static float Snow(float x) => 7 * MathF.Sqrt(MathF.Min(1, MathF.Min(x, 100 - x) / 6));

    private void Band(Color color, float inset, Func<float, float> low, Func<float, float> high)
    {
        ink = color;
        for (var i = 0; i < Slices; i++)
        {
            var from = Maths.Lerp(inset, 100 - inset, (float)i / Slices);
            var to = Maths.Lerp(inset, 100 - inset, (i + 1f) / Slices);
            Poly((from, low(from)), (to, low(to)), (to, high(to)), (from, high(from)));
        }
    }
}
