using static Zumel.Escape.CarEscapeMotion;

namespace Zumel.Escape;

// How boy and father share the parked car, and where there is room for the boy beside it.
public partial class CarEscapeDirector
{
    private const float GarageHeadroom = 0.5f;      // m above and below the garage that still count as in it
    private const float EvictionDoorDegrees = 68;
    private const float EvictionOpenSeconds = 0.9f;
    private const float EvictionShutSeconds = 0.65f;
    private const float EvictionDawnSeconds = 0.28f;
    private const float ExitDoorSeconds = 0.7f;
    private const float ExitDawnSeconds = 0.25f;
    private const float BlinkSeconds = 0.18f;

    private const int Rings = 6;                    // of places round the wanted one
    private const int PlacesOfRing = 16;
    private const float RingStep = 0.4f;            // m
    private const float MapReach = 0.45f;           // m
    private const float SameFloor = 0.8f;           // m
    private const float GroundProbe = 2;            // m above and below a place
    private const float FloorAbove = 0.65f;         // upward share of the normal of a floor
    private const float SoleRoom = 0.045f;          // m, so that the floor is no obstacle
    private const float EyeRadius = 0.14f;          // m
    private const float EyeSpare = 0.035f;          // m that the eye stays from a wall

    private static readonly Vector3 pastThePillar = new(0.1f, 0, -0.6f);        // m that he leans to see his father's face

    public BoxShape garageArea = null!;
    public SceneObject? garageCaptor;
    public SceneObject? garagePlayerExit;
    public float garageEvictionMargin = 1.5f;       // m round the garage from which he calls the boy out

    private bool garageEvictionRequested;

    public bool PlayerInsideParkedCar => IsInCabin || garageEvictionRequested;
    public bool AllowsGarageVisit => stage == CarEscapeStage.Parked || PlayerInsideParkedCar && !theftStarted && !distracted;

    public bool CanDadRequestGarageEviction => dad is { Alive: true, CurrentActivity: DadActivityKind.GarageRepair } && dad.Is(DadBusy.Garage)
        && DadInsideGarage(garageEvictionMargin);

    public bool DadBlocksEntry
    {
        get
        {
            if (!dad.Alive || dog.Alive && dad.IsDistractedByDog(dog)) return false;
            if (PlayerInsideParkedCar) return DifficultyManager.PlayerThreatsAllowed && DadInsideGarage(0);
            return DadInsideGarage(0) || CanDadRequestGarageEviction || DadTurnsBack;       // he looks into the car only once, from the gates
        }
    }

    /// <summary>Between two visits, as when he hears music from his car: he stands at its gates, and may be about to open them again.</summary>
    private bool DadTurnsBack => dad.CurrentActivity == DadActivityKind.GarageRepair
        && dad.Busy is DadBusy.Nothing or DadBusy.Switching or DadBusy.RadioReturn && DadInsideGarage(garageEvictionMargin);

    /// <summary>Where his father stands before him at the driver's window.</summary>
    public Vector3 BesideDriver => driverOutside.Position;

    private bool IsInCabin => stage is CarEscapeStage.Boarding or CarEscapeStage.Seated;

    private bool DadInsideGarage(float padding)
    {
        var room = new Bounds(garageArea.Center, garageArea.Size + 2 * new Vector3(padding, GarageHeadroom, padding));
        return dad.IsActive && room.Contains(garageArea.Object.PointToLocal(dad.Body.Position));
    }

    /// <summary>A step of his visit, at the open gates: it lasts until the boy is out. Where he threatens nobody, he only waits.</summary>
    public Steps RemovePlayerForGarageVisit(DadLeisureAI visitor)
    {
        if (visitor != dad || !PlayerInsideParkedCar || !AllowsGarageVisit || !CanDadRequestGarageEviction) yield break;
        dad.Body.Trigger("Locomotion");
        if (!DifficultyManager.PlayerThreatsAllowed)
        {
            dad.Now(DadPhase.Preparing, "Ждёт доступа к машине");
            yield return Wait.Until(() => !PlayerInsideParkedCar || !AllowsGarageVisit);
            yield break;
        }

        garageEvictionRequested = true;
        dad.Reproach.Begin(Grievance.InParkedCar);
        try
        {
            yield return Wait.For(dad.Meanwhile(DadBusy.CarTheft, UntilEvicted()));
        }
        finally
        {
            garageEvictionRequested = false;
        }

        Steps UntilEvicted()
        {
            while (garageEvictionRequested && AllowsGarageVisit) yield return Wait.Frame;
        }
    }

    private Steps EvictParkedPlayer()
    {
        stage = CarEscapeStage.Intercepted;
        try
        {
            yield return Wait.For(Watching(ComeForHim()));
            yield return Wait.For(YankDriver(confined: true));
            yield return Wait.For(StepOut(EvictionShutSeconds, EvictionDawnSeconds));
        }
        finally
        {
            dad.IfAlive?.Theft.ResumeGarageAfterEviction();
        }
    }

