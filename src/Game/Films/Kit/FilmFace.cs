namespace Zumel.Cutscenes;

/// <summary>The face of a figure in a film: a look, lips and living eyes. Shapes that the figure lacks are passed over.</summary>
internal sealed class FilmFace(SceneObject figure)
{
    private readonly SkinnedVisual[] skins = [.. figure.AllBelow<SkinnedVisual>(inactiveToo: true)];
    private readonly Eyes eyes = new(figure.Below<Skeleton>(inactiveToo: true));

    /// <summary>Whom he looks at, if not ahead: their head.</summary>
    public SceneObject? Partner { get; set; }

    /// <summary>The whole face, for this frame, over the animation of the bones. The lips open by <paramref name="open"/>, 0 to 100, or by the look if that is more.</summary>
    public void Show(DadLook look, float open)
    {
        Set("MouthOpen", MathF.Max(open, look.MouthOpen));
        Set("Smile", look.Smile);
        Set("Angry", look.Angry);
        Set("Furious", look.Furious);
        Set("Smug", look.Smug);
        Set("Surprised", look.Surprised);
        eyes.Show(Partner?.Position, look.Surprised / 100);
    }

    private void Set(string shape, float weight)
    {
        foreach (var skin in skins) skin.SetMorph(skin.MorphIndex(shape), weight);
    }
}
