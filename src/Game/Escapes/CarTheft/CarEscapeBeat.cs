namespace Zumel.Escape;

/// <summary>What is being shown of the car theft at this moment.</summary>
public enum CarEscapeBeat
{
    None,
    ApproachDoor,
    UnlockDoor,
    EnterCar,
    CloseDoor,
    GarageOpening,
    Driving,
    StopSignal,
    WalkToDriver,
    OpenDriverDoor,
    GrabDriver,
    PullDriver,
    ThrowDriver,
    Blackout,
    Finished,
    TransferToDriver,
}
