namespace Zumel.World;

/// <summary>Smoke over the roofs. The neighbours' stoves always burn, ours only when they are fed.</summary>
internal static class Chimneys
{
    private static readonly Vector3 house = new(12.55f, 13.9f, -10.9f);    // where the model's chimney ends
    private static readonly Vector3 bath = new(-37.9f, 8.5f, 5.1f);
    private static readonly Vector3 neighbour = new(-1.9f, 9.4f, -1.5f);    // from the middle of the house
    private const float Before = 9;             // s that the fires have burned already
    private const float Step = 0.3f;            // s

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Chimneys");
        foreach (var home in plan.Scenery)
            if (home.Name.StartsWith("neighbour house")) Smoke(all, home.Position + home.Rotation * neighbour, 2);
    }

    /// <summary>Of one of our stoves; it smokes once it is told to play.</summary>
    public static Particles Of(SceneObject parent, Furnishing stove) => Plume(parent, stove.Room == "kitchen" ? house : bath, 5, 1);

    public static void Smoke(SceneObject parent, Vector3 top, float rate, float size = 1)
    {
        var smoke = Plume(parent, top, rate, size);
        smoke.PlaysAtStart = true;
        smoke.Play();
        for (var past = 0f; past < Before; past += Step) smoke.Advance(Step);
    }

    private static Particles Plume(SceneObject parent, Vector3 top, float rate, float size)
    {
        var white = Color.White;
        return new SceneObject("Smoke", parent) { Position = top, Rotation = Rotation.Euler(-90, 0, 0) }.Add(new Particles
        {
            PlaysAtStart = false,
            Rate = rate,
            Max = 60,
            Emitter = Emitter.Cone,
            ConeAngle = 8,
            Radius = 0.15f,
            Life = (6, 9),
            Speed = (0.9f, 1.3f),
            Size = (0.7f * size, size),
            Drift = new(0.16f, 0.03f, 0.05f),
            Noise = 0.35f,
            Drag = 0.08f,
            Angle = (0, 360),
            Spin = (-15, 15),
            Tint = (Color.Hex("dfe3ee"), Color.White),
            SizeOverLife = new((0, 0.5f), (0.3f, 1.7f), (1, 4)),
            ColorOverLife = new((0, white.Fade(0)), (0.06f, white.Fade(0.42f)), (0.5f, white.Fade(0.2f)), (1, white.Fade(0))),
        });
    }
}
