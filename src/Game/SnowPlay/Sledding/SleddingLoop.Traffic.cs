namespace Zumel.HillSledding;

// How a sled keeps to its lane, and how nobody runs into anybody. The vehicles pass through each other: only these rules part them.
public partial class SleddingLoop
{
    private const float LaneHalfWidth = 2;          // m, times CharacterScale
    private const float SteeringSpring = 8;         // m/s² for each metre off the line
    private const float SteeringDamper = 6;         // m/s² for each m/s sideways
    private const float HardestSteering = 14;       // m/s²
    private const float SlopeBelow = 0.94f;         // upward share of the normal of ground on which he runs freely
    private const float SlopeBraking = 0.25f;       // m/s²
    private const float AirDrag = 0.012f;           // per metre
    private const float SpeedingDrag = 10;          // per second
    private const float LaneEnd = 0.985f;           // share of the lane
    private const float LaneEndDrag = 3;            // per second
    private const float LeastSpeed = 0.05f;         // m/s
    private const float SkidsFrom = 0.55f;          // m/s
    private const float SkidShare = 0.3f;           // by which he turns from the lane to where he is going
    private const float TurnRate = 8;               // per second
    private const float StillAhead = -0.5f;         // m down the lane from which somebody counts as ahead
    private const float WaitingGap = 3;             // m more than the safe distance: behind one who stands he waits
    private const float StandingSpeed = 1;          // m/s
    private const float WalkersRoom = 1.15f;        // m, times CharacterScale
    private const float WalkerAhead = 0.15f;        // m
    private const float CrowdedPace = 0.25f;        // share of his walking speed

    public float startClearanceDistance = 8;        // m
    public float safeFollowingDistance = 4.5f;      // m
    public float followingReactionTime = 0.45f;     // s
    public float followingBrakeAcceleration = 12;   // m/s²
    public float maximumSlideSpeed = 12;            // m/s
    public float runoutBraking = 2.8f;              // m/s²

    private static bool IsInWayOf(SleddingChild other, SleddingChild child) => other != child && other.Lane == child.Lane && other.IsOnLane;

    private bool IsStartClear(SleddingChild child)
    {
        foreach (var other in riders)
            if (IsInWayOf(other, child) && (IsAtStart(other.Position) || IsAtStart(other.Vehicle.Body.Position))) return false;
        return true;

        bool IsAtStart(Vector3 point) => Measure(child.Lane, point) is var (along, lateral, _, _)
            && MathF.Abs(lateral) <= LaneHalfWidth * CharacterScale && along < startClearanceDistance;
    }

    /// <summary>One step of steering and braking. <paramref name="variation"/> is how far right of the lane's line he rides.</summary>
    public void GuideSlide(Body body, float dt, out float progress, int lane, float variation)
    {
        var place = body.Position;
        var (along, lateral, forward, length) = Measure(lane, place);
        progress = along / MathF.Max(length, 1);
        var side = Vector3.Cross(Vector3.Up, forward);
        var velocity = body.Velocity.Flat;
        var speed = velocity.Length();
        var normal = Normal(place);

        var sidePull = Vector3.Dot(Physics.Gravity.Along(normal), side);
        var steering = -SteeringSpring * (lateral - variation) - SteeringDamper * Vector3.Dot(velocity, side) - sidePull;
        var acceleration = side * Math.Clamp(steering, -HardestSteering, HardestSteering);
        if (speed > LeastSpeed)
        {
            var braking = Maths.Lerp(SlopeBraking, runoutBraking, Maths.Unlerp(SlopeBelow, 1, normal.Y));
            braking += AirDrag * speed * speed + SpeedingDrag * MathF.Max(0, speed - maximumSlideSpeed);
            acceleration -= velocity / speed * braking;
        }
        if (progress > LaneEnd) acceleration -= velocity * LaneEndDrag;
        body.Accelerate(acceleration);

        var heading = speed > SkidsFrom ? Vector3.Lerp(forward, velocity / speed, SkidShare) : forward;
        body.TurnTo(Quaternion.Slerp(body.Rotation, GroundRotation(place, heading), 1 - MathF.Exp(-TurnRate * dt)));
    }

    /// <summary>Brakes a sled for whoever is ahead. True while it is held back, or waits behind somebody.</summary>
    public bool ApplyFollowing(SleddingChild follower, float dt)
    {
        var body = follower.Vehicle.Body;
        var own = Measure(follower.Lane, body.Position);
        var gap = float.PositiveInfinity;
        var leaderSpeed = 0f;
        foreach (var other in riders)
        {
            if (!IsInWayOf(other, follower)) continue;
            var slides = other.State == SleddingChild.Phase.Sliding;
            var reserve = RoomForWalkingBack(other, own.Forward);
            Consider(other.Vehicle.Body.Position, slides ? other.Vehicle.Body.Velocity : default, reserve);
            if (!slides) Consider(other.Position, default, reserve);
        }
        if (float.IsInfinity(gap)) return false;

        var speed = MathF.Max(0, Vector3.Dot(body.Velocity, own.Forward));
        var room = gap - safeFollowingDistance - followingReactionTime * speed;
        var safeSpeed = MathF.Sqrt(MathF.Max(0, leaderSpeed * leaderSpeed + 2 * followingBrakeAcceleration * room));
        if (speed <= safeSpeed + 0.01f) return gap < safeFollowingDistance + WaitingGap && leaderSpeed < StandingSpeed;

        var slopePull = MathF.Max(0, Vector3.Dot(own.Forward, Physics.Gravity.Along(Normal(body.Position))));
        body.Accelerate(-own.Forward * (MathF.Min(followingBrakeAcceleration, (speed - safeSpeed) / MathF.Max(dt, 0.001f)) + slopePull));
        return true;

        void Consider(Vector3 position, Vector3 velocity, float reserve)
        {
            var (along, lateral, forward, _) = Measure(follower.Lane, position);
            var ahead = along - own.Along;
            if (MathF.Abs(lateral) > LaneHalfWidth * CharacterScale || ahead < StillAhead || ahead >= gap) return;
            gap = MathF.Max(0, ahead - reserve);
            leaderSpeed = MathF.Max(0, Vector3.Dot(velocity, forward));
        }
    }

    /// <summary>A child who leaves lane A may have to walk up towards the sleds.</summary>
    private float RoomForWalkingBack(SleddingChild child, Vector3 forward)
    {
        if (child is not { Lane: 0, State: SleddingChild.Phase.ClearLane }) return 0;
        var back = -Vector3.Dot((bottomCrossing!.Position - child.Position).Flat.Normalized, forward);
        return MathF.Max(0, back) * (uphillSpeed * followingReactionTime + safeFollowingDistance);
    }

    /// <summary>He dawdles behind another who walks.</summary>
    public float WalkingSpeed(SleddingChild child, Vector3 direction)
    {
        var room = WalkersRoom * CharacterScale;
        foreach (var other in riders)
        {
            var way = (other.Position - child.Position).Flat;
            if (way.Length() < room && Vector3.Dot(way, direction) > WalkerAhead && other.IsWalking) return uphillSpeed * CrowdedPace;
        }
        return uphillSpeed;
    }
}
