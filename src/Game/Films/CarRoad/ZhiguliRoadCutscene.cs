/*
 * Drives a car along a route for a set time and films it, with an engine sound, one spoken line
 * and a score beside it. Evaluate works out the car, its wheels, the camera and the driver from
 * the seconds it is given and the path, so the picture does not build on the frame before.
 * Advanced handles the sound instead and goes by Elapsed. Play has to run StartMotor first,
 * because the score and the lips use the speaker made there. A fault in Enabled or Frame ends in
 * Fail, which stops the film and still reports it as finished.
 */
namespace Zumel.Cutscenes;

/// <summary>The boy drives along the country road, in four shots. The escape has cleared the screen for it, and opens the sheet after it.</summary>
public class ZhiguliRoadCutscene : FilmTemplate
{
    private const int PointsPerLeg = 24;
    private const float HeadingReach = 0.65f;       // m to both sides
    private const float SteeringReach = 3;          // m ahead
    private const float MostSteering = 24;          // degrees
    private const float WheelLift = 0.012f;         // m
    private const float FocusHeight = 1.62f;        // m
    private const float RoadsideShare = 0.425f;     // of the road, where the standing camera is
    private const float DuckedBy = 0.6f;            // share of the engine's volume
    private const float DuckSeconds = 0.2f;
    private const float RecoverSeconds = 0.35f;

    private static readonly DadLook daring = new(Smile: 45, Surprised: 45);

    public Camera? roadCamera;
    public SoundClip? driveBy;
    public float engineVolume = 0.85f;
    public SoundClip? driverVoice;
    public SceneObject? car;                        // its nose points to -z
    public SceneObject? driver;
    public SceneObject[] route = [];
    public SceneObject[] wheels = [];               // the front pair, then the rear pair; 0 and 2 on one side
    public MotionClip? driverPose;
    public float driveSeconds = 28;
    public float wheelRadius = 0.29f;               // m
    public float wheelBottom = 0.015f;              // m that a car without four wheels lies in the snow

    private readonly FilmRoute path = new(PointsPerLeg);
    private readonly DialogueMouth lips = new();
    private Vector3[]? wheelRest;
    private Speaker? motor;
    private Speaker? speech;
    private DadChaseMusic? score;
    private FilmFace? face;
    private float groundFallback;
    private bool spoken;

    /// <summary>
    /// At least one second, since the engine's pitch and the progress of the drive are both
    /// reckoned by dividing by it.
    /// </summary>
    public override float Duration => MathF.Max(driveSeconds, 1);
    public override bool Ready => true;             // whatever is missing, the drive comes to its end
    public float Distance => path.EnsurePath(route) ? path.Length : 0;

    private float LineLength => driverVoice?.Length ?? 0;
    /// <summary>
    /// A quarter into the film, or earlier if the line would not fit. In 28 s a 4 s line starts at
    /// 7 s, a 25 s line at 2.8 s, and one longer than the film at 0.
    /// </summary>
    private float LineStart => MathF.Min(Duration / 4, MathF.Max(0, Duration - LineLength - DuckSeconds));

    public void RebuildPath() => path.RebuildPath(route);

    protected override void Enabled()
    {
        try
        {
            base.Enabled();
        }
        catch (Exception fault)
        {
            Fail(fault);
        }
    }

    protected override void Frame()
    {
        try
        {
            base.Frame();
        }
        catch (Exception fault)
        {
            Fail(fault);
        }
    }

    /// <summary>
    /// Stops before it calls onFinished, so that whoever listens finds Playing false and the
    /// speakers silent.
    /// </summary>
    private void Fail(Exception fault)
    {
        Log.Error("The film failed.", this, fault);
        Stop();
        onFinished.Call();
    }

    /// <summary>
    /// Switching the film off silences it but does not call onFinished.
    /// </summary>
    protected override void Disabled() => Stop();

    private void Stop()
    {
        Playing = false;
        motor.IfAlive?.Stop();
        speech.IfAlive?.Stop();
    }

    public override void Play()
    {
        base.Play();
        // Comes before BeginEnding, which is handed the speaker that StartMotor creates.
        StartMotor();
        score = DadChaseMusic.BeginEnding(EndingId.Car, speech);
        score?.PauseEnding(false);
    }

