namespace Zumel.World;

/// <summary>What is heard when nothing happens: wind, and fire in the stoves.</summary>
internal static class Ambience
{
    private static readonly string[] stoves = ["House stove", "BathStove"];

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Ambience");
        var wind = all.Add(new WindSound
        {
            Outside = Loop(all, "wind", Vector3.Zero, 0),
            Inside = Loop(all, "wind_indoors", Vector3.Zero, 0),
        });
        wind.Outside.Volume = 0;
        wind.Inside.Volume = 0;
        foreach (var name in stoves)
            Loop(all, "fire", plan.Piece(name).Area.Middle with { Y = 1.3f }, 1).Volume = 0.5f;
    }

    private static Speaker Loop(SceneObject parent, string sound, Vector3 at, float space)
    {
        var place = new SceneObject(sound, parent) { Position = at };
        return place.Add(new Speaker
        {
            Clip = Resources.Load<SoundClip>("sounds/loops/" + sound),
            Loops = true,
            PlaysAtStart = true,
            Space = space,
            Near = 1.5f,
            Far = 9,
            Priority = 200,
        });
    }
}
