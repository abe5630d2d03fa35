namespace DynamicSnowSystem;

/// <summary>Leaves the footprints of a walker in deep snow, right and left in turn.</summary>
public class SnowInteractor : Component
{
    public int snowMask = -1;
    public float footprintRadius = 0.34f;       // m
    public float footprintDepth = 0.13f;        // share of the deepest snow
    public float stepDistance = 0.78f;          // m
    public float rayStartHeight = 1.2f;         // m
    public float rayLength = 2.5f;              // m
    public float footSideOffset = 0.24f;        // m

    private Vector3 lastStampPosition;
    private bool hasStamped;
    private bool useLeftFoot;

    public Signal<(Vector3 WorldPosition, SnowSurface Surface)> FootstepStamped { get; } = new();

    protected override void Frame() => TryStampFootprint();

    public void TryStampFootprint()
    {
        var here = Object.Position;
        if (hasStamped && Vector3.Distance(here, lastStampPosition) < stepDistance) return;
        if (SnowSurface.Under(here + Vector3.Up * rayStartHeight, rayLength, snowMask, out var below) is not { } surface) return;

        var foot = below + Object.Right * (useLeftFoot ? -footSideOffset : footSideOffset);
        surface.Stamp(foot, footprintRadius, footprintDepth, SnowStampMode.Compress);
        lastStampPosition = here;
        hasStamped = true;
        useLeftFoot = !useLeftFoot;
        FootstepStamped.Call((foot, surface));
    }
}