    private void StartMotor()
    {
        // Cleared on each start, or the line would be left out when the film is played again.
        spoken = false;
        speech ??= Object.Add(new Speaker { Space = 0, Priority = 0 });
        speech.Stop();
        if (driveBy == null) return;
        motor ??= Object.Add(new Speaker { Space = 0 });
        motor.Clip = driveBy;
        // Fits the clip to the film: 42 s of engine in a 28 s drive gives a pitch of 1.5. Beyond
        // half or double the limit holds, and the two lengths no longer agree.
        motor.Pitch = Math.Clamp(driveBy.Length / Duration, 0.5f, 2);
        motor.Volume = engineVolume;
        motor.Play();
    }

    public override void Pause()
    {
        base.Pause();
        motor?.Pause();
        speech?.Pause();
        score.IfAlive?.PauseEnding(true);
    }

    public override void Resume()
    {
        base.Resume();
        // If the base has not set the film going again, the sounds must stay paused too.
        if (!Playing) return;
        motor?.Resume();
        speech?.Resume();
        score.IfAlive?.PauseEnding(false);
    }

    /// <summary>The driver says his line, and the engine makes room for it.</summary>
    protected override void Advanced()
    {
        if (driverVoice == null || speech == null) return;
        // The flag lets the line start once, in the first step at or after LineStart.
        if (!spoken && Elapsed >= LineStart)
        {
            spoken = true;
            speech.Clip = driverVoice;
            speech.Play();
        }
        // The ducking begins 0.2 s before the line, so that this argument reaches 1 just as he
        // speaks. The next one leaves 0 when the line ends and reaches 1 after 0.35 s. Fully
        // ducked, a volume of 0.85 becomes 0.85 * 0.4 = 0.34.
        var begun = Maths.Smooth((Elapsed - LineStart) / DuckSeconds + 1);
        var over = Maths.Smooth((Elapsed - LineStart - LineLength) / RecoverSeconds);
        motor?.Volume = engineVolume * (1 - DuckedBy * begun * (1 - over));
    }

    public override void Evaluate(float seconds)
    {
        if (!car.Alive || !path.EnsurePath(route)) return;
        var progress = Maths.Unlerp(0, Duration, seconds);
        // Under the film's own camera the car keeps an even speed. Without that camera it gathers
        // speed at the start and brakes at the end.
        var distance = path.Length * (roadCamera.Alive ? progress : Travel(progress));
        var place = path.At(distance);
        // Ground passes this on as its fallback height, so it has to be set before anything below
        // asks for the ground.
        groundFallback = place.Y;
        var heading = path.Heading(distance, HeadingReach);
        // Without a direction nothing can be turned, so car, camera and driver all keep their last
        // pose.
        if (heading == default) return;

        // The heading is reversed because the nose points to -z. With four wheels this is only a
        // first placing, which StandOnWheels corrects.
        car.Place(place with { Y = Ground(place) - wheelBottom }, Rotation.Look(-heading));
        if (wheels.Length == 4)
        {
            StandOnWheels(car, heading);
            TurnWheels(distance, heading);
        }
        // Takes the car's position after the wheels have lifted it, so the camera aims at where
        // the body really stands.
        FrameRoad(progress, distance, car.Position);
        PoseDriver(seconds);
    }

    private static float Travel(float progress) => FilmRoute.Travel(progress, speeding: 0.06f, braking: 0.1f);

    private float Ground(Vector3 point) => TerrainSurface.Height(point, null, groundFallback);

    private Vector3 Under(SceneObject wheel) => wheel.Position with { Y = Ground(wheel.Position) };

    /// <summary>Where the middle of a wheel belongs.</summary>
    private Vector3 Axle(SceneObject wheel) => Under(wheel) + Vector3.Up * (wheelRadius + WheelLift);

    /// <summary>Tilts the body with the slope under its wheels, and lifts it to their mean height.</summary>
    private void StandOnWheels(SceneObject body, Vector3 heading)
    {
        // Kept from the first call, before TurnWheels has moved a wheel. The wheels return to
        // these places each time, or the slope and the lift would be measured from the last
        // frame's shifted wheels.
        wheelRest ??= Array.ConvertAll(wheels, wheel => wheel.LocalPosition);
        for (var i = 0; i < wheels.Length; i++) wheels[i].LocalPosition = wheelRest[i];

        // Front pair minus rear pair, then one side minus the other: the cross product of the two
        // stands upright on the slope.
        var along = Under(wheels[0]) + Under(wheels[1]) - Under(wheels[2]) - Under(wheels[3]);
        var across = Under(wheels[1]) + Under(wheels[3]) - Under(wheels[0]) - Under(wheels[2]);
        var up = Vector3.Cross(along, across).Normalized;
        // Which way the product points depends on the side that wheel 0 is on, so it is turned
        // upwards here.
        if (up.Y < 0) up = -up;
        // A unit vector passes with 1. If the wheels span no surface the test fails, and the body
        // keeps its rotation.
        if (up.LengthSquared() > 0.5f) body.Rotation = Rotation.Look(-heading.Along(up), up);

        // Measured after the tilt, which has moved the wheels. Wheels that need 0.10, 0.10, 0.06
        // and 0.06 m raise the body by 0.08 m, and TurnWheels evens out the rest wheel by wheel.
        var lift = Vector3.Zero;
        foreach (var wheel in wheels) lift += Axle(wheel) - wheel.Position;
        body.Position += lift / wheels.Length;
    }