    private Steps ComeForHim()
    {
        beat = CarEscapeBeat.WalkToDriver;
        WatchFather();
        dad.Now(DadPhase.Walking, "Выгоняет из машины");
        yield return Wait.For(dad.ApproachCarDriver((garageCaptor.IfAlive ?? driverOutside).Position));     // the first is out of the door's way
        dad.Now(DadPhase.Preparing, dad.State);
        view.LeanTo(Vehicle.Rotation * pastThePillar, ShrinkSeconds);
        yield return Wait.For(dad.CarSteps.FaceCarOccupant(view.Eye));

        beat = CarEscapeBeat.OpenDriverDoor;
        yield return Wait.For(Eased(ReachSeconds, share => dad.CarGestures.ReachCarDoor(doorHandle.Position, share)));
        yield return Wait.For(DoorMotion(EvictionDoorDegrees, EvictionOpenSeconds,
            dadHand: _ => dad.CarGestures.ReachCarDoor(doorHandle.Position, 1)));
        dad.CarGestures.EndCarDoorReach();
        yield return Wait.For(dad.CarSteps.StepToGarageDriverDoor(Vehicle));
    }

    private Steps LeaveParkedCar()
    {
        yield return Wait.For(DoorMotion(boardingDoorAngle, ExitDoorSeconds));
        yield return Wait.For(StepOut(ExitDoorSeconds, ExitDawnSeconds));
    }

    /// <summary>In a blink he stands beside the car, and hears its door shut.</summary>
    private Steps StepOut(float shutSeconds, float dawnSeconds)
    {
        yield return Wait.For(fade.Fade(1, BlinkSeconds));
        StandSafelyOutside();
        yield return Wait.For(DoorMotion(0, shutSeconds));
        Park();
        yield return Wait.For(fade.Fade(0, dawnSeconds));
    }

    private void StandSafelyOutside()
    {
        var feet = FindSafeExitFoot();
        view.StandOutside(feet, Vehicle.Position - feet);
    }

    private void Stand(Vector3 place, Vector3 forward) => view.StandOutside(place with { Y = Ground(place) }, forward);

    // Room

    /// <summary>The free place nearest to where he should get out.</summary>
    public Vector3 FindSafeExitFoot()
    {
        var wanted = (garagePlayerExit.IfAlive ?? driverOutside).Position;
        for (var ring = 0; ring <= Rings; ring++)
            for (var i = 0; i < (ring == 0 ? 1 : PlacesOfRing); i++)
            {
                var feet = wanted + Rotation.Euler(0, -360f * i / PlacesOfRing, 0) * Vector3.Right * (RingStep * ring);
                if (Walking.Nearest(feet, MapReach, out var onMap) && MathF.Abs(onMap.Y - wanted.Y) < SameFloor) feet = onMap;
                feet.Y = Ground(feet);
                if (StandingSpace(feet)) return feet;
            }
        Log.Warn("No clear standing space beside the parked car; keeping the last collision-safe view.", this);
        return view.Eye with { Y = Ground(view.Eye) };
    }

    private float Ground(Vector3 point) => GroundBelow(point + Vector3.Up * GroundProbe, 3 * GroundProbe) ?? point.Y;

    /// <summary>The height of the first floor on the way down. Nobody and nothing that moves is one.</summary>
    private float? GroundBelow(Vector3 from, float depth)
    {
        foreach (var hit in Physics.CastRay(from, -Vector3.Up, depth))
            if (hit.Normal.Y > FloorAbove && hit.Shape.Body == null && WorldObstacle(hit.Shape, includeVehicle: false)) return hit.Point.Y;
        return null;
    }

    /// <summary>Asks all layers, because the box round the car lies on the one that looks pass through.</summary>
    private bool StandingSpace(Vector3 feet)
    {
        var radius = attemptPlayer.Capsule.Radius;
        var low = feet + Vector3.Up * (radius + SoleRoom);
        var high = feet + Vector3.Up * (attemptPlayer.StandingPlayerHeight - radius + SoleRoom);
        foreach (var shape in Physics.OverlapCapsule(low, high, radius, layers: -1))
            if (WorldObstacle(shape, includeVehicle: true) || shape.Object.IsBelow(dad.Object)) return false;
        return true;
    }

    private bool WorldObstacle(Shape collider, bool includeVehicle) =>
        collider.Object.IsBelow(Vehicle) ? includeVehicle : !attemptPlayer.IsOwn(collider) && !collider.Object.IsBelow(dad.Object);

    /// <summary>The eye's curves lead through the doorway by themselves; all but the car stops it.</summary>
    private Vector3 ConstrainCamera(Vector3 from, Vector3 target)
    {
        var allowed = Vector3.Distance(from, target);
        if (allowed < 0.0001f) return target;
        var way = (target - from) / allowed;
        foreach (var hit in Physics.CastSphere(from, EyeRadius, way, allowed))
            if (WorldObstacle(hit.Shape, includeVehicle: false)) allowed = MathF.Min(allowed, MathF.Max(0, hit.Distance - EyeSpare));
        return from + way * allowed;
    }
}
