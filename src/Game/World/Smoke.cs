/*
 * Hangs a particle plume over the house, over the bath and over each piece of scenery named
 * "neighbour house", all below one scene object, and runs each plume ahead so that its smoke
 * already stands when the scene begins.
 */
namespace Zumel.World;

/// <summary>Every chimney smokes: somebody is at home.</summary>
internal static class Smoke
{
    private static readonly Vector3 house = new(12.55f, 14, -10.9f), bath = new(-37.9f, 8.4f, 5.1f);   // the tops of the chimneys
    private static readonly Vector3 neighbour = new(-1.9f, 9.4f, -1.5f);                                  // from the middle of the house
    private const float Before = 9, Step = 0.3f;                                                          // seconds that it has been burning already

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Smoke");
        Plume(all, house, 1);
        Plume(all, bath, 1);
        // The offset turns with the house, so the plume stays on the chimney whichever way the
        // house faces.
        foreach (var home in plan.Scenery)
            if (home.Name == "neighbour house") Plume(all, home.Position + home.Rotation * neighbour, 0.8f);
    }

    private static void Plume(SceneObject parent, Vector3 top, float size)
    {
        var plume = new SceneObject("Plume", parent);
        plume.Place(top, Rotation.Look(Vector3.Up));
        // At 5 a second and 10 s of life at most, about 50 puffs live at once, which stays below
        // Max.
        var smoke = plume.Add(new Particles
        {
            Rate = 5, Max = 60, Emitter = Emitter.Cone, ConeAngle = 9, Radius = 0.2f * size,
            Life = (7, 10), Speed = (1.1f, 1.5f), Size = (1.7f * size, 2.5f * size), Drift = new(0.5f, 0.1f, 0.25f), Noise = 0.25f,
            Angle = (0, 360), Spin = (-12, 12), Tint = (Color.Hex("f4f1f6"), Color.Hex("d9d6e4")),
            SizeOverLife = new((0, 0.35f), (1, 2.2f)),
            ColorOverLife = new((0, Color.White.Fade(0)), (0.12f, Color.White.Fade(0.3f)), (1, Color.White.Fade(0))),
        });
        smoke.Play();
        // Some 30 steps make up the 9 s, enough for about 45 puffs.
        for (var past = 0f; past < Before; past += Step) smoke.Advance(Step);
    }
}
