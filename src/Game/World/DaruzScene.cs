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
        Doors.Build(scene, plan);
        Fixtures.Build(scene, plan);
        yield return 0.6f;
        Greenery.Build(scene, plan);
        Lamps.Build(scene, plan);
        Fires.Build(scene, plan);
        Windows.Build(scene, plan);
        Blinds.Build(scene, plan);
        Chimneys.Build(scene, plan);
        Ambience.Build(scene, plan);
        yield return 0.8f;
        var fence = Area.From(plan.Yard.FenceRect).Grown(1);
        scene.Create("Walk ground").Add(new WalkGround { area = new(fence.Middle with { Y = 4 }, fence.Size with { Y = 10 }) });
        PartyObjects.Build(scene, plan);
        RunObjects.Build(scene, FatherObjects.Build(scene, plan));
        var boy = BoyObjects.Build(scene, plan);
        ItemObjects.Build(scene, plan);
        SnowObjects.Build(scene, plan, boy);
        yield return 1;
    }
}
