namespace Zumel.Hiding;

/// <summary>The sign for a place where nobody sees him.</summary>
internal sealed class CrossedEyeGraphic : LineArt
{
    private const int Segments = 20;

    protected override void Draw()
    {
        for (var i = 0; i < Segments; i++)
        {
            Stroke(Lid(i, 24), Lid(i + 1, 24), 4);
            Stroke(Lid(i, -24), Lid(i + 1, -24), 4);
            Stroke(Iris(i), Iris(i + 1), 4);
        }
        Stroke((20, 20), (80, 80), 5);
    }

    private static (float X, float Y) Iris(int point) =>
        (50 + 10 * MathF.Cos(MathF.Tau * point / Segments), 50 + 10 * MathF.Sin(MathF.Tau * point / Segments));

    private static (float X, float Y) Lid(int point, float height) =>
        (15 + 70f * point / Segments, 50 + height * MathF.Sin(MathF.PI * point / Segments));
}
