namespace Zumel.World;

/// <summary>The look of something that lies about for a moment: it gets smaller at the end, and does not vanish before the boy's eyes.</summary>
internal sealed class CrumblesAway : Component
{
    public const float Seconds = 0.3f;

    public required float Lifetime;             // s, until it is gone

    private double began;
    private Vector3 size;
    private bool liesStill;

    protected override void Created()
    {
        began = Time.Now;
        size = Object.LocalScale;
    }

    protected override void Frame()
    {
        var left = (Lifetime - Time.Since(began)) / Seconds;
        if (left >= 1) return;
        if (!liesStill) LieStill();
        Object.LocalScale = size * Maths.Smooth(left);
    }

    /// <summary>Whatever still falls or is run into would be pushed about by its own shrinking shape.</summary>
    private void LieStill()
    {
        liesStill = true;
        Get<Body>()?.IsKinematic = true;
        foreach (var shape in AllBelow<Shape>()) shape.IsEnabled = false;
    }
}
