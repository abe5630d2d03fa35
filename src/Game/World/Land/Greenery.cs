namespace Zumel.World;

/// <summary>Firs, birches and apple trees of the plan.</summary>
internal static class Greenery
{
    private const float TrunkRadius = 0.35f;
    private const float TallFir = 9;
    private const float YoungFir = 5;
    private const float Sunk = 0.12f;                           // m: no trunk ends in the air on a slope
    private const float Thicket = 0.8f;                         // of a fir's radius and height: nobody gets farther into its branches
    private const float Girth = 0.24f;                          // of its height: the radius of the slimmest fir
    private const float Steep = 2.6f;                           // m: so high its side is upright, and no jump ends on it

    public static void Build(Scene scene, Plan plan)
    {
        var forest = scene.Create("Trees");
        var dice = new Dice(5);
        foreach (var tree in plan.Trees)
        {
            var place = Ground.Under(new(tree.Pos[0], 0, tree.Pos[2]), plan) - Vector3.Up * Sunk;
            var stem = new SceneObject(tree.Kind, forest) { Position = place };
            Solids.Round(stem, TrunkRadius, tree.Height);
            var branches = MathF.Max(tree.Radius, tree.Height * Girth) * Thicket;
            if (tree.Kind == "fir") Solids.Round(stem, branches, MathF.Min(tree.Height * Thicket, Steep + branches));

            var model = tree.Kind != "fir" ? tree.Kind : tree.Height > TallFir ? "fir_tall" : tree.Height > YoungFir ? "fir_wide" : "fir_young";
            if (Models.Place(stem, model, place, Rotation.Euler(0, dice.Range(0f, 360f), 0)) is { } picture && HeightOf(picture) is var height and > 0)
                picture.LocalScale = Vector3.One * (tree.Height / height);
        }
    }

    private static float HeightOf(SceneObject model)
    {
        var top = 0f;
        foreach (var visual in model.AllBelow<MeshVisual>(inactiveToo: true)) top = MathF.Max(top, visual.Mesh?.Bounds.Max.Y ?? 0);
        return top;
    }
}
