namespace Zumel.HillSledding;

/// <summary>One child on the hill, round and round: he queues, sits down, slides, gets up and climbs back. The hill ticks him.</summary>
[Order(FrameOrder.Children)]
public partial class SleddingChild : Component
{
    public enum Phase { Queue, Approach, Sitting, Sliding, Standing, ClearLane, Returning, CutsceneWaiting }

    private const float AtPlace = 0.2f;             // m from his place in the queue
    private const float Arrived = 0.002f;           // m
    private const float WidestRideOffset = 0.2f;    // m
    private const float TurnRate = 8;               // per second
    private const float ParkSeconds = 0.7f;
    private const float SitsAfter = 0.3f;           // s
    private const float QuickestSitting = 0.4f;     // s
    private const float ShortestRide = 2.5f;        // s
    private const float LongestRide = 32;           // s
    private const float LeastProgress = 0.35f;      // share of the lane
    private const float StoppedSpeed = 0.55f;       // m/s
    private const float StoppedSeconds = 0.65f;

    // For a child of Size 1.
    private const float GaitPerMetre = 5.7f;        // radians
    private const float BesideStart = 0.35f;        // m
    private const float StepsOff = 0.9f;            // m from the vehicle

    private SleddingLoop loop = null!;
    private bool queueEntryPending;
    private Vector3 queueTarget;
    private Vector3 exitTarget;
    private Vector3 standPoint;                     // before sitting down, or after getting up
    private Quaternion standRotation;
    private Vector3 leftAt;
    private Quaternion leftTurned;
    private Vector3 cutsceneDirection;
    private float cutsceneDelay;
    private float timer;                            // s in this phase
    private float stoppedFor;
    private int routeIndex;
    private Quaternion rotation;
    private float gait;                             // radians
    private float seated;                           // 0 to 1

    public Phase State { get; private set; }
    public int Lane { get; private set; }
    public float RideOffset { get; private set; }
    public bool YieldingToRider { get; private set; }
    public SledVehicle Vehicle { get; private set; } = null!;
    public int Descents { get; private set; }
    public int CompletedReturns { get; private set; }

    /// <summary>His height against that of a usual child.</summary>
    public float Size { get; private set; } = 1;

    /// <summary>After the last physics step. His figure is drawn between the steps.</summary>
    public Vector3 Position { get; private set; }

    public bool Ready => State == Phase.Queue && !queueEntryPending && Vector3.Distance(Position, queueTarget) < AtPlace;
    public bool IsWalking => State is Phase.Approach or Phase.ClearLane or Phase.Returning || State == Phase.Queue && !Ready;

    /// <summary>Those who come after must mind him.</summary>
    public bool IsOnLane => State is Phase.Sliding or Phase.Standing or Phase.ClearLane;

    private Body Sled => Vehicle.Body;

    /// <summary><paramref name="position"/> is his place in the queue; when it is negative, <paramref name="index"/> is.</summary>
    public void Initialize(SleddingLoop manager, SledVehicle vehicle, int index, float height, int lane, int position)
    {
        loop = manager;
        Vehicle = vehicle;
        Lane = lane;
        Size = height / SleddingLoop.UsualHeight;
        vehicle.Enlarge(Size);
        queueTarget = loop.QueuePosition(lane, position < 0 ? index : position);
        Position = queueTarget;
        rotation = Rotation.Look(loop.StartDirectionFor(lane).Flat);
        if (!SetUpFigure(height))
        {
            Log.Error("Sledding boy has no supported skeleton: " + Name, this);
            IsEnabled = false;
            return;
        }
        towAnchor = new SceneObject(Name + " - towing hand physics", loop.Object) { Layer = Physics.PassedLayer }
            .Add(new Body { IsKinematic = true });
        FetchVehicle();
        ShowAtOnce();
    }

    public void SetQueueDestination(Vector3 target) => queueTarget = target;

    public void AssignLane(int lane, bool throughEntry)
    {
        Lane = lane;
        queueEntryPending = throughEntry;
    }

    public void BeginApproach()
    {
        Enter(Phase.Approach);
        RideOffset = loop.Dice.Range(-WidestRideOffset, WidestRideOffset);
    }

    private void Enter(Phase phase)
    {
        State = phase;
        timer = 0;
        stoppedFor = 0;
        YieldingToRider = false;
    }

    public void Tick(float dt)
    {
        if (!IsActive || !Vehicle.Alive) return;
        NoteFormerPose();
        timer += dt;
        switch (State)
        {
            case Phase.Queue: WaitInQueue(dt); break;
            case Phase.Approach: GoToStart(dt); break;
            case Phase.Sitting: SitDown(); break;
            case Phase.Sliding: Slide(dt); break;
            case Phase.Standing: GetUp(); break;
            case Phase.ClearLane: LeaveLane(dt); break;
            case Phase.Returning: ClimbBack(dt); break;
            case Phase.CutsceneWaiting: WaitForWave(); break;
        }
        if (towing) Tow(dt);
    }

    private void WaitInQueue(float dt)
    {
        if (Walk(queueEntryPending ? loop.QueueEntry(this) : queueTarget, dt)) queueEntryPending = false;
    }

    private void GoToStart(float dt)
    {
        if (!Walk(loop.StartPointFor(Lane) - loop.LaneRight(Lane) * (BesideStart * Size), dt)) return;
        leftAt = Sled.Position;
        leftTurned = Sled.Rotation;
        Park(leftAt, leftTurned);
        standPoint = Position;
        standRotation = rotation;
        Enter(Phase.Sitting);
    }

