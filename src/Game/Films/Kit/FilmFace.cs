using Zumel.Leisure;

namespace Zumel.Cutscenes;

/// <summary>The face of a figure in a film: a look, lips and blinking eyes. Shapes that the figure lacks are passed over.</summary>
internal sealed class FilmFace(SceneObject figure)
{
    private const float BlinkSeconds = 0.16f;
    private const float BlinkEvery = 2.7f;      // s

    private readonly SkinnedVisual[] skins = [.. figure.AllBelow<SkinnedVisual>(inactiveToo: true)];
    private readonly float blinkOffset = figure.Index * BlinkEvery / 3;         // two figures do not blink together

    /// <summary>The whole face, for this frame. The lips open by <paramref name="open"/>, 0 to 100, or by the look if that is more.</summary>
    public void Show(DadLook look, float open)
    {
        Set("MouthOpen", MathF.Max(open, look.MouthOpen));
        Set("Smile", look.Smile);
        Set("Angry", look.Angry);
        Set("Furious", look.Furious);
        Set("Smug", look.Smug);
        Set("Surprised", look.Surprised);

        var since = (float)((Time.Now + blinkOffset) % BlinkEvery);
        Set("Blink", since < BlinkSeconds ? 100 * MathF.Sin(MathF.PI * since / BlinkSeconds) : 0);
    }

    private void Set(string shape, float weight)
    {
        foreach (var skin in skins) skin.SetMorph(skin.MorphIndex(shape), weight);
    }
}
