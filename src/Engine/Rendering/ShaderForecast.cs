namespace Zumel.Engine;

/// <summary>The shaders that a scene has yet to ask for. Each would stop the game as its thing comes into view.</summary>
internal static class ShaderForecast
{
    /// <summary>A shader, and something to draw with it.</summary>
    public readonly record struct Wish(Visual Visual, Material Material, Ability Abilities);

    /// <summary>
    /// The player has chosen another quality, and a driver that needs a <see cref="Rehearsal"/> may know none of its shaders. So that
    /// he does not wait for all, the longest stands in for those that differ only by the lamps and people near a thing.
    /// </summary>
    public static bool IsBehind { get; private set; }

    public static void FallBehind() => IsBehind = Rehearsal.IsPossible && !GameLoop.IsDriven;

    /// <summary>What these will ask for, with lamps and people near them and without, as far as it has not been compiled.</summary>
    public static List<Wish> Of(List<Visual> visuals)
    {
        var wishes = new List<Wish>();
        var listed = new HashSet<(string, Ability)>();
        foreach (var visual in visuals)
            foreach (var material in visual.Materials)
            {
                var own = DrawList.AbilitiesOf(visual, material) | (visual is SkinnedVisual ? Ability.Skinned : 0);
                foreach (var company in Surroundings.PossibleAbilities(material))
                {
                    var abilities = own | company;
                    if (!Shaders.Has(material.Shader, abilities) && listed.Add((material.Shader, abilities))) wishes.Add(new(visual, material, abilities));
                }
            }
        return wishes;
    }

    /// <summary>
    /// A driver that needs a <see cref="Rehearsal"/> does not know the scene's other shaders either: they join it, also those of what
    /// is switched off. The context is ready for the things of the scene.
    /// </summary>
    public static void Rehearse()
    {
        if (IsBehind) CatchUp();
        else if (Rehearsal.IsNeeded && !GameLoop.IsDriven) Join(OfScene());         // a driven game has nobody who minds a long frame
    }

    /// <summary>A few in each frame, once all that is in view has its own.</summary>
    private static void CatchUp()
    {
        if (Rehearsal.IsNeeded) return;
        var wishes = OfScene();
        IsBehind = wishes.Count > 0;
        Join(wishes[..Math.Min(wishes.Count, Rehearsal.Cores)]);
        Rehearsal.End();                        // nothing of the picture was left out: it need not be drawn again
        Rehearsal.Begin();
    }

    private static List<Wish> OfScene()
    {
        var visuals = new List<Visual>();
        foreach (var root in Scenes.Active.Roots) Thing.Gather(root, inactiveToo: true, visuals);
        return Of(visuals);
    }

    private static void Join(List<Wish> wishes)
    {
        Shaders.CompileAhead(wishes.Select(static wish => (wish.Material.Shader, wish.Abilities)));
        foreach (var wish in wishes)
        {
            var program = wish.Material.ProgramFor(wish.Abilities);
            State.Use(program);
            DrawList.Dress(program, wish.Visual, wish.Material);
            State.Show(wish.Material, onlyDepth: false);
            Rehearsal.Takes(program, hasCorners: true);
        }
    }
}
