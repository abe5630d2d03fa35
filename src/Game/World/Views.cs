namespace Zumel.World;

/// <summary>The sky over the estate, and a camera for as long as nobody looks through his own eyes.</summary>
internal static class Views
{
    public static void Build(Scene scene, Plan plan)
    {
        Sky.Mood = Moods.Dusk;

        var start = plan.Marker("player", "start");
        var camera = scene.Create("Overview");
        camera.Place(start.Position + Vector3.Up * 2.3f, start.Rotation);
        camera.Add(new Camera { Order = -10 });
    }
}
