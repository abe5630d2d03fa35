namespace Zumel.Engine;

/// <summary>Many small pictures that are born, drift and die: smoke, snow dust, sparks. Emitters shine along their z axis.</summary>
public class Particles : Visual
{
    private const int TrailSteps = 4;
    private const float SeenShare = 0.85f;      // of its radius: the rim of a puff is too faint to be missed
    private const float NoiseScale = 0.7f;      // whirls in a metre
    private const float Unseen = 0.25f;         // m from the eye: even a snowflake would be a large disc there
    private const float FullySeen = 0.7f;       // m from the eye
    private const float BeforeMiddle = 0.45f;   // of its radius: so much nearer a puff is drawn, or it would vanish beside a wall
    private const float LargeFlake = 0.05f;     // m of radius: only larger puffs are seen to thin out towards what they surround
    private const float ThinsOutWithin = 20;    // m from the eye
    private static readonly Material soft = new("particle") { Name = "Soft particle", Blend = Blend.Transparent };
    private static readonly List<Particles> all = [];

    internal static Items<Particles> All => new(all);
    internal static Dice Chance = new(0);       // its own: what is only seen changes nothing in the game

    [Copied] public bool PlaysAtStart { get; set; } = true;
    [Copied] public bool Loops { get; set; } = true;
    [Copied] public bool InWorld { get; set; } = true;
    [Copied] public float Duration { get; set; } = 5;
    [Copied] public float Rate { get; set; } = 10;
    [Copied] public int Burst { get; set; }
    [Copied] public int Max { get; set; } = 1000;
    [Copied] public Emitter Emitter { get; set; }
    [Copied] public float Radius { get; set; }
    [Copied] public float ConeAngle { get; set; } = 25;
    [Copied] public Vector3 BoxSize { get; set; }
    [Copied] public Vector3 Drift { get; set; }
    [Copied] public float Gravity { get; set; }
    [Copied] public float MaxSpeed { get; set; } = 1e9f;
    [Copied] public float Drag { get; set; }
    [Copied] public float Noise { get; set; }
    [Copied] public (float Min, float Max) Life { get; set; } = (1, 1);
    [Copied] public (float Min, float Max) Speed { get; set; } = (1, 1);
    [Copied] public (float Min, float Max) Size { get; set; } = (0.1f, 0.1f);
    [Copied] public (float Min, float Max) Angle { get; set; }
    [Copied] public (float Min, float Max) Spin { get; set; }
    [Copied] public (Color A, Color B) Tint { get; set; } = (Color.White, Color.White);
    [Copied] public Gradient? ColorOverLife { get; set; }
    [Copied] public Curve? SizeOverLife { get; set; }

    /// <summary>A streak behind each one, as long as its way in this time; its width along the streak, in sizes of the particle.</summary>
    [Copied] public float TrailLife { get; set; }
    [Copied] public Curve? TrailWidth { get; set; }

    /// <summary>For what the player came to see: it is drawn whole, even when the view has used up its particles.</summary>
    [Copied] public bool ShowsAll { get; set; }

    /// <summary>Height of the ground in the world. Puffs rest on it: it would cut off the lower end of one along a straight line.</summary>
    [Copied] public float Ground { get; set; } = float.NegativeInfinity;

    private Particle[] living = [];
    private int count;
    private float time;                         // since Play
    private float due;                          // parts of a particle still owed
    private bool hasBurst;

    public bool IsEmitting { get; private set; }
    public Span<Particle> Living => living.AsSpan(0, count);

    internal override void Attach()
    {
        base.Attach();
        all.Add(this);
        if (PlaysAtStart) Play(belowToo: false);
    }

    internal override void Detach()
    {
        base.Detach();
        all.Remove(this);
        count = 0;
        IsEmitting = false;
    }

    public void Play(bool belowToo = true)
    {
        if (!IsEmitting)
        {
            time = 0;
            due = 0;
            hasBurst = false;
        }
        IsEmitting = true;
        if (belowToo) foreach (var other in AllBelow<Particles>()) if (other != this) other.Play(belowToo: false);
    }

