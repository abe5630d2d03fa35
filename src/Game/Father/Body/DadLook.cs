namespace Zumel.Leisure;

/// <summary>A look on his face; 100 is the most. With all at 0 he is calm.</summary>
internal readonly record struct DadLook(
    float Angry = 0, float Furious = 0, float MouthOpen = 0, float Smile = 0, float Smug = 0, float Surprised = 0)
{
    public static readonly DadLook Cross = new(Angry: 80, Furious: 20);
    public static readonly DadLook Startled = new(Surprised: 100, MouthOpen: 30);
    public static readonly DadLook Shocked = new(Surprised: 78, Angry: 12, MouthOpen: 12);
    public static readonly DadLook Glad = new(Smile: 100, Surprised: 25);
    public static readonly DadLook Proud = new(Smug: 90);

    public static DadLook Mix(DadLook a, DadLook b, float share) => new(
        Maths.Lerp(a.Angry, b.Angry, share),
        Maths.Lerp(a.Furious, b.Furious, share),
        Maths.Lerp(a.MouthOpen, b.MouthOpen, share),
        Maths.Lerp(a.Smile, b.Smile, share),
        Maths.Lerp(a.Smug, b.Smug, share),
        Maths.Lerp(a.Surprised, b.Surprised, share));
}
