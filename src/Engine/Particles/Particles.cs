namespace Zumel.Engine;

public class Particles : Visual
{
    public bool PlaysAtStart { get; set; } = true;
    public bool Loops { get; set; } = true;
    public bool InWorld { get; set; } = true;
    public float Duration { get; set; } = 5;
    public float Rate { get; set; } = 10;
    public int Burst { get; set; }
    public int Max { get; set; } = 1000;
    public Emitter Emitter { get; set; } = default!;
    public float Radius { get; set; }
    public float ConeAngle { get; set; } = 25;
    public Vector3 BoxSize { get; set; }
    public Vector3 Drift { get; set; }
    public float Gravity { get; set; }
    public float MaxSpeed { get; set; } = 1e9f;
    public float Drag { get; set; }
    public float Noise { get; set; }
    public (float Min, float Max) Life { get; set; } = (1, 1);
    public (float Min, float Max) Speed { get; set; } = (1, 1);
    public (float Min, float Max) Size { get; set; } = (0.1f, 0.1f);
    public (float Min, float Max) Angle { get; set; } = default!;
    public (float Min, float Max) Spin { get; set; } = default!;
    public (Color A, Color B) Tint { get; set; } = default!;
    public Gradient? ColorOverLife { get; set; } = default!;
    public Curve? SizeOverLife { get; set; } = default!;
    public Curve? TrailWidth { get; set; } = default!;
    public float TrailLife { get; set; }
    public void Play(bool belowToo = true) { }
    public void Stop(bool clear = false, bool belowToo = true) { }
    public void Emit(int count) { }
    public void Emit(Particle one) { }
    public void Advance(float seconds) { }
    public bool IsEmitting { get; internal set; }
    public Span<Particle> Living => default!;
}
