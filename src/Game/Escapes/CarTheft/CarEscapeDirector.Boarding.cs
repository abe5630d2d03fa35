using static Zumel.Escape.CarEscapeMotion;

namespace Zumel.Escape;

// How his eye gets from the garage into the seat, and how the front doors swing.
public partial class CarEscapeDirector
{
    private const float ApproachSeconds = 0.7f;
    private const float DuckShare = 0.78f;          // of the boarding time
    private const float SettleSeconds = 0.68f;
    private const float ShutSeconds = 0.8f;
    private const float TransferSeconds = 1.15f;
    private const float BreathSeconds = 0.25f;
    private const float BangLead = 0.4f;            // s from the start of the shutting sound to its bang
    private const float SeatBackGives = 8;          // degrees
    private const float DuckNod = 12;               // degrees
    private const float DuckRoll = -6;              // degrees
    private const float TransferRoll = 3;           // degrees
    private const float TransferHop = 0.045f;       // m
    private const float PassengerDepth = 0.12f;     // z of the passenger's eye

    // On the driver's side; the passenger's way in is its mirror image.
    private static readonly Vector3 beforeTheDoor = new(1.44f, 1.13f, 0.32f);
    private static readonly Vector3 insideTheDoor = new(0.45f, 1.03f, -0.22f);
    private static readonly Vector3 overTheSeat = new(0.4f, 1.04f, -0.06f);
    private static readonly Vector3 leaningBack = new(0.3f, 0, 0.14f);      // at the height of the driver's eye

    public SceneObject doorHandle = null!;
    public SceneObject passengerDoorHandle = null!;
    public float boardingDoorAngle = 68;            // degrees
    public float doorSeconds = 1.05f;
    public float boardingSeconds = 2.15f;
    public Vector3 entryOutsideLocal = new(1.48f, 1.1f, 0.02f);
    public Vector3 entryInsideLocal = new(1.15f, 0.96f, -0.28f);

    private float SideSign => entrySide == CarEntrySide.Driver ? 1 : -1;

    private Vector3 OnCar(Vector3 place) => Vehicle.PointToWorld(place);
    private Vector3 Mirror(Vector3 place) => OnCar(place with { X = SideSign * place.X });

    private Steps BoardVehicle()
    {
        beat = CarEscapeBeat.ApproachDoor;
        yield return Wait.For(StepToDoor());
        beat = CarEscapeBeat.UnlockDoor;
        yield return Wait.For(DoorMotion(boardingDoorAngle, doorSeconds, entrySide));
        beat = CarEscapeBeat.EnterCar;
        yield return Wait.For(DuckIn());
        yield return Wait.For(SitDown());
        beat = CarEscapeBeat.CloseDoor;
        yield return Wait.For(DoorMotion(0, ShutSeconds, entrySide));
        if (entrySide == CarEntrySide.Passenger)
        {
            beat = CarEscapeBeat.TransferToDriver;
            yield return Wait.For(SlideBehindTheWheel());
        }
        view.FollowSeat(driverEye, driverFieldOfView);
        yield return Wait.Seconds(BreathSeconds);
    }

    private Steps StepToDoor()
    {
        var from = view.Eye;
        var look = view.EyeRotation;
        var fov = view.FieldOfView;
        var to = Mirror(beforeTheDoor);
        var atHandle = Rotation.Look((entrySide == CarEntrySide.Driver ? doorHandle : passengerDoorHandle).Position - to);
        return Eased(ApproachSeconds, share =>
            view.Pose(Vector3.Lerp(from, to, share), Quaternion.Slerp(look, atHandle, share), Maths.Lerp(fov, driverFieldOfView, share)));
    }

    private Steps DuckIn()
    {
        var from = view.Eye;
        var look = view.EyeRotation;
        var seatBack = car.driverBackAngle;
        return Eased(boardingSeconds * DuckShare, share =>
        {
            car.Turn(CarPart.DriverBack, Maths.Lerp(seatBack, MathF.Max(seatBack, SeatBackGives), share));
            var duck = MathF.Sin(MathF.PI * share);
            var eye = Bezier(from, Mirror(entryOutsideLocal), Mirror(entryInsideLocal), Mirror(insideTheDoor), share);
            PoseEye(eye, Quaternion.Slerp(look, driverEye.Rotation, share) * Rotation.Euler(DuckNod * duck, 0, DuckRoll * SideSign * duck));
        });
    }

    private Steps SitDown()
    {
        var from = view.Eye;
        var seat = Vehicle.PointToLocal(driverEye.Position);
        if (entrySide == CarEntrySide.Passenger) seat.Z = PassengerDepth;
        CarSound("springs");
        return Eased(SettleSeconds, share =>
            PoseEye(Bezier(from, Mirror(overTheSeat), Mirror(leaningBack with { Y = seat.Y }), Mirror(seat), share), driverEye.Rotation));
    }

    private Steps SlideBehindTheWheel()
    {
        var from = view.Eye;
        return Eased(TransferSeconds, share =>
        {
            var hop = MathF.Sin(MathF.PI * share);
            var eye = Vector3.Lerp(from, driverEye.Position, share) + Vector3.Up * (TransferHop * hop);
            PoseEye(eye, driverEye.Rotation * Rotation.Euler(0, 0, TransferRoll * hop));
        });
    }

    private void PoseEye(Vector3 eye, Quaternion rotation) => view.Pose(eye, rotation, driverFieldOfView);

    /// <summary>Swings a front door as far as it goes towards this angle. <paramref name="dadHand"/> is told the share of the swing.</summary>
    private Steps DoorMotion(float target, float seconds, CarEntrySide side = CarEntrySide.Driver, Action<float>? dadHand = null)
    {
        var from = DoorAngle(side);
        var goal = MathF.Min(target, DoorLimit(side));
        var opens = goal > from;
        var isHeard = false;
        return Over(seconds, share =>
        {
            var isDue = opens || (1 - share) * seconds <= BangLead;
            if (isDue && !isHeard) CarSound(opens ? "door_open" : "door_close");
            isHeard = isDue;
            SetDoorAngle(side, Maths.Lerp(from, goal, Ease(share)));
            dadHand?.Invoke(Ease(share));
        });
    }

    private float DoorAngle(CarEntrySide side) => side == CarEntrySide.Driver ? car.frontLeftAngle : car.frontRightAngle;
    private float DoorLimit(CarEntrySide side) => side == CarEntrySide.Driver ? car.maxFrontLeft : car.maxFrontRight;

    private void SetDoorAngle(CarEntrySide side, float angle)
    {
        if (side == CarEntrySide.Driver) car.frontLeftAngle = angle;
        else car.frontRightAngle = angle;
        car.Apply();
    }

    private void CarSound(string name) => dad.Garage.Handling.Sound(name);
}