    private void TurnWheels(float distance, Vector3 heading)
    {
        var ahead = path.At(distance + SteeringReach) - path.At(distance);
        // Twice the angle to the road 3 m ahead, within the limit: 5 degrees steer by 10, 15
        // degrees by 24. Where there is no road ahead the wheels stand straight.
        var steering = ahead == default ? 0 : Math.Clamp(2 * Rotation.SignedAngle(heading, ahead, Vector3.Up), -MostSteering, MostSteering);
        // Comes from the whole distance rather than a running sum, so any moment can be shown by
        // itself. With a radius of 0.29 m, one metre turns the wheel by about 198 degrees.
        var spin = Rotation.Euler(-float.RadiansToDegrees(distance / wheelRadius), 0, 0);
        for (var i = 0; i < wheels.Length; i++)
        {
            // The spin acts first, about the wheel's own axle, and the steering then turns the
            // spinning wheel. The other order would make it wobble.
            wheels[i].LocalRotation = Rotation.Euler(0, i < 2 ? steering : 0, 0) * spin;
            wheels[i].Position = Axle(wheels[i]);
        }
    }

    private void FrameRoad(float progress, float distance, Vector3 centre)
    {
        if (!roadCamera.Alive) return;
        var focus = centre + Vector3.Up * FocusHeight;
        var forward = path.Heading(distance, reach: 8);
        var right = Vector3.Cross(Vector3.Up, forward);
        // Four equal shots: progress 0.6 gives 2.4, which is shot 2 with a share of 0.4. At
        // progress 1 the limit keeps shot 3, with a share of 1.
        var shot = Math.Min((int)(4 * progress), 3);
        var share = 4 * progress - shot;
        var eased = Maths.Smooth(share);

        // Low and ahead; from the roadside; rising over the car; coming down before it.
        var (eye, lead, fov) = shot switch
        {
            0 => (Beside(new(4, 0.4f, 13), new(7, -0.6f, 9), eased), 0, 38),
            1 => (Roadside(), 0, 53),
            2 => (Beside(new(9, 9, 4), new(6, 14, -7), share), 1.7f, 42),
            _ => (Beside(new(-2.4f, 5.4f, 15), new(-0.6f, 1.9f, 13), eased), 1.55f, 43),
        };
        // Aims at a point that lies lead metres ahead of the car, so a positive lead leaves more
        // road in view before it.
        roadCamera.Object.Place(eye, Rotation.Look(focus + forward * lead - eye));
        roadCamera.FieldOfView = fov;

        // In metres to the right of the car, above it and ahead of it.
        Vector3 Beside(Vector3 from, Vector3 to, float blend)
        {
            var offset = Vector3.Lerp(from, to, blend);
            return focus + right * offset.X + Vector3.Up * offset.Y + forward * offset.Z;
        }
    }

    private Vector3 Roadside()
    {
        // Does not depend on the car, so the camera stands still and only turns. At an even speed
        // the car passes it 70% into shot 1, as 4 * 0.425 = 1.7.
        var distance = RoadsideShare * path.Length;
        var place = path.At(distance) + Vector3.Cross(Vector3.Up, path.Heading(distance, reach: 3)) * 8;
        return place with { Y = Ground(place) + 1.32f };
    }

    /// <summary>He dares it, reassures himself, and believes it.</summary>
    private void PoseDriver(float seconds)
    {
        if (!driver.Alive || driverPose == null) return;
        // The pose repeats for as long as the film lasts. The lower limit keeps the period above
        // zero for an empty clip.
        driver.Below<Skeleton>()?.Apply(driverPose, Maths.Wrap(seconds, MathF.Max(driverPose.Length, 0.01f)));
        face ??= new(driver);
        // The mix is led by the seconds since the line ended, so the daring look holds while he
        // speaks.
        face.Show(DadLook.Mix(daring, DadLook.Glad, Maths.Smooth(seconds - LineStart - LineLength)), lips.Read(speech));
    }
}