    private void SitDown()
    {
        var start = loop.Surface(loop.StartPointFor(Lane), Vehicle.groundClearance);
        var direction = loop.StartDirectionFor(Lane);
        var parked = Maths.Smooth(timer / ParkSeconds);
        Sled.MoveTo(Vector3.Lerp(leftAt, start, parked));
        Sled.TurnTo(Quaternion.Slerp(leftTurned, loop.GroundRotation(start, direction), parked));

        seated = Maths.Smooth((timer - SitsAfter) / MathF.Max(QuickestSitting, loop.SitDuration - SitsAfter));
        Position = Vector3.Lerp(standPoint, Sled.Position, seated);
        rotation = Quaternion.Slerp(standRotation, Sled.Rotation, Maths.Smooth(timer / loop.SitDuration));
        if (timer >= loop.SitDuration && loop.TryStartSlide(this)) PushOff(direction, loop.Dice.Range(1.3f, 1.8f));
    }

    private void WaitForWave()
    {
        if (timer < cutsceneDelay) return;
        PushOff(cutsceneDirection, loop.Dice.Range(2.2f, 2.6f));
        loop.NotifyCutsceneLaunch(this);
    }

    private void PushOff(Vector3 direction, float speed)
    {
        Enter(Phase.Sliding);
        seated = 1;
        Vehicle.Launch(direction.Along(loop.Normal(Sled.Position)).Normalized * speed);
    }

    private void Slide(float dt)
    {
        loop.GuideSlide(Sled, dt, out var progress, Lane, RideOffset);
        YieldingToRider = loop.ApplyFollowing(this, dt);
        Position = Sled.Position;
        rotation = Sled.Rotation;
        stoppedFor = Sled.Velocity.Length() < StoppedSpeed && !YieldingToRider ? stoppedFor + dt : 0;

        if (timer > LongestRide) Log.Warn("Sled descent timed out; check the downhill markers.", this);
        else if (timer <= ShortestRide || progress <= LeastProgress || stoppedFor <= StoppedSeconds) return;
        Park(Position, rotation);
        exitTarget = loop.Surface(Lane == 1 ? Position + loop.ExitSideFor(1) * loop.LaneClearDistance : loop.ReturnPoint(0, 0));
        standRotation = Facing(exitTarget, otherwise: rotation * Vector3.Forward);
        standPoint = loop.Surface(Position + standRotation * Vector3.Forward * (StepsOff * Size));
        Enter(Phase.Standing);
    }

    private Quaternion Facing(Vector3 target, Vector3 otherwise)
    {
        var way = (target - Position).Flat;
        return Rotation.Look(way.LengthSquared() > 0.001f ? way : otherwise.Flat);
    }

    private void GetUp()
    {
        var risen = Maths.Smooth(timer / loop.StandDuration);
        seated = 1 - risen;
        Position = Vector3.Lerp(Sled.Position, standPoint, risen);
        rotation = Quaternion.Slerp(Sled.Rotation, standRotation, risen);
        if (timer < loop.StandDuration) return;
        BeginTow();
        Enter(Phase.ClearLane);
    }

    private void LeaveLane(float dt)
    {
        if (!Walk(exitTarget, dt) || SledLags) return;
        loop.ClearLane(this);
        Descents++;
        routeIndex = Lane == 0 ? 1 : 0;         // lane A's exit is the first point of its way back
        Enter(Phase.Returning);
    }

    private void ClimbBack(float dt)
    {
        if (Walk(loop.ReturnPoint(Lane, routeIndex), dt)) routeIndex++;
        if (routeIndex < loop.ReturnCount(Lane)) return;
        CompletedReturns++;
        Enter(Phase.Queue);
        loop.JoinQueue(this);
    }

    /// <summary>One step in a straight line; true when he is there.</summary>
    private bool Walk(Vector3 target, float dt)
    {
        var way = (target - Position).Flat;
        if (way.Length() < Arrived) return true;
        var direction = way.Normalized;
        var step = loop.WalkingSpeed(this, direction) * dt;
        Position = loop.Surface(Position + direction * MathF.Min(step, way.Length()));
        rotation = Quaternion.Slerp(rotation, Rotation.Look(direction), 1 - MathF.Exp(-TurnRate * dt));
        gait += step * GaitPerMetre / Size;
        return way.Length() - step < Arrived;
    }

    // Put in place for the forced descent

    public void PrepareCutsceneSlide(int lane, Vector3 point, Vector3 direction, float delay)
    {
        Restart(lane, Phase.CutsceneWaiting);
        cutsceneDirection = direction;
        cutsceneDelay = delay;
        seated = 1;
        gait = 0;
        Position = loop.Surface(point, Vehicle.groundClearance);
        rotation = loop.GroundRotation(point, direction);
        Park(Position, rotation);
        ShowAtOnce();
    }

    public void PrepareCutsceneReturn(int lane, Vector3 point, int nextPoint)
    {
        Restart(lane, Phase.Returning);
        routeIndex = nextPoint;
        seated = 0;
        gait = loop.Dice.Range(0, MathF.Tau);
        Position = loop.Surface(point);
        rotation = Facing(loop.ReturnPoint(lane, nextPoint), otherwise: -loop.StartDirectionFor(lane));
        FetchVehicle();
        ShowAtOnce();
    }

    private void Restart(int lane, Phase phase)
    {
        IsEnabled = true;
        AssignLane(lane, throughEntry: false);
        RideOffset = 0;
        Enter(phase);
    }

    public void Suspend()
    {
        IsEnabled = false;
        if (Vehicle.Alive && !Scenes.IsUnloading) Park(Sled.Position, Sled.Rotation);
    }

    protected override void Destroyed()
    {
        towAnchor.IfAlive?.Object.Destroy();
        Vehicle.IfAlive?.Object.Destroy();
    }
}
