namespace Zumel.Interface;

/// <summary>A round hollow in a carved board, with a star cut into its ground. What belongs there covers it.</summary>
public class CarvedHollow : LineArt
{
    private static readonly Color shadow = Color.Hex("120a05").Fade(0.55f);      // of the edge above, which takes the light
    private static readonly Color light = Color.Hex("c98a52").Fade(0.5f);
    private static readonly Color ground = Color.Hex("2a180c").Fade(0.85f);
    private static readonly Color cut = Color.Hex("a8713f").Fade(0.45f);

    protected override void Draw()
    {
        Use(shadow);
        Circle(50, 52, 44, 40);
        Use(light);
        Circle(50, 48, 44, 40);
        Use(ground);
        Circle(50, 50, 43, 40);
        Use(cut);
        for (var ray = 0; ray < 8; ray++)
        {
            var length = ray % 2 == 0 ? 26 : 15;
            var (sin, cos) = MathF.SinCos(ray * MathF.Tau / 8);
            Poly((50 + 4 * cos, 50 + 4 * sin), (50 + 12 * cos - 4 * sin, 50 + 12 * sin + 4 * cos),
                (50 + length * cos, 50 + length * sin), (50 + 12 * cos + 4 * sin, 50 + 12 * sin - 4 * cos));
        }
    }

    private void Use(Color color) => ink = color.Fade(Color.A);
}
