namespace Zumel.World;

/// <summary>The costume that the father wears in a run.</summary>
internal static class CostumeObjects
{
    public static void Build(Estate estate) => estate.Dad.Object.Add(new ZumelSkinSwitcher { catalog = ZumelSkinCatalog.Load() });

    /// <summary>Dresses another figure in his winter clothes, such as a dancer or an actor, in the costume that the player has chosen.</summary>
    public static ZumelSkinSwitcher Dress(SceneObject figure) =>
        figure.Add(new ZumelSkinSwitcher { targetAnimator = figure.GetOrAdd<Motion>(), catalog = ZumelSkinCatalog.Load() });
}
