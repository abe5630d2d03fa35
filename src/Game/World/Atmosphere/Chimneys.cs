namespace Zumel.World;

/// <summary>Smoke over the roofs: somebody is at home, and the bath house is warm.</summary>
internal static class Chimneys
{
    private static readonly Vector3 house = new(12.55f, 13.9f, -10.9f);    // where the model's chimney ends
    private static readonly Vector3 bath = new(-37.9f, 8.5f, 5.1f);
    private static readonly Vector3 neighbour = new(-1.9f, 9.4f, -1.5f);    // from the middle of the house
    private const float Coals = 1.4f;           // m over the foot of the brazier
    private const float Before = 9;             // s that the fires have burned already
    private const float Step = 0.3f;            // s

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Chimneys");
        Smoke(all, house, 5);
        Smoke(all, bath, 4);
        Smoke(all, plan.Place("brazier").Position + Vector3.Up * Coals, 6, size: 0.4f);
        foreach (var home in plan.Scenery)
            if (home.Name.StartsWith("neighbour house")) Smoke(all, home.Position + home.Rotation * neighbour, 2);
    }

    public static void Smoke(SceneObject parent, Vector3 top, float rate, float size = 1)
    {
        var white = Color.White;
        var smoke = new SceneObject("Smoke", parent) { Position = top, Rotation = Rotation.Euler(-90, 0, 0) }.Add(new Particles
        {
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
        smoke.Play();
        for (var past = 0f; past < Before; past += Step) smoke.Advance(Step);
    }
}
