namespace Zumel.Interface;

/// <summary>
/// A round hollow in a carved board, with a star cut into its ground. What belongs there covers it. While the father follows a noise,
/// an ear glows in it.
/// </summary>
public class CarvedHollow : LineArt
{
    private static readonly Color shadow = Color.Hex("120a05").Fade(0.55f);      // of the edge above, which takes the light
    private static readonly Color light = Color.Hex("c98a52").Fade(0.5f);
    private static readonly Color ground = Color.Hex("2a180c").Fade(0.85f);
    private static readonly Color cut = Color.Hex("a8713f").Fade(0.45f);

    private static readonly Color ember = Color.Hex("ffb84d");

    [Copied] public bool IsListening { get; set { if (field == value) return; field = value; Redraw(); } }

    protected override void Draw()
    {
        Use(shadow);
        Circle(50, 52, 44, 40);
        Use(light);
        Circle(50, 48, 44, 40);
        Use(ground);
        Circle(50, 50, 43, 40);
        if (IsListening) DrawEar();
        else DrawStar();
    }

    private void DrawStar()
    {
        Use(cut);
        for (var ray = 0; ray < 8; ray++)
        {
            var length = ray % 2 == 0 ? 26 : 15;
            var (sin, cos) = MathF.SinCos(ray * MathF.Tau / 8);
            Poly((50 + 4 * cos, 50 + 4 * sin), (50 + 12 * cos - 4 * sin, 50 + 12 * sin + 4 * cos),
                (50 + length * cos, 50 + length * sin), (50 + 12 * cos + 4 * sin, 50 + 12 * sin - 4 * cos));
        }
    }

    private void DrawEar()
    {
        Use(ember);
        Bow((42, 60), 20, from: 190, to: -35, width: 5.5f);
        Stroke((58, 48), (50, 37), 5.5f);
        Stroke((50, 37), (47, 26), 5.5f);
        Bow((39, 26), 8, from: 0, to: -160, width: 5.5f);
        Bow((42, 60), 9, from: 170, to: -70, width: 4.5f);
        Bow((42, 60), 33, from: 28, to: -32, width: 4.5f);      // the noise
    }

    private void Bow((float X, float Y) middle, float radius, float from, float to, float width)
    {
        const int pieces = 10;
        for (var i = 0; i < pieces; i++) Stroke(At(i), At(i + 1), width);

        (float, float) At(int i)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Maths.Lerp(from, to, (float)i / pieces)));
            return (middle.X + radius * cos, middle.Y + radius * sin);
        }
    }

    private void Use(Color color) => ink = color.Fade(Color.A);
}