    public void Stop(bool clear = false, bool belowToo = true)
    {
        IsEmitting = false;
        if (clear) count = 0;
        if (belowToo) foreach (var other in AllBelow<Particles>()) if (other != this) other.Stop(clear, belowToo: false);
    }

    public void SetEmitting(bool emits)
    {
        if (emits == IsEmitting) return;
        if (emits) Play();
        else Stop();
    }

    public void Emit(int number)
    {
        for (var i = 0; i < number; i++) Emit(Born());
    }

    /// <summary>In the world, or in the space of the object when that is where they live.</summary>
    public void Emit(Particle one)
    {
        if (count >= Max) return;
        if (count == living.Length) Array.Resize(ref living, Math.Clamp(count * 2, 16, Math.Max(16, Max)));
        living[count++] = one;
    }

    private Particle Born()
    {
        var (place, direction) = Emitter switch
        {
            Emitter.Sphere => Outwards(Chance.InSphere()),
            Emitter.Shell => Outwards(Chance.OnSphere()),
            Emitter.Hemisphere => Outwards(Chance.InSphere() is var p && p.Z < 0 ? p with { Z = -p.Z } : p),
            Emitter.Cone => FromCone(),
            Emitter.Box => (new Vector3(Chance.Range(-0.5f, 0.5f), Chance.Range(-0.5f, 0.5f), Chance.Range(-0.5f, 0.5f)) * BoxSize, Vector3.UnitZ),
            _ => (Vector3.Zero, Vector3.UnitZ),
        };
        var speed = Pick(Speed);
        return new()
        {
            Position = InWorld ? Object.PointToWorld(place) : place,
            Velocity = (InWorld ? Object.DirectionToWorld(direction) : direction) * speed,
            Color = Color.Lerp(Tint.A, Tint.B, Chance.Range(0f, 1f)),
            Size = Pick(Size),
            Angle = Pick(Angle),
            Spin = Pick(Spin),
            Life = Pick(Life),
        };
    }

    private (Vector3, Vector3) Outwards(Vector3 at) => (at * Radius, at == default ? Vector3.UnitZ : Vector3.Normalize(at));

    private (Vector3, Vector3) FromCone()
    {
        var disc = Chance.InDisc();
        var lean = MathF.Tan(Math.Clamp(ConeAngle, 0, 89) * MathF.PI / 180);
        return (new(disc * Radius, 0), Vector3.Normalize(new(disc * lean, 1)));
    }

    private static float Pick((float Min, float Max) range) => Chance.Range(range.Min, range.Max);

    public void Advance(float seconds)
    {
        if (seconds <= 0) return;
        EmitDue(seconds);
        var alive = 0;
        for (var i = 0; i < count; i++)
        {
            ref var one = ref living[i];
            one.Age += seconds;
            if (one.Age >= one.Life) continue;
            Move(ref one, seconds);
            living[alive++] = one;
        }
        count = alive;
    }

    private void EmitDue(float seconds)
    {
        if (!IsEmitting) return;
        if (!hasBurst) Emit(Burst);
        hasBurst = true;
        var share = Loops ? seconds : Math.Clamp(Duration - time, 0, seconds);
        due += Rate * share;
        Emit((int)due);
        due -= (int)due;
        time += seconds;
        if (time < Duration) return;
        if (Loops)
        {
            time %= MathF.Max(Duration, 0.01f);
            hasBurst = false;
        }
        else IsEmitting = false;
    }

    private void Move(ref Particle one, float seconds)
    {
        one.Velocity += (Drift + new Vector3(0, -9.81f * Gravity, 0)) * seconds;
        if (Noise > 0)
        {
            var at = one.Position * NoiseScale;
            one.Velocity += new Vector3(Maths.Noise(at.Y + one.Age, at.Z) - 0.5f, Maths.Noise(at.Z, at.X + one.Age) - 0.5f, Maths.Noise(at.X + one.Age, at.Y) - 0.5f) * (Noise * 2 * seconds);
        }
        one.Velocity /= 1 + Drag * seconds;
        var speed = one.Velocity.Length();
        if (speed > MaxSpeed) one.Velocity *= MaxSpeed / speed;
        one.Position += one.Velocity * seconds;
        one.Angle += one.Spin * seconds;
    }

