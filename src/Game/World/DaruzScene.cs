namespace Zumel.World;

/// <summary>The estate in winter: where a run is played.</summary>
internal static class DaruzScene
{
    public const string Name = "Daruz";

    [AtStart]
    private static void Define() => Scenes.Define(Name, Build);

    private static IEnumerable<float> Build(Scene scene)
    {
        var plan = Plan.Estate;
        Ground.Build(scene, plan);
        yield return 0.2f;
        House.Build(scene, plan);
        Furnishings.Build(scene, plan);
        yield return 0.5f;
        Buildings.Build(scene, plan);
        Fences.Build(scene, plan);
        yield return 0.6f;
        Greenery.Build(scene, plan);
        Lamps.Build(scene, plan);
        yield return 0.8f;
        Views.Build(scene, plan);
        BoyObjects.Build(scene, plan);
        yield return 1;
    }
}
