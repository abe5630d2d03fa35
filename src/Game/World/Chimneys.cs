namespace Zumel.World;

/// <summary>Smoke over the roofs: somebody is at home, and the bath house is warm.</summary>
internal static class Chimneys
{
    // Where the models' chimneys end, and how thickly they smoke.
    private static readonly (string Name, Vector3 Top, float Rate)[] tops =
    [
        ("house", new(12.55f, 13.9f, -10.9f), 5), ("bath", new(-37.9f, 8.5f, 5.1f), 4),
    ];

    public static void Build(Scene scene)
    {
        var all = scene.Create("Chimneys");
        foreach (var (name, top, rate) in tops)
        {
            var smoke = new SceneObject("Smoke of the " + name, all) { Position = top, Rotation = Rotation.Euler(-90, 0, 0) };
            smoke.Add(new Particles
            {
                Rate = rate, Max = 60, Emitter = Emitter.Cone, ConeAngle = 8, Radius = 0.15f, Life = (6, 9), Speed = (0.9f, 1.3f), Size = (0.7f, 1),
                Drift = new(0.16f, 0.03f, 0.05f), Noise = 0.35f, Drag = 0.08f, Angle = (0, 360), Spin = (-15, 15), Tint = (Color.Hex("dfe3ee"), Color.White),
                SizeOverLife = new((0, 0.5f), (0.3f, 1.7f), (1, 4)),
                ColorOverLife = new((0, Color.White.Fade(0)), (0.06f, Color.White.Fade(0.42f)), (0.5f, Color.White.Fade(0.2f)), (1, Color.White.Fade(0))),
            });
        }
    }
}
