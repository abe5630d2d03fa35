using static Zumel.Escape.CarEscapeMotion;

namespace Zumel.Escape;

// The father stands in the road: he fetches the boy out, and everything is put back for another try.
public partial class CarEscapeDirector
{
    private const float CutSeconds = 0.3f;          // of black, in which a late father is put into the road
    private const float SignalSeconds = 1.75f;
    private const float ReachSeconds = 0.45f;
    private const float ShrinkSeconds = 0.8f;
    private const float BlackoutSeconds = 0.45f;
    private const float BlackSeconds = 0.25f;
    private const float DawnSeconds = 0.55f;
    private const float HeadTurnRate = 2.4f;        // per second

    // Where the boy leans as the door is opened on him: m to the car's right, up, and to its rear.
    private static readonly Vector3 peering = new(0.08f, 0, -0.35f);
    private static readonly Vector3 cornered = new(0.45f, 0, -0.95f);

    public SceneObject roadBlock = null!;
    public SceneObject? dadReset;

    private Vector3 parkedPosition;
    private Quaternion parkedRotation;
    private float originalWheel;
    private Shape[] carColliders = [];
    private bool[] garageOpen = [];

    private void RememberParking()
    {
        parkedPosition = Vehicle.Position;
        parkedRotation = Vehicle.Rotation;
        originalWheel = car.wheelRotation;
        carColliders = [.. Vehicle.AllBelow<Shape>(inactiveToo: true).Where(shape => shape.IsEnabled)];
        garageOpen = Array.ConvertAll(garageGates, gate => gate.IsOpen);
    }

    private void SetVehicleCollision(bool enabled)
    {
        foreach (var shape in carColliders) shape.IsEnabled = enabled;
    }

    private Steps Intercept()
    {
        stage = CarEscapeStage.Intercepted;
        StopEngine();
        var isLate = !dad.Theft.CarEscapeBlockReady;
        if (isLate) yield return Wait.For(fade.Fade(1, CutSeconds));
        dad.Theft.StopForCarCapture(roadBlock, forcePosition: isLate);
        if (isLate)
        {
            yield return Wait.Frame;            // or he would be seen to leap, if only faintly
            yield return Wait.For(fade.Fade(0, CutSeconds));
        }

        beat = CarEscapeBeat.StopSignal;
        yield return Wait.For(dad.CarGestures.SignalCarToStop(SignalSeconds, driverEye));

        beat = CarEscapeBeat.WalkToDriver;
        WatchFather();
        yield return Wait.For(Watching(dad.CarSteps.WalkAroundCarToDriver(Vehicle)));

        beat = CarEscapeBeat.OpenDriverDoor;
        view.LetGo();
        yield return Wait.For(Watching(OpenDoorOnHim()));
        yield return Wait.For(YankDriver(confined: false));

        yield return Wait.For(Capture());
        if (!GameRunState.IsRunOver) yield return Wait.For(Blackout());
    }

    private void WatchFather() => view.Track(dad.Body.Find(Bone.Head));

    /// <summary>He is quick and near: meanwhile the boy turns his head after him twice as fast.</summary>
    private Steps Watching(Steps steps)
    {
        var turning = Run(TurnAfterHim());
        try
        {
            yield return Wait.For(steps);
        }
        finally
        {
            turning.Stop();
        }

        Steps TurnAfterHim()
        {
            while (true)
            {
                view.LookAt(dad.Eye, Maths.Ease(0, 1, HeadTurnRate));
                yield return Wait.Frame;
            }
        }
    }

    private Steps OpenDoorOnHim()
    {
        yield return Wait.For(Eased(ReachSeconds, share =>
        {
            dad.CarGestures.ReachCarDoor(doorHandle.Position, share);
            view.Lean(Vehicle.Rotation * peering * share);
        }));
        dad.CarSteps.BeginCarDoorStep(Vehicle);
        yield return Wait.For(DoorMotion(GarageZhiguliRig.OpenDegrees, doorSeconds, dadHand: share =>
        {
            dad.CarSteps.StepBackWithCarDoor(share, doorHandle.Position);
            dad.CarGestures.ReachCarDoor(doorHandle.Position, 1);
        }));
        dad.CarGestures.EndCarDoorReach();
        view.LeanTo(Vehicle.Rotation * cornered, ShrinkSeconds);
        yield return Wait.For(dad.CarSteps.StepIntoCarDoor(car));
    }

    /// <summary>It costs a life. The last one is taken as it is everywhere, with the offer to win it back.</summary>
    private Steps Capture()
    {
        if (GameRunState.Active is not { } run) yield break;
        if (run.RemainingLives > 1)
        {
            run.CompleteNonFinalCapture(dad.Reproach.LineOnceCaught);
            yield break;
        }

        var eye = view.Eye;
        var look = view.EyeRotation;
        Stand(eye, look * Vector3.Forward);
        attemptPlayer.SetCinematicLock(true, this);
        view.Dispose();
        yield return Wait.For(dad.Theft.PlayCarCaptureSlap(attemptPlayer, eye, look));
    }

    private Steps Blackout()
    {
        stage = CarEscapeStage.Resetting;
        beat = CarEscapeBeat.Blackout;
        yield return Wait.For(fade.Fade(1, BlackoutSeconds));
        StartOver();
        yield return Wait.Seconds(BlackSeconds);
        yield return Wait.For(fade.Fade(0, DawnSeconds));
        Park();
    }

    private void StartOver()
    {
        ResetWorld();
        Stand(playerReset.Position, playerReset.Forward);
    }

    private void ResetWorld()
    {
        attemptInventory.RemoveAllItems(KeyId);
        foreach (var item in Scenes.FindAll<InventoryItem>(inactiveToo: true))
            if (item.ItemId == KeyId && item != carKey) item.Object.Destroy();
        unlocked = false;
        keyStolen = false;

        rideVelocity = 0;
        Vehicle.Place(parkedPosition, parkedRotation);
        car.CloseAllDoors();
        car.SetHoodOpen(false);
        car.SetDriverSeatReclined(false);
        car.SetWheelRotation(originalWheel);
        SetVehicleCollision(true);

        yardGate.IfAlive?.ResetClosed();
        for (var i = 0; i < garageGates.Length; i++)
            if (garageGates[i].IsOpen != garageOpen[i]) garageGates[i].Toggle();
        dog.IfAlive?.ResetForCarEscapeRetry();
        dad.Theft.ResetAfterCarEscape(dadReset);
    }
}
