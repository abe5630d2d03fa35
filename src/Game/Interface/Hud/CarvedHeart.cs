namespace Zumel.Interface;

/// <summary>A life of the boy: a heart carved of bone, with a round belly and a red edge.</summary>
public class CarvedHeart : GameplayHudIcon
{
    private const int Points = 40;
    private const float Scale = 2.95f;
    private const float Belly = 0.8f;           // of the whole heart
    private static readonly Color edge = Color.Hex("241207");
    private static readonly Color red = Color.Hex("c8452f");

    public CarvedHeart() => glyph = GameplayHudGlyph.Heart;

    protected override void Draw()
    {
        var bone = Color;
        ink = edge.Fade(0.8f * bone.A);
        Heart(1.14f, 48.5f);
        ink = Color.Lerp(bone, red with { A = bone.A }, 0.8f);
        shade = 0.25f;
        Heart(1, 50);
        ink = bone;
        shade = 0.14f;
        Heart(Belly, 52);
        shade = 0;
        ink = Color.White.Fade(0.9f * bone.A);
        Stroke((29, 68), (35, 74), 7);
    }

    private void Heart(float size, float middle)
    {
        Span<(float, float)> points = stackalloc (float, float)[Points + 2];
        points[0] = (50, middle);
        for (var i = 0; i <= Points; i++)
        {
            var turn = i * MathF.Tau / Points;
            var sin = MathF.Sin(turn);
            var up = 13 * MathF.Cos(turn) - 5 * MathF.Cos(2 * turn) - 2 * MathF.Cos(3 * turn) - MathF.Cos(4 * turn);
            points[i + 1] = (50 + Scale * size * 16 * sin * sin * sin, middle + Scale * size * (up + 2.5f));
        }
        Poly(points);
    }
}
