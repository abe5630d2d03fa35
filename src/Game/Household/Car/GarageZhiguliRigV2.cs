namespace Zumel.Vehicles;

/// <summary>The pose of a car with four doors. A positive angle opens each of them outwards.</summary>
public class GarageZhiguliRigV2 : GarageZhiguliRig
{
    public SceneObject? frontLeftHinge;
    public SceneObject? frontRightHinge;
    public SceneObject? rearLeftHinge;
    public SceneObject? rearRightHinge;
    public float frontLeftAngle;
    public float frontRightAngle;
    public float rearLeftAngle;
    public float rearRightAngle;

    private Vector4 previousDoors;

    private Vector4 DoorAngles => new(frontLeftAngle, frontRightAngle, rearLeftAngle, rearRightAngle);

    protected override float HoodDirection => 1;
    protected override bool IsPosed => base.IsPosed && Vector4.DistanceSquared(DoorAngles, previousDoors) < LeastChange;

    /// <summary>0 is front left, 1 front right, 2 rear left, 3 rear right.</summary>
    public void SetDoorOpen(int index, bool open)
    {
        var angle = open ? OpenDegrees : 0;
        if (index == 0) frontLeftAngle = angle;
        if (index == 1) frontRightAngle = angle;
        if (index == 2) rearLeftAngle = angle;
        if (index == 3) rearRightAngle = angle;
        Apply();
    }

    public void OpenAllDoors() => SetAllDoors(open: true);
    public void CloseAllDoors() => SetAllDoors(open: false);

    private void SetAllDoors(bool open)
    {
        for (var index = 0; index < 4; index++) SetDoorOpen(index, open);
    }

    public override void Apply()
    {
        base.Apply();
        Door(frontLeftHinge, frontLeftAngle);
        Door(frontRightHinge, -frontRightAngle);
        Door(rearLeftHinge, rearLeftAngle);
        Door(rearRightHinge, -rearRightAngle);
        previousDoors = DoorAngles;
    }

    public static void Door(SceneObject? hinge, float angle) => hinge.IfAlive?.LocalRotation = Rotation.Euler(0, angle, 0);
}
