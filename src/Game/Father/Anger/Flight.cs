namespace Zumel.Leisure;

/// <summary>How the boy ran from his father in the last seconds of a chase: a caught boy reads what would have helped.</summary>
internal sealed class Flight
{
    private const float MemorySeconds = 3;
    private const float Mostly = 0.5f;          // share of these seconds
    private const float MovingSpeed = 0.5f;     // m/s: against a fence he gets nowhere

    private float running;                      // shares of the last seconds; older ones fade
    private float inDeepSnow;

    public bool HasStopped => running < Mostly;
    public bool IsInDeepSnow => inDeepSnow > Mostly;

    /// <summary>A new chase: whoever is caught at once has not stopped, but run too late.</summary>
    public void Begin()
    {
        running = 1;
        inDeepSnow = 0;
    }

    /// <summary>In each frame of the chase. A boy who is held or lies on the ground can't help it.</summary>
    public void Follow(Controller boy)
    {
        if (!boy.AcceptsGameplayInput) return;
        var isMoving = boy.Body.Velocity.Flat.Length() > MovingSpeed;
        running = Maths.Ease(running, isMoving ? 1 : 0, 1 / MemorySeconds);
        inDeepSnow = Maths.Ease(inDeepSnow, boy.CurrentSurface == PlayerSurfaceKind.Snow ? 1 : 0, 1 / MemorySeconds);
    }
}
