namespace Zumel.World;

/// <summary>What is heard when nothing happens: the wind.</summary>
internal static class Ambience
{
    public static void Build(Scene scene)
    {
        var all = scene.Create("Ambience");
        all.Add(new WindSound
        {
            Outside = Loop(all, "wind"),
            Inside = Loop(all, "wind_indoors"),
        });
    }

    private static Speaker Loop(SceneObject parent, string sound) => new SceneObject(sound, parent).Add(new Speaker
    {
        Clip = Resources.Load<SoundClip>("sounds/loops/" + sound),
        Loops = true,
        PlaysAtStart = true,
        Volume = 0,
        Space = 0,
        Priority = 200,
    });
}
