namespace DynamicSnowSystem;

/// <summary>While its key is held, digs where the camera looks: a hole into a field, or the snow off a roof.</summary>
public class SnowShovel : Component
{
    /// <summary>Without one, it is whichever fills the screen.</summary>
    public Camera? playerCamera;
    public int snowMask = -1;
    public float shovelRadius = 0.75f;          // m
    public float shovelStrength = 0.22f;
    public float range = 4;                     // m from the camera
    public float cooldown = 0.18f;              // s
    public Key shovelKey = Key.MouseLeft;

    private double nextUseTime;

    public Signal<(Vector3 Point, SnowSurface Surface)> SnowShoveled { get; } = new();
    public Signal<(Vector3 Point, SnowAccumulationReceiver Overlay)> ReceiverSnowShoveled { get; } = new();

    protected override void Frame()
    {
        if (!Input.IsHeld(shovelKey) || Time.Now < nextUseTime) return;
        if ((playerCamera.IfAlive ?? Camera.Main)?.Object is not { } eye) return;
        if (!Physics.CastRay(eye.Position, eye.Forward, range, out var hit, snowMask)) return;

        if (hit.Shape.Get<SnowSurface>() is { } surface)
        {
            surface.Stamp(hit.Point, shovelRadius, shovelStrength, SnowStampMode.Remove);
            SnowShoveled.Call((hit.Point, surface));
        }
        else if (hit.Shape.Above<SnowAccumulationReceiver>() is { } overlay)
        {
            overlay.ClearSnow(shovelStrength);
            ReceiverSnowShoveled.Call((hit.Point, overlay));
        }
        else return;
        nextUseTime = Time.Now + cooldown;
    }
}
