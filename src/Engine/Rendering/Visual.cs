namespace Zumel.Engine;

/// <summary>Something that is seen.</summary>
public abstract class Visual : Component
{
    [Copied] private ShaderValues? own;
    private Bounds bounds;
    private bool hasMoved = true;
    private int measuredIn = -1;

    [Copied] public Material[] Materials { get; set; } = [];

    /// <summary>Values for this one alone: "color", "texture", "tiling", and what its shader asks for.</summary>
    public ShaderValues Own => own ??= new();

    /// <summary>A second switch, for hiding a while.</summary>
    [Copied] public bool IsHidden { get; set; }
    [Copied] public bool CastsShadow { get; set; } = true;
    [Copied] public bool GetsShadow { get; set; } = true;

    /// <summary>It is drawn behind an <see cref="Occluder"/> too.</summary>
    [Copied] public bool IgnoresOccluders { get; set; }

    /// <summary>A tree in the wind: the higher above its foot, the more. Its shadow stands still.</summary>
    [Copied] public bool Sways { get; set; }

    /// <summary>For bare twigs: in full strength their shadow looks like cracks in a wall. The lowest quality leaves it out.</summary>
    [Copied] public bool HasFaintShadow { get; set; }

    /// <summary>By any camera, in the last frame.</summary>
    public bool IsSeen => SeenIn >= Time.Frame - 1;

    public Bounds Bounds
    {
        get { Measure(); return bounds; }
    }

    internal int Place = -1;                    // among all visuals
    internal int ChangedIn { get; private set; } = -1;      // the last frame in which it stood or looked otherwise than before
    internal int SeenIn = -2;
    internal ShaderValues? OwnValues => own is { IsEmpty: false } ? own : null;
    internal Surroundings Around;
    internal DetailGroup? Group;
    internal readonly Vector4[] ToWorld = new Vector4[3];   // rows

    internal override void Attach()
    {
        hasMoved = true;                        // nobody told it of moves while it was off
        Visuals.Add(this);
    }

    internal override void Detach() => Visuals.Remove(this);
    internal override void Moved() => hasMoved = true;

    /// <summary>After a change of what it shows.</summary>
    private protected void Reshape() => hasMoved = true;

    /// <summary>Figures, particles and lines change without moving.</summary>
    private protected virtual bool IsAlive => false;

    private void Measure()
    {
        if (!hasMoved && !(IsAlive && measuredIn != Time.Frame)) return;
        hasMoved = false;
        measuredIn = Time.Frame;
        var to = Object.ToWorld;
        var before = (ToWorld[0], ToWorld[1], ToWorld[2], bounds);
        ToWorld[0] = new(to.M11, to.M21, to.M31, to.M41);
        ToWorld[1] = new(to.M12, to.M22, to.M32, to.M42);
        ToWorld[2] = new(to.M13, to.M23, to.M33, to.M43);
        var size = Object.WorldScale;
        Scale = MathF.Max(0.01f, MathF.Max(MathF.Abs(size.X), MathF.Max(MathF.Abs(size.Y), MathF.Abs(size.Z))));
        IsStretched = MathF.Abs(size.X - size.Y) + MathF.Abs(size.X - size.Z) > 0.01f * Scale;
        bounds = BoundsNow();
        Around.IsKnown = false;
        if (IsAlive || before != (ToWorld[0], ToWorld[1], ToWorld[2], bounds)) ChangedIn = Time.Frame;
    }

    private protected abstract Bounds BoundsNow();

    /// <summary>Adds what is to be drawn of it.</summary>
    internal abstract void Show(DrawList list);

    /// <summary>Of its largest axis.</summary>
    internal float Scale { get; private set; }
    internal bool IsStretched { get; private set; }
    internal bool IsSmall => bounds.Size.LengthSquared() < 1.6f * 1.6f;        // nothing stands on it
    internal bool IsSheet => bounds.Size is { X: > 6, Y: < 1.5f, Z: > 6 };

    /// <summary>For what gives its corners in the world already.</summary>
    private protected void StandStill()
    {
        ToWorld[0] = Vector4.UnitX;
        ToWorld[1] = Vector4.UnitY;
        ToWorld[2] = Vector4.UnitZ;
    }

    internal Bounds ToWorldBounds(Bounds local)
    {
        var center = new Vector4(local.Center, 1);
        var half = local.Size / 2;
        var middle = new Vector3(Vector4.Dot(ToWorld[0], center), Vector4.Dot(ToWorld[1], center), Vector4.Dot(ToWorld[2], center));
        return new(middle, 2 * new Vector3(Reach(ToWorld[0], half), Reach(ToWorld[1], half), Reach(ToWorld[2], half)));
    }

    private static float Reach(Vector4 row, Vector3 half) => Math.Abs(row.X) * half.X + Math.Abs(row.Y) * half.Y + Math.Abs(row.Z) * half.Z;
}
