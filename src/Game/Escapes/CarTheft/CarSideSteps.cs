namespace Zumel.Leisure;

/// <summary>
/// His short ways round the car, which the walking map knows nothing of. Places are in the car's own measure, clearances in metres.
/// His gait follows by itself.
/// </summary>
internal sealed class CarSideSteps(DadLeisureAI dad)
{
    private const float CornerRadius = 0.55f;       // m
    private const float Acceleration = 18;          // m/s²
    private const float Braking = 14;               // m/s²
    private const float SlowestSpeed = 0.12f;       // m/s
    private const float LooksAhead = 0.35f;         // m along his way
    private const float LooksBehind = 0.05f;        // m along his way
    private const float LastTurnLength = 0.85f;     // m before the end of his way
    private const float UprightFor = 1.2f;          // m before the end: he runs head first, and would turn it into the window
    private const float TurnSpeed = 660;            // degrees a second
    private const float TurnDelay = 0.06f;          // s
    private const float FaceSeconds = 0.3f;

    private const float RunSpeed = 4.9f;            // m/s, round the bumper
    private const float StrideSpeed = 2.8f;         // m/s, round the door
    private const float StepSpeed = 1.35f;          // m/s, in the garage
    private const float BumperClearance = 0.78f;
    private const float SideClearance = 0.72f;
    private const float DoorEdgeClearance = 0.95f;
    private const float DoorInsideClearance = 0.72f;
    private const float HandleClearance = 0.82f;
    private const float SteppedBackBy = 1f / 3;     // share of the door's swing
    private const float BesideTheDoor = -0.15f;     // z
    private const float LeastBehindTheDoor = 0.08f; // z

    private static readonly Vector3 doorway = new(1.4f, 0, 0);
    private static readonly Vector3 intoTheCar = new(-0.95f, 0, -0.31f);
    private static readonly Vector3 garageDoorway = new(1.45f, 0, 0.16f);

    private Vector3 carDoorStart;
    private SceneObject carDoorVehicle = null!;
    private Turning turning;

    public Steps WalkAroundCarToDriver(SceneObject vehicle)
    {
        dad.Now(DadPhase.Walking, "Оббегает передний бампер и подходит к двери");
        var body = Footprint(vehicle.Find("Body_LOD0")!, vehicle);
        var from = vehicle.PointToLocal(dad.Body.Position);
        var bumper = MathF.Min(body.Low.Z - BumperClearance / vehicle.WorldScale.Z, from.Z);
        var side = body.High.X + SideClearance / vehicle.WorldScale.X;
        Vector3[] corners = [new(from.X, 0, bumper), new(side, 0, bumper), new(side, 0, BesideTheDoor)];
        yield return Wait.For(CarFollowPath(vehicle, corners, RunSpeed, run: true, -Vector3.Right));
        dad.Now(DadPhase.Preparing, "Открывает водительскую дверь");
    }

    public void BeginCarDoorStep(SceneObject vehicle)
    {
        carDoorStart = dad.Body.Position;
        carDoorVehicle = vehicle;
        dad.Body.TakeOver();
    }

    /// <summary>At arm's length before the handle, while the door has made this share of its swing.</summary>
    public void StepBackWithCarDoor(float swung, Vector3 handle)
    {
        var outwards = carDoorVehicle.Rotation * Rotation.Euler(0, GarageZhiguliRig.OpenDegrees * swung, 0) * Vector3.Right;
        var goal = (handle + outwards * HandleClearance) with { Y = carDoorStart.Y };
        dad.Object.Position = Vector3.Lerp(carDoorStart, goal, Maths.Smooth(swung / SteppedBackBy));
        TurnTowards(Rotation.Look((handle - dad.Body.Position).Flat));
    }

    /// <summary>Round the edge of the open door.</summary>
    public Steps StepIntoCarDoor(GarageZhiguliRigV3 car)
    {
        var vehicle = car.Object;
        var door = Footprint(car.frontLeftHinge!.Find("FrontLeft_LOD0")!, vehicle);
        var outer = door.High.X + DoorEdgeClearance / vehicle.WorldScale.X;
        var behind = MathF.Max(door.High.Z + DoorInsideClearance / vehicle.WorldScale.Z, LeastBehindTheDoor);
        Vector3[] corners = [new(outer, 0, vehicle.PointToLocal(dad.Body.Position).Z), new(outer, 0, behind), doorway];
        return CarFollowPath(vehicle, corners, StrideSpeed, run: false, intoTheCar);
    }

    public Steps StepToGarageDriverDoor(SceneObject vehicle) => CarFollowPath(vehicle, [garageDoorway], StepSpeed, run: false, intoTheCar);

    public Steps FaceCarOccupant(Vector3 eye) => dad.Body.TurnTo(Rotation.Look((eye - dad.Body.Position).Flat), FaceSeconds);

    /// <summary>The box round a part of the car, as it is turned now.</summary>
    private static (Vector3 Low, Vector3 High) Footprint(SceneObject part, SceneObject vehicle)
    {
        var box = part.Need<MeshVisual>().Mesh!.Bounds;
        var low = new Vector3(float.MaxValue);
        var high = -low;
        for (var i = 0; i < 8; i++)
        {
            var corner = vehicle.PointToLocal(part.PointToWorld(box.Min + box.Size * new Vector3(i & 1, i >> 1 & 1, i >> 2)));
            low = Vector3.Min(low, corner);
            high = Vector3.Max(high, corner);
        }
        return (low, high);
    }

    /// <summary>From where he stands past these corners, and to rest at the last one.</summary>
    private Steps CarFollowPath(SceneObject vehicle, Vector3[] corners, float speed, bool run, Vector3 finalFacing)
    {
        var start = dad.Body.Position;
        var path = CarEscapeMotion.RoundedPath([start, .. corners.Select(c => vehicle.PointToWorld(c) with { Y = start.Y })], CornerRadius);
        var total = path.Zip(path.Skip(1), Vector3.Distance).Sum();
        var atTheEnd = Rotation.Look(vehicle.Rotation * finalFacing);
        dad.Body.TakeOver();

        var carMotionSpeed = 0f;
        for (var travelled = 0f; travelled < total;)
        {
            var remaining = total - travelled;
            dad.Body.Trigger(run && remaining > UprightFor ? "Run" : "Locomotion");
            carMotionSpeed = Maths.Towards(carMotionSpeed, MathF.Min(speed, MathF.Sqrt(2 * Braking * remaining)), Acceleration * Time.Delta);
            travelled += MathF.Max(carMotionSpeed, SlowestSpeed) * Time.Delta;
            dad.Object.Position = Along(path, travelled);

            var heading = Rotation.Look(Along(path, travelled + LooksAhead) - Along(path, MathF.Min(travelled, total) - LooksBehind));
            TurnTowards(Quaternion.Slerp(heading, atTheEnd, Maths.Smooth(1 - (total - travelled) / LastTurnLength)));
            yield return Wait.Frame;
        }
    }

    private static Vector3 Along(List<Vector3> path, float distance)
    {
        for (var i = 1; i < path.Count; i++)
        {
            var leg = Vector3.Distance(path[i - 1], path[i]);
            if (distance <= leg) return Maths.Towards(path[i - 1], path[i], MathF.Max(0, distance));
            distance -= leg;
        }
        return path[^1];
    }

    private void TurnTowards(Quaternion facing) =>
        dad.Object.Rotation = turning.Towards(dad.Object.Rotation, facing, TurnSpeed, TurnDelay, Time.Delta);
}
