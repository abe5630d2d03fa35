namespace Zumel.Interface;

/// <summary>The father as the HUD shows him: a fur hat, a moustache, and brows that tell his mood.</summary>
public class MoodFace : LineArt
{
    public const int Stages = 5;

    private const float Roundness = 0.3f;

    private static readonly Color fur = Color.Hex("6f6468");
    private static readonly Color furLight = Color.Hex("9d9092");
    private static readonly Color skin = Color.Hex("efb48e");
    private static readonly Color nose = Color.Hex("e0916c");
    private static readonly Color hair = Color.Hex("4a2616");
    private static readonly Color flush = Color.Hex("d9543c");
    private static readonly Color ties = Color.Hex("d23b2e");
    private static readonly Color mouth = Color.Hex("7c1f1c");
    private static readonly Color dark = Color.Hex("2a1a14");

    /// <summary>From 0, furious, to 4, delighted.</summary>
    [Copied] public int stage { get; set { if (field == value) return; field = value; Redraw(); } }

    protected override void Draw()
    {
        shade = Roundness;
        Use(ties);
        Stroke((12, 30), (9, 14), 3.5f);
        Stroke((88, 30), (91, 14), 3.5f);
        Use(fur);
        Stroke((20, 66), (13, 35), 17);
        Stroke((80, 66), (87, 35), 17);
        Circle(50, 66, 33, 36);
        Use(Color.Lerp(flush, skin, stage switch { 0 => 0.45f, 1 => 0.78f, _ => 1 }));
        Circle(50, 40, 31, 36);
        Use(dark.Fade(0.3f));                   // his hat throws a shadow
        Stroke((27, 60), (73, 60), 9);
        Use(furLight);
        for (var x = 28; x <= 72; x += 11) Stroke((x, 68), (50 + (x - 50) * 1.12f, 88), 14);      // the peak, in tufts

        Use(flush.Fade(stage >= 3 ? 0.5f : 0));  // kindness shows on his cheeks
        Circle(28, 37, 7);
        Circle(72, 37, 7);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1]) DrawEye(side);
        Use(nose);
        Circle(50, 36, 7.5f, 20);
        Use(Color.White.Fade(0.45f));
        Circle(48, 39, 2.2f, 12);
        DrawMouth();
        Use(hair);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            Stroke((50, 28), (50 + side * 19, 25), 11);
            Stroke((50 + side * 19, 25), (50 + side * 31, 30 + 2 * stage), 6.5f);
        }
        ink = Color;
    }

    private void DrawEye(int side)
    {
        var x = 50 + side * 12;
        if (stage == 4)
        {
            Use(dark);                          // he beams
            Stroke((x - 6, 43), (x, 49), 4);
            Stroke((x, 49), (x + 6, 43), 4);
        }
        else
        {
            Use(Color.White);
            Circle(x, 46, 7, 20);
            Use(dark);
            Circle(x - side * 1.5f, 45, 3.3f, 14);
        }

        // Angry brows fall towards the nose, kind ones are arches.
        Use(hair);
        var fall = MathF.Max(0, 5 - 2.5f * stage);
        var arch = MathF.Max(0, 2 * stage - 3);
        Stroke((x + side * 8, 54 + fall), (x, 54 + arch), 5);
        Stroke((x, 54 + arch), (x - side * 8, 54 - fall), 5);
    }

    private void DrawMouth()
    {
        Use(mouth);
        if (stage < 3)
        {
            Stroke((43, 16), (57, 16), stage == 0 ? 7 : 4);
            return;
        }
        const int corners = 12;
        var half = 8f + stage;
        Span<(float, float)> laugh = stackalloc (float, float)[corners + 1];
        for (var i = 0; i <= corners; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * i / corners);
            laugh[i] = (50 + half * cos, 23 - half * sin);
        }
        Poly(laugh);
    }

    private void Use(Color color) => ink = color.Fade(Color.A);
}
