namespace Zumel.World;

/// <summary>White breath in the cold: a soft puff from the mouth every few seconds. In a warm room there is none.</summary>
public class FrostBreath : Component
{
    private const float Below = 0.045f;         // the mouth below the head's joint, in heights of that joint
    private const float Ahead = 0.165f;         // and before it
    private const float HeldWithin = 3.5f;  // m from the eye: a puff would fog the picture
    private const float GoneWithin = 1.6f;  // m: even one that still hangs in the air

    private Particles puffs = null!;

    /// <summary>To a figure that stands as it was modelled.</summary>
    public static void Give(SceneObject figure, float seconds)
    {
        if (figure.Get<Skeleton>()?.Find(Bone.Head) is not { } head) return;
        var height = head.Position.Y - figure.Position.Y;
        var mouth = new SceneObject("Breath", head);
        mouth.Place(head.Position + figure.Rotation * new Vector3(0, -Below, Ahead) * height, figure.Rotation * Rotation.Euler(30, 0, 0));
        mouth.Add(new FrostBreath
        {
            puffs = mouth.Add(new Particles
            {
                PlaysAtStart = false,
                Rate = 0,
                Burst = 6,
                Duration = seconds,
                Max = 12,
                Emitter = Emitter.Cone,
                ConeAngle = 10,
                Radius = 0.03f,
                Life = (0.8f, 1.5f),
                Speed = (0.5f, 1),       // away from his moustache before it is seen
                Size = (0.1f, 0.16f),
                Drift = new(0.05f, -0.05f, 0),      // or it would veil the eyes
                Drag = 1.3f,
                Angle = (0, 360),
                Spin = (-30, 30),
                SizeOverLife = new((0, 0.6f), (1, 3.2f)),
                ColorOverLife = new((0, Color.White.Fade(0)), (0.12f, Color.White.Fade(0)), (0.4f, Color.White.Fade(0.3f)), (1, Color.White.Fade(0))),
            }),
        });
    }

    protected override void Frame()
    {
        var away = Camera.Main is { } eye ? Vector3.Distance(eye.Object.Position, Object.Position) : float.PositiveInfinity;
        if (away < HeldWithin || Plan.Estate.IsIndoors(Object.Position)) puffs.Stop(clear: away < GoneWithin, belowToo: false);
        else puffs.Play(belowToo: false);
    }
}
