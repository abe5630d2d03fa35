namespace Zumel.HillSledding;

// How he takes his vehicle along.
public partial class SleddingChild
{
    private const float SledTurnRate = 5;           // per second
    private const float SledPull = 4;               // m/s² on one that is far behind
    private const float CaughtSeconds = 10;         // after which he frees a sled that has caught on something
    private const float PanTilt = -78;              // degrees
    private const float TakeSeconds = 0.4f;         // in which he takes rope or pan, or lets go

    // For a child of Size 1.
    private const float VehicleBehind = 1.15f;      // m
    private const float SledNear = 2;               // m
    private const float SledFar = 4.5f;             // m
    private const float HandAside = 0.28f;          // m
    private const float HandBehind = 0.18f;         // m

    private Body? towAnchor;
    private bool towing;
    private float held;                             // how far he has it in his hand
    private float caughtFor;

    private bool SledLags => Vehicle.isSled && Vector3.Distance(Sled.Position, Position) > SledNear * Size;

    private Vector3 HandTarget(Vector3 place, Quaternion facing) =>
        place + facing * new Vector3(HandAside * Size, pose!.HandHeight, -HandBehind * Size);

    private void Park(Vector3 place, Quaternion turn)
    {
        towing = false;
        Vehicle.Park(place, turn);
    }

    private void BeginTow()
    {
        towing = true;
        caughtFor = 0;
        leftAt = Sled.Position;
        leftTurned = Sled.Rotation;
        towAnchor!.Position = HandTarget(Position, rotation);
        Vehicle.BeginTow(towAnchor, pose!.RightPalm!, loop.RopeMaterial);
    }

    /// <summary>Sets it down behind him, wherever it was, and takes it in tow.</summary>
    private void FetchVehicle()
    {
        var forward = rotation * Vector3.Forward;
        var behind = loop.Surface(Position - forward * (VehicleBehind * Size), Vehicle.groundClearance);
        Park(behind, loop.GroundRotation(behind, forward));
        BeginTow();
    }

    private void Tow(float dt)
    {
        if (!Vehicle.isSled) return;            // a pan is put into his hand when he is drawn
        towAnchor!.MoveTo(HandTarget(Position, rotation));
        var place = Sled.Position;
        Sled.TurnTo(Quaternion.Slerp(Sled.Rotation, loop.GroundRotation(place, rotation * Vector3.Forward), 1 - MathF.Exp(-SledTurnRate * dt)));
        if (Vector3.Distance(place, Position) > SledFar * Size) Sled.Accelerate((Position - place).Normalized * SledPull);

        caughtFor = SledLags ? caughtFor + dt : 0;
        if (caughtFor > CaughtSeconds) FetchVehicle();
    }

    private void CarryPan(Vector3 hand)
    {
        var turn = Rotation.Look(-Object.Right.Flat) * Rotation.Euler(PanTilt, 0, 0);       // flat beside his leg
        var place = hand - turn * Vehicle.TowOffset;
        var lifted = Maths.Smooth(held);
        Sled.Position = Vector3.Lerp(leftAt, place, lifted);
        Sled.Rotation = Quaternion.Slerp(leftTurned, turn, lifted);
    }
}
