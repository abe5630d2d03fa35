namespace Zumel.Interface;

/// <summary>The father's boots in the embers: one print after another flares up and cools, on the way from his face to the sign of his chase.</summary>
public class BootPrints : LineArt
{
    private const int Count = 4;
    private const float StepsPerSecond = 3.2f;      // two with each beat of the embers
    private const float First = -84;                // the middle of the first print
    private const float Stride = 90;
    private const float Aside = 24;                 // of the left and the right foot from the line that he walks
    private const float Outwards = 0.16f;           // so far his toes point away from it

    private static readonly Color cool = Color.Hex("a32a12");
    private static readonly Color hot = Color.Hex("ffc56e");

    /// <summary>The last print is left out, where another sign stands.</summary>
    [Copied] public bool isShort { get; set { if (field == value) return; field = value; Redraw(); } }

    protected override void Frame() => Redraw();

    protected override void Draw()
    {
        var step = (float)(Time.RealNow * StepsPerSecond % Count);
        for (var i = 0; i < Count - (isShort ? 1 : 0); i++)
        {
            var age = (step - i + Count) % Count / Count;
            ink = Color.Lerp(cool, hot, (1 - age) * (1 - age));
            DrawBoot(First + i * Stride, side: i % 2 == 0 ? 1 : -1);
        }
    }

    private void DrawBoot(float x, int side)
    {
        Circle(x + 20, At(20), 19);
        Poly((x + 20, At(20) + 19), (x + 20, At(20) - 19), (x - 14, At(-14) - 11), (x - 14, At(-14) + 11));
        Circle(x - 34, At(-34), 12);                // the heel
        Poly((x - 34, At(-34) + 12), (x - 34, At(-34) - 12), (x - 22, At(-22) - 12), (x - 22, At(-22) + 12));

        float At(float along) => 50 + side * (Aside + Outwards * along);
    }
}
