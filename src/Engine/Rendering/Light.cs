namespace Zumel.Engine;

/// <summary>
/// A lamp, or the sun, which only turns and tints the main light of the <see cref="Sky.Mood"/>. Spots shine along their object.
/// Things in a room get light only from lamps that hang there.
/// </summary>
public class Light : Component
{
    private static readonly List<Light> all = [];

    internal static Items<Light> All => new(all);

    [Copied] public LightKind Kind { get; set; }
    [Copied] public Color Color { get; set; } = Color.White;

    /// <summary>5 is a lamp on a porch.</summary>
    [Copied] public float Intensity { get; set; } = 1;
    [Copied] public float Range { get; set; } = 8;

    /// <summary>Of the whole cone.</summary>
    [Copied] public float Angle { get; set; } = 45;

    /// <summary>Share of its strength that comes and goes, as fire does.</summary>
    [Copied] public float Flicker { get; set; }

    /// <summary>Lights nothing outside.</summary>
    [Copied] public Bounds? Room { get; set; }

    /// <summary>At this moment, around 1.</summary>
    internal float Flame
    {
        get
        {
            if (Flicker == 0) return 1;
            var place = Object.Position;
            var now = (float)(Time.Now % 1000);
            return 1 + Flicker * (0.6f * MathF.Sin(7.3f * now + place.X) + 0.4f * MathF.Sin(17.9f * now + place.Z));
        }
    }

    internal override void Attach() => all.Add(this);
    internal override void Detach() => all.Remove(this);
}
