namespace Zumel.Leisure;

/// <summary>What he does to bonnet, seat back and driver's door, with their sounds. He leaves them as he found them.</summary>
internal sealed class CarHandling(DadLeisureAI dad)
{
    private const float HoodSeconds = 3.2f;             // of its two clips
    private const float HoodMovesFrom = 0.2f;           // shares of them
    private const float HoodMovesUntil = 0.8f;
    private const float ReachSeconds = 0.25f;           // until his hand is on the handle
    private const float HeldDegrees = 14;               // so far his hand goes with the door; the rest it flies
    private const float GripSeconds = 0.2f;
    private const float Fist = 0.2f;                    // m from the wrist to what it holds
    private const float FallDelay = 0.35f;              // s for him to get his head out
    private const float FallSeconds = 0.4f;             // the bang is as far into the sounds of shutting
    private const float Ajar = 0.5f;                    // degrees

    private static readonly Vector3 handle = new(0.06f, 0.14f, 0.9f);      // from the door's hinge, in the car's measure
    private static readonly CarPart[] parts = Enum.GetValues<CarPart>();

    private readonly float[] oldAngles = new float[parts.Length];
    private bool garageStateSaved;
    private Routine? falling;
    private Speaker? speaker;
    private bool worksTheDoor;
    private float grip;

    private GarageZhiguliRigV3 Car => dad.garageCar!;

    public float OldAngle(CarPart part) => oldAngles[(int)part];

    public void SavePose()
    {
        falling?.Stop();
        if (garageStateSaved) return;
        foreach (var part in parts) oldAngles[(int)part] = Car.AngleOf(part);
        garageStateSaved = true;
    }

    /// <summary>What he left open falls shut behind him; at once when he is switched off.</summary>
    public void RestorePose()
    {
        worksTheDoor = false;
        if (!garageStateSaved || !dad.garageCar.Alive) return;
        garageStateSaved = false;
        if (!Array.Exists(parts, IsOutOfPlace)) return;
        if (dad.IsActive && Car.IsActive) falling = Car.Run(FallShut());
        else PutBack();
    }

    private bool IsOutOfPlace(CarPart part) => Car.AngleOf(part) != OldAngle(part);

    private Steps FallShut()
    {
        try
        {
            yield return Wait.Seconds(FallDelay);
            if (IsOutOfPlace(CarPart.Hood)) Sound("bonnet_close");
            if (IsOutOfPlace(CarPart.DriverDoor)) Sound("door_close");
            var open = Array.ConvertAll(parts, Car.AngleOf);
            for (var share = 0f; share < 1; share += Time.Delta / FallSeconds)
            {
                foreach (var part in parts) Car.Turn(part, Maths.Lerp(open[(int)part], OldAngle(part), share * share));
                yield return Wait.Frame;
            }
        }
        finally
        {
            PutBack();
        }
    }

    private void PutBack()
    {
        foreach (var part in parts) dad.garageCar.IfAlive?.Turn(part, OldAngle(part));
    }

    public Steps GarageHoodMotion(bool opening)
    {
        var isHeard = false;
        var heardAt = opening ? HoodMovesFrom : HoodMovesUntil - FallSeconds / HoodSeconds;
        yield return Wait.For(dad.Body.Play(opening ? "GarageHoodOpen" : "GarageHoodClose", HoodSeconds, share =>
        {
            if (share >= heardAt && !isHeard) Sound(opening ? "bonnet_open" : "bonnet_close");
            isHeard = share >= heardAt;
            LiftHood(Maths.Smooth(Maths.Unlerp(HoodMovesFrom, HoodMovesUntil, opening ? share : 1 - share)));
        }));
        LiftHood(opening ? 1 : 0);
    }

    private void LiftHood(float share) => Car.Turn(CarPart.Hood, Maths.Lerp(OldAngle(CarPart.Hood), GarageZhiguliRig.OpenDegrees, share));

    public Steps OpenDoor(float degrees, float seconds)
    {
        dad.Body.Trigger("GarageDoorReach");
        worksTheDoor = true;
        yield return Wait.Seconds(ReachSeconds);
        Sound("door_open");
        yield return Wait.For(GarageCarMotion(CarPart.DriverDoor, MathF.Min(Car.maxFrontLeft, degrees), seconds));
        worksTheDoor = false;
    }

    public Steps ShutDoor(float seconds)
    {
        dad.Body.Trigger("Locomotion");
        worksTheDoor = true;
        Car.Run(BangAfter(seconds));
        yield return Wait.For(GarageCarMotion(CarPart.DriverDoor, OldAngle(CarPart.DriverDoor), seconds));
        worksTheDoor = false;
    }

    private Steps BangAfter(float seconds)
    {
        yield return Wait.Seconds(seconds - FallSeconds);
        if (worksTheDoor && OldAngle(CarPart.DriverDoor) < Ajar) Sound("door_close");
    }

    private Steps GarageCarMotion(CarPart part, float target, float seconds)
    {
        var start = Car.AngleOf(part);
        return DadBody.Ease(seconds, share => Car.Turn(part, Maths.Lerp(start, target, share)));
    }

    /// <summary>His left hand is on the handle while the door is nearly shut.</summary>
    public void Pose()
    {
        if (!worksTheDoor && grip == 0 || dad.Body.Find(Bone.LeftUpperArm) is not { } shoulder) return;
        var holds = worksTheDoor && Car.frontLeftAngle < HeldDegrees;
        grip = Maths.Towards(grip, holds ? 1 : 0, Time.Delta / GripSeconds);
        var wrist = Maths.Towards(Car.frontLeftHinge!.PointToWorld(handle), shoulder.Position, Fist);
        dad.Arms.Reach(left: true, wrist, shoulder.Position - dad.Body.Right - dad.Body.Forward, Maths.Smooth(grip));
    }

    public void Sound(string name)
    {
        speaker ??= new SceneObject("Car noises", Car.Object) { LocalPosition = Vector3.Up }.Add(new Speaker { Near = 4, Far = 30 });
        speaker.PlayOnce(Resources.Load<SoundClip>("sounds/car/" + name));
    }
}