    private protected override bool IsAlive => true;

    private protected override Bounds BoundsNow()
    {
        if (count == 0) return new(Object.Position, default);
        var min = living[0].Position;
        var max = living[0].Position;
        var size = 0f;
        foreach (ref readonly var one in Living)
        {
            min = Vector3.Min(min, one.Position);
            max = Vector3.Max(max, one.Position);
            size = MathF.Max(size, one.Size);
        }
        var bounds = new Bounds((min + max) / 2, max - min + new Vector3(size));
        if (!InWorld) bounds = ToWorldBounds(bounds);
        StandStill();
        return bounds;
    }

    internal override void Show(DrawList list)
    {
        if (count == 0 || list.IsDepth) return;
        var material = Materials.Length > 0 ? Materials[0] : soft;
        var isPuff = material is { Shader: "particle", Blend: Blend.Transparent, Texture: null };
        var thinsOut = false;
        var quads = Quads.Begin();
        var scale = InWorld ? 1 : Object.WorldScale.X;
        var shown = ShowsAll ? count : Math.Min(count, Quads.ParticlesLeft);
        Quads.ParticlesLeft = Math.Max(0, Quads.ParticlesLeft - shown);
        foreach (ref readonly var one in living.AsSpan(0, shown))
        {
            var age = one.Age / one.Life;
            var color = ColorOverLife == null ? one.Color : Mix(one.Color, ColorOverLife.At(age));
            var (sin, cos) = MathF.SinCos(one.Angle * MathF.PI / 180);
            var half = one.Size * scale * (SizeOverLife?.At(age) ?? 1) / 2;
            var right = (list.Right * cos + list.Up * sin) * half;
            var up = (list.Up * cos - list.Right * sin) * half;
            var place = InWorld ? one.Position : Object.PointToWorld(one.Position);
            place.Y = MathF.Max(place.Y, Ground + SeenShare * half);
            var away = Vector3.Distance(place, list.Eye);
            color = color.Fade(Maths.Unlerp(Unseen, FullySeen, away));
            var closer = isPuff ? 1 - BeforeMiddle * half / MathF.Max(away, half) : 1;
            Quads.Add(Vector3.Lerp(list.Eye, place, closer), right * closer, up * closer, color);
            thinsOut |= isPuff && half > LargeFlake && away < ThinsOutWithin;
            if (TrailLife > 0) AddTrail(one, half * 2, color, list.Eye);
        }
        if (thinsOut) list.AskForDepth();
        list.Add(this, Quads.Buffers, Quads.End(quads), material);
    }

    /// <summary>Where it was a moment ago follows from where it flies.</summary>
    private void AddTrail(in Particle one, float size, Color color, Vector3 eye)
    {
        var fall = Drift + new Vector3(0, -9.81f * Gravity, 0);
        var length = MathF.Min(TrailLife, one.Age);
        var before = Vector3.Zero;
        var beforeSide = Vector3.Zero;
        for (var i = 0; i <= TrailSteps; i++)
        {
            var share = (float)i / TrailSteps;
            var ago = length * i / TrailSteps;
            var place = one.Position - one.Velocity * ago + fall * (ago * ago / 2);
            if (!InWorld) place = Object.PointToWorld(place);
            var along = InWorld ? one.Velocity : Object.VectorToWorld(one.Velocity);
            var side = Vector3.Cross(eye - place, along).Normalized * (size / 2 * (TrailWidth?.At(share) ?? 1 - share));
            if (i > 0) Quads.Add(before - beforeSide, place - side, before + beforeSide, place + side, 0.5f, 0.5f, color, color.Fade(1 - share));
            before = place;
            beforeSide = side;
        }
    }

    private static Color Mix(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}
