namespace Zumel.World;

/// <summary>The estate in winter: where a run is played.</summary>
internal static class DaruzScene
{
    public const string Name = "Daruz";

    [AtStart]
    private static void Define() => Scenes.Define(Name, Build);

    // Between two parts the loading page moves on.
    private static IEnumerable<float> Build(Scene scene)
    {
        Resources.ReadAhead("models");
        var plan = Plan.Estate;
        Ground.Build(scene, plan);
        Tracks.Build(scene, plan);
        yield return 0.1f;
        House.Build(scene, plan);
        yield return 0.2f;
        Furnishings.Build(scene, plan);
        yield return 0.35f;
        Buildings.Build(scene, plan);
        yield return 0.45f;
        Fences.Build(scene, plan);
        Doors.Build(scene, plan);
        Fixtures.Build(scene, plan);
        yield return 0.5f;
        Greenery.Build(scene, plan);
        Lamps.Build(scene, plan);
        Overhead.Build(scene, plan);
        Fires.Build(scene, plan);
        yield return 0.55f;
        Windows.Build(scene, plan);
        Blinds.Build(scene, plan);
        Chimneys.Build(scene, plan);
        Ambience.Build(scene, plan);
        yield return 0.6f;
        var fence = Area.From(plan.Yard.FenceRect);
        scene.Create("Walk ground").Add(new WalkGround { area = new(fence.Middle with { Y = 4 }, fence.Size with { Y = 10 }) });
        PartyObjects.Build(scene, plan);
        Bystanders.Build(scene, plan);
        yield return 0.65f;
        var father = FatherObjects.Build(scene, plan);
        yield return 0.7f;
        RunObjects.Build(scene, father);
        yield return 0.75f;
        var boy = BoyObjects.Build(scene, plan);
        yield return 0.8f;
        ItemObjects.Build(scene, plan);
        yield return 0.9f;
        SnowObjects.Build(scene, plan, boy);
        yield return 1;
    }
}
