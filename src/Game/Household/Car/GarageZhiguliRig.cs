namespace Zumel.Vehicles;

/// <summary>The simplest pose of a car: bonnet and driver's seat back. Set an angle, in degrees, and the part follows.</summary>
public class GarageZhiguliRig : Component
{
    public const float OpenDegrees = 72;
    protected const float LeastChange = 1e-10f;         // degrees squared

    public SceneObject? hoodHinge;
    public SceneObject? driverBackHinge;
    public float hoodAngle;
    public float driverBackAngle;

    private Vector2 previousOther = new(float.NaN);

    protected virtual float ReclinedDegrees => 65;

    /// <summary>Which way the model's bonnet turns about its x axis.</summary>
    protected virtual float HoodDirection => -1;

    protected virtual bool IsPosed => Vector2.DistanceSquared(new(hoodAngle, driverBackAngle), previousOther) < LeastChange;

    public void SetHoodOpen(bool open)
    {
        hoodAngle = open ? OpenDegrees : 0;
        Apply();
    }

    public void SetDriverSeatReclined(bool reclined)
    {
        driverBackAngle = reclined ? ReclinedDegrees : 0;
        Apply();
    }

    /// <summary>Poses the car now, not with the next frame.</summary>
    public virtual void Apply()
    {
        Tip(hoodHinge, HoodDirection * hoodAngle);
        Tip(driverBackHinge, driverBackAngle);
        previousOther = new(hoodAngle, driverBackAngle);
    }

    protected static void Tip(SceneObject? hinge, float angle) => hinge.IfAlive?.LocalRotation = Rotation.Euler(angle, 0, 0);

    protected override void Enabled() => Apply();

    protected override void Frame()
    {
        if (!IsPosed) Apply();
    }
}
