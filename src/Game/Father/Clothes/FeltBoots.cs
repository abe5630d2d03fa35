namespace Zumel.Leisure;

/// <summary>What the father has on his feet in winter.</summary>
internal static class FeltBoots
{
    /// <summary>With the right one off, that foot is in its sock.</summary>
    public static void Wear(SceneObject father, bool isRightOff)
    {
        foreach (var skin in father.AllBelow<SkinnedVisual>(inactiveToo: true)) skin.SetMorph(skin.MorphIndex("BootOff"), isRightOff ? 100 : 0);
    }
}
