namespace Zumel.World;

/// <summary>The look of something that lies about for a moment: it gets smaller at the end, and does not vanish before the boy's eyes.</summary>
internal sealed class CrumblesAway : Component
{
    private const float Seconds = 0.3f;

    public required float Lifetime;             // s, until it is gone

    private double began;
    private Vector3 size;

    protected override void Created()
    {
        began = Time.Now;
        size = Object.LocalScale;
    }

    protected override void Frame() => Object.LocalScale = size * Maths.Smooth((Lifetime - Time.Since(began)) / Seconds);
}
