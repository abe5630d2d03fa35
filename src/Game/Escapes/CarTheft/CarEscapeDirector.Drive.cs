using static Zumel.Escape.CarEscapeMotion;

namespace Zumel.Escape;

// From the turn of the key to the halfway point, and on to the road when nobody stands in the way.
public partial class CarEscapeDirector
{
    private const float DogPatience = 25;           // s in the garage, for a dog that has not got hold of him yet
    private const float GatePatience = 5;           // s
    private const float LongestFirstLeg = 14;       // s
    private const float HalfwayDogPatience = 6;     // s
    private const float HalfwayPatience = 18;       // s
    private const float GarageOpenShare = 0.9f;
    private const float GateOpenShare = 0.99f;
    private const float EyesAheadRate = 3;          // per second

    private const float SteerRate = 5;              // per second
    private const float SpringSeconds = 0.22f;
    private const float FastestBounce = 2.5f;       // m/s
    private const float HighestBump = 1.2f;         // m
    private const float DeepestRut = 0.5f;          // m
    private const float GroundFollowedFrom = 4;     // m from where it is parked

    private const float IdlePitch = 0.83f;
    private const float FullPitch = 1.35f;
    private const float FullPitchSpeed = 4;         // m/s
    private const float DuckedShare = 0.18f;        // of the engine's volume, while the starter or the throttle is heard
    private const float VolumeRate = 0.6f;          // per second

    public SceneObject[] route = [];
    public int halfwayIndex = 2;                    // the point of the route at which the father may stop the car
    public float halfDriveSeconds = 5;
    public float exitDriveSeconds = 7;
    public float wheelRadius = 0.49f;               // m
    internal SteeringWheel? steeringWheel;
    public VillageDoor[] garageGates = [];
    public CarEscapeGate? yardGate;
    public CarEscapeEnding ending = null!;

    public Speaker engineSource = null!;
    public Speaker carActionSource = null!;
    public SoundClip? engineLoop;
    public SoundClip? driveLoop;                    // the same engine at work
    public SoundClip? ignitionClip;
    public SoundClip? accelerationClip;
    public float engineVolume = 0.23f;

    private float rideVelocity;

    /// <summary>The father hears the key turn, unless the dog has him. If he can't come, the theft does not begin.</summary>
    private Steps BeginTheft()
    {
        theftStarted = true;
        distracted |= !DifficultyManager.PlayerThreatsAllowed;
        yield return Wait.For(Await(() => distracted || !dad.Is(DadBusy.Dog), DogPatience));
        theftStarted = distracted || dad.Theft.AlertCarTheft(roadBlock, Vehicle);
    }

    private Steps DriveOff()
    {
        beat = CarEscapeBeat.GarageOpening;
        yield return Wait.For(StartEngineSound());
        StartEngine();
        OpenGarage();
        yield return Wait.For(Await(GarageOpen, GatePatience));

        SetVehicleCollision(false);
        if (steeringWheel.Alive) view.Hold(steeringWheel.Object);
        stage = CarEscapeStage.Driving;
        beat = CarEscapeBeat.Driving;
        var needed = distracted ? 0 : dad.Theft.EstimateCarInterceptSeconds(roadBlock);
        yield return Wait.For(Drive(0, halfwayIndex, MathF.Max(halfDriveSeconds, MathF.Min(needed, LongestFirstLeg))));

        var arrived = Time.Now;
        yield return Wait.Until(() => IsRoadFree || IsDecidedAfter(Time.Since(arrived)));
        yield return Wait.For(IsRoadFree ? SuccessfulEscape() : Intercept());
    }

    /// <summary>The dog has him, or something else has thrown him off his way.</summary>
    private bool IsRoadFree => distracted || !dad.Is(DadBusy.CarTheft);

    private bool IsDecidedAfter(float waited) =>
        dogEligible ? waited >= HalfwayDogPatience : dad.Theft.CarEscapeBlockReady || waited >= HalfwayPatience;

    private Steps SuccessfulEscape()
    {
        dad.Theft.ReleaseCarEscapeForSuccess();
        if (yardGate.Alive)
        {
            yardGate.SetOpen(true);
            yield return Wait.For(Await(() => yardGate.OpenFraction >= GateOpenShare, GatePatience));
        }
        yield return Wait.For(Drive(halfwayIndex, route.Length - 1, exitDriveSeconds));

        while (!ending.PlayEnding()) yield return Wait.Frame;       // somebody's capture is still open
        stage = CarEscapeStage.Escaped;
        beat = CarEscapeBeat.Finished;
        endingView = view;
        if (ending.HasCutscene) view.HoldForEnding(ending.successCutscene!);
    }

    private void OpenGarage()
    {
        foreach (var gate in garageGates)
            if (!gate.IsOpen) gate.Open();
    }

