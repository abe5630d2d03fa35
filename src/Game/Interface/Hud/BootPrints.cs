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

    private static readonly Color cool = Color.Hex("d96a3c");
    private static readonly Color hot = Color.Hex("ffdc9c");

    // From heel to toe, as the tread has left them: how far along the sole, and half its width there.
    private static readonly (float Along, float Half)[][] treads =
    [
        [(-45, 5), (-41, 10), (-35, 13), (-23, 13)],
        [(-17, 12), (-6, 14.5f)],
        [(-2, 15.5f), (9, 18)],
        [(13, 18.5f), (23, 18.5f)],
        [(27, 17.5f), (34, 14), (39, 8.5f), (41, 3)],
    ];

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
        Span<(float, float)> outline = stackalloc (float, float)[8];
        foreach (var tread in treads)
        {
            for (var i = 0; i < tread.Length; i++)
            {
                var (along, half) = tread[i];
                var middle = 50 + side * (Aside + Outwards * along);
                outline[i] = (x + along, middle + half);
                outline[2 * tread.Length - 1 - i] = (x + along, middle - half);
            }
            Poly(outline[..(2 * tread.Length)]);
        }
    }
}
