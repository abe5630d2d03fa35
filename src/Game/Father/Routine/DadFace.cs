namespace Zumel.Leisure;

/// <summary>A look on his face; 100 is the most.</summary>
internal readonly record struct DadLook(float Angry = 0, float Furious = 0, float MouthOpen = 0, float Smile = 0, float Smug = 0, float Surprised = 0)
{
    public static readonly DadLook Rage = new(Angry: 100, Furious: 63.4f, MouthOpen: 25.5f);
    public static readonly DadLook Cross = new(Angry: 80, Furious: 20);
    public static readonly DadLook Startled = new(Surprised: 100, MouthOpen: 30);
    public static readonly DadLook Pleased = new(Smile: 45);
    public static readonly DadLook Proud = new(Smug: 90);

    public static DadLook Mix(DadLook a, DadLook b, float share) => new(
        Maths.Lerp(a.Angry, b.Angry, share), Maths.Lerp(a.Furious, b.Furious, share), Maths.Lerp(a.MouthOpen, b.MouthOpen, share),
        Maths.Lerp(a.Smile, b.Smile, share), Maths.Lerp(a.Smug, b.Smug, share), Maths.Lerp(a.Surprised, b.Surprised, share));
}

/// <summary>The one owner of his face. A look holds for the frame in which it is asked for: without a wish he is calm.</summary>
internal sealed class DadFace(DadLeisureAI dad)
{
    private const float BlinkSeconds = 0.16f;
    private static readonly string[] shapes = ["Angry", "Furious", "MouthOpen", "Smile", "Smug", "Surprised", "Blink"];

    private readonly List<(SkinnedVisual Skin, int[] Shapes)> skins = [];
    private Motion? figure;
    private DadLook look;
    private double blinksAt;

    /// <summary>Later wishes lie over earlier ones.</summary>
    public void Wear(DadLook wish, float weight = 1) => look = DadLook.Mix(look, wish, weight);

    public void Show()
    {
        if (dad.animator != figure) Bind();
        var speaks = dad.Mouth.speakingNow;
        var mouth = speaks ? dad.Mouth.mouthValue : MathF.Max(dad.Mouth.mouthValue, look.MouthOpen);
        var furious = speaks ? 0 : look.Furious;       // it would hold the lips
        foreach (var (skin, indices) in skins)
        {
            Set(skin, indices[0], look.Angry);
            Set(skin, indices[1], furious);
            Set(skin, indices[2], mouth);
            Set(skin, indices[3], look.Smile);
            Set(skin, indices[4], look.Smug);
            Set(skin, indices[5], look.Surprised);
            Set(skin, indices[6], Blink());
        }
        look = default;
    }

    private float Blink()
    {
        var since = Time.Since(blinksAt);
        if (since > BlinkSeconds) blinksAt = Time.Now + Dice.Game.Range(2f, 6f);
        return since < 0 ? 0 : 100 * MathF.Sin(MathF.PI * MathF.Min(since / BlinkSeconds, 1));
    }

    private static void Set(SkinnedVisual skin, int shape, float weight)
    {
        if (shape >= 0) skin.SetMorph(shape, weight);
    }

    private void Bind()
    {
        figure = dad.animator;
        skins.Clear();
        foreach (var skin in figure?.AllBelow<SkinnedVisual>(inactiveToo: true) ?? [])
            if (Array.ConvertAll(shapes, skin.MorphIndex) is var found && found.Any(i => i >= 0)) skins.Add((skin, found));
    }
}
