namespace Zumel.Leisure;

/// <summary>How he moves about his car, off the walking map: to his places there, and back onto the map.</summary>
internal sealed class GarageMotions(DadLeisureAI dad)
{
    private const float StepUpSeconds = 0.65f;
    private const float StepBackSeconds = 0.4f;
    private const float MapReach = 2;                   // m
    private const float GroundGap = 0.03f;              // m that he lies above snow, should the car stand in it
    private const float NoseZ = -2.15f;                 // in the car's measure, like the corner

    private static readonly Vector3 corner = new(1.55f, 0, -2.75f);

    private SceneObject? garageMarkers;

    private GarageZhiguliRigV3 Car => dad.garageCar!;

    public SceneObject LiePlace
    {
        get
        {
            var place = GaragePoint("Lay down outside car", dad.garageLiePoint, outward: true);
            var ground = TerrainSurface.Height(place.Position, null, float.NegativeInfinity);
            place.Position = place.Position with { Y = MathF.Max(place.Position.Y, ground + GroundGap) };
            return place;
        }
    }

    public SceneObject UnderPlace => GaragePoint("Work under front", dad.garageUnderPoint, outward: true);
    public SceneObject HoodPlace => AtTheSide("Hood side edge", dad.garageHoodPoint);
    public SceneObject EnginePlace => GaragePoint("Repair engine", dad.garageEnginePoint, outward: false);
    public SceneObject HandlePlace => AtTheSide("Driver door safe opening", dad.garageDoorPoint + dad.garageDoorOpeningOffset);
    public SceneObject EntryPlace => AtTheSide("Driver entry", dad.garageDoorPoint + dad.garageDoorEntryOffset);
    public SceneObject SeatPlace => GaragePoint("Driver seat", dad.garageSeatPoint, outward: true);

    /// <summary>The marker of this name, put at a point of the car. With <paramref name="outward"/> it looks the way the nose points.</summary>
    public SceneObject GaragePoint(string name, Vector3 local, bool outward)
    {
        garageMarkers ??= new SceneObject("Garage AI runtime markers", dad.Object.Parent);
        var marker = garageMarkers.Child(name) ?? new SceneObject(name, garageMarkers);
        marker.Place(Car.Object.PointToWorld(local), Rotation.Look(outward ? -Car.Object.Forward : Car.Object.Forward));
        return marker;
    }

    private SceneObject AtTheSide(string name, Vector3 local)
    {
        var marker = GaragePoint(name, local, outward: true);
        marker.Rotation = Rotation.Look(-Car.Object.Right);
        return marker;
    }

    /// <summary>Ask <see cref="DadWalk.arrived"/> whether he got there.</summary>
    public Steps GarageApproach(SceneObject point, float timeout)
    {
        dad.Now(DadPhase.Walking, "Идёт к месту в гараже");
        yield return Wait.For(WalkRoundTheCar(AtArmsLength(point.Position), timeout));
        if (dad.Walk.arrived) yield return Wait.For(dad.Body.Align(point, StepUpSeconds));
    }

    /// <summary>The shortest way between nose and side would take his swinging arm through the wing.</summary>
    public Steps WalkRoundTheCar(Vector3 goal, float timeout, bool finishBeforeSwitch = false)
    {
        if (IsAtTheSide(dad.Body.Position) != IsAtTheSide(goal))
            yield return Wait.For(dad.Walk.MoveDirect(Car.Object.PointToWorld(corner), timeout, finishBeforeSwitch, throughWaypoint: true));
        yield return Wait.For(dad.Walk.MoveDirect(goal, timeout, finishBeforeSwitch));
    }

    private bool IsAtTheSide(Vector3 place) => Car.Object.PointToLocal(place) is { X: > 0, Z: > NoseZ };

    /// <summary>The nearest place where he can walk and turn without touching the car.</summary>
    private Vector3 AtArmsLength(Vector3 place)
    {
        var local = Car.Object.PointToLocal(place);
        if (IsAtTheSide(place)) local.X = MathF.Max(local.X, corner.X);
        else local.Z = MathF.Min(local.Z, corner.Z);
        return Car.Object.PointToWorld(local);
    }

    /// <summary>A few steps in a straight line.</summary>
    public Steps GarageSlide(SceneObject target, float seconds)
    {
        dad.Body.Trigger("Locomotion");
        return dad.Body.Align(target, seconds);
    }

    public Steps GarageReturnToNavigation()
    {
        dad.Body.StandUp();
        var agent = dad.Body.agent;
        if (!agent.MovesObject && Walking.Nearest(AtArmsLength(dad.Body.Position), MapReach, out var ground, agent.Areas))
            yield return Wait.For(dad.Body.Align(ground, dad.Object.Rotation, StepBackSeconds));
        dad.Body.ResumeAgent();
    }
}
