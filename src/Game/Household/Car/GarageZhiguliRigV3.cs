namespace Zumel.Vehicles;

/// <summary>The pose of the father's car: its wheels turn too, and seat back and doors have their stops. Its nose points to -z.</summary>
public class GarageZhiguliRigV3 : GarageZhiguliRigV2
{
    public SceneObject? frontLeftWheel;
    public SceneObject? frontRightWheel;
    public SceneObject? rearLeftWheel;
    public SceneObject? rearRightWheel;
    public float wheelRotation;
    public float maxFrontLeft = 75;
    public float maxFrontRight = 75;
    public float maxRearLeft = 75;
    public float maxRearRight = 75;
    public float driverBackMax = 40;

    private float previousWheel = float.NaN;

    protected override float ReclinedDegrees => driverBackMax;
    protected override bool IsPosed => base.IsPosed && wheelRotation == previousWheel;

    public void SetWheelRotation(float angle)
    {
        wheelRotation = angle;
        Apply();
    }

    public float AngleOf(CarPart part) => part switch
    {
        CarPart.Hood => hoodAngle,
        CarPart.DriverBack => driverBackAngle,
        _ => frontLeftAngle,
    };

    public void Turn(CarPart part, float angle)
    {
        if (part == CarPart.Hood) hoodAngle = angle;
        else if (part == CarPart.DriverBack) driverBackAngle = angle;
        else frontLeftAngle = angle;
        Apply();
    }

    public override void Apply()
    {
        driverBackAngle = Limited(driverBackAngle, driverBackMax);
        frontLeftAngle = Limited(frontLeftAngle, maxFrontLeft);
        frontRightAngle = Limited(frontRightAngle, maxFrontRight);
        rearLeftAngle = Limited(rearLeftAngle, maxRearLeft);
        rearRightAngle = Limited(rearRightAngle, maxRearRight);
        base.Apply();
        foreach (var wheel in (ReadOnlySpan<SceneObject?>)[frontLeftWheel, frontRightWheel, rearLeftWheel, rearRightWheel])
            Tip(wheel, wheelRotation);
        previousWheel = wheelRotation;
    }

    private static float Limited(float angle, float most) => MathF.Max(0, MathF.Min(angle, most));
}