    private bool GarageOpen() => Array.TrueForAll(garageGates, gate => gate.OpenFraction >= GarageOpenShare);

    // The ride

    private Steps Drive(int first, int last, float seconds)
    {
        PlayAcceleration();
        RunEngine(driveLoop);
        yield return Wait.For(Eased(MathF.Max(seconds, 1), share => RollTo(RideHeight(SampleRoute(first, last, share, out var way)), way)));
        SetSpeed(0);
        RunEngine(engineLoop);
    }

    private void RollTo(Vector3 place, Vector3 way)
    {
        if (Time.Delta <= 0) return;
        var before = Vehicle.Position;
        place.Y = Maths.Damp(before.Y, place.Y, ref rideVelocity, SpringSeconds, FastestBounce);
        var facing = way == default ? Vehicle.Rotation : Rotation.Look(-way);
        steeringWheel.IfAlive?.Steer(Rotation.SignedAngle(Vehicle.Rotation * Vector3.Forward, facing * Vector3.Forward, Vector3.Up));
        Vehicle.Place(place, Quaternion.Slerp(Vehicle.Rotation, facing, MathF.Min(1, SteerRate * Time.Delta)));

        var rolled = Vector3.Distance(before, place);
        car.SetWheelRotation(car.wheelRotation - float.RadiansToDegrees(rolled / wheelRadius));
        SetSpeed(rolled / Time.Delta);
    }

    /// <summary>How many metres a place lies from the car's way.</summary>
    public float DistanceToRoute(Vector3 place)
    {
        var nearest = float.PositiveInfinity;
        for (var i = 1; i < route.Length; i++)
        {
            var leg = (route[i].Position - route[i - 1].Position).Flat;
            var away = (place - route[i - 1].Position).Flat;
            var along = Math.Clamp(Vector3.Dot(away, leg.Normalized), 0, leg.Length());
            nearest = MathF.Min(nearest, (away - leg.Normalized * along).Length());
        }
        return nearest;
    }

    private void SetSpeed(float speed)
    {
        engineSource.Pitch = Maths.Lerp(IdlePitch, FullPitch, speed / FullPitchSpeed);
        view.Ride(speed);
    }

    /// <summary>The place at a share of the way between two points of the route, and the level direction there.</summary>
    public Vector3 SampleRoute(int first, int last, float progress, out Vector3 forward)
    {
        forward = -Vehicle.Forward;
        var left = 0f;
        for (var i = first; i < last; i++) left += Leg(i).Length();
        left *= Math.Clamp(progress, 0, 1);
        for (var i = first; i < last; i++)
        {
            var leg = Leg(i);
            forward = leg.Flat.Normalized;
            if (left <= leg.Length()) return route[i].Position + leg.Normalized * left;
            left -= leg.Length();
        }
        return route[last].Position;

        Vector3 Leg(int from) => route[from + 1].Position - route[from].Position;
    }

    /// <summary>In the garage the car keeps to the height of the route, outside to that of the ground.</summary>
    private Vector3 RideHeight(Vector3 routePosition)
    {
        var ground = GroundBelow(routePosition + Vector3.Up * HighestBump, 2 * GroundProbe) ?? routePosition.Y;
        var rise = MathF.Max(ground - routePosition.Y, -DeepestRut);
        return routePosition + Vector3.Up * (rise * Maths.Smooth((routePosition - parkedPosition).Flat.Length() / GroundFollowedFrom));
    }

    // The engine

    /// <summary>While the starter turns, he looks up from wherever he was looking.</summary>
    private Steps StartEngineSound()
    {
        carActionSource.PlayOnce(ignitionClip);
        var ahead = driverEye.Position + driverEye.Forward;
        return Over(ignitionClip?.Length ?? 0, share => view.LookAt(ahead, share < 1 ? Maths.Ease(0, 1, EyesAheadRate) : 1));
    }

    private void StartEngine()
    {
        engineSource.Loops = true;
        engineSource.Volume = engineVolume;
        SetSpeed(0);
        RunEngine(engineLoop);
    }

    private void RunEngine(SoundClip? loop)
    {
        engineSource.Clip = loop;
        engineSource.Play();
    }

    private void PlayAcceleration()
    {
        carActionSource.Stop();
        carActionSource.PlayOnce(accelerationClip);
    }

    private void DuckEngine()
    {
        var wanted = engineVolume * (carActionSource.IsPlaying ? DuckedShare : 1);
        engineSource.Volume = Maths.Towards(engineSource.Volume, wanted, VolumeRate * Time.RealDelta);
    }

    private void StopEngine()
    {
        engineSource.IfAlive?.Stop();
        carActionSource.IfAlive?.Stop();
    }
}
