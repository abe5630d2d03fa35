namespace Zumel.Leisure;

/// <summary>He jumps at the ladder and plucks the boy off it, who falls, bounces and comes to lie on his side.</summary>
internal sealed class LadderPull(DadLeisureAI dad)
{
    private const float ReachSeconds = 0.38f;
    private const float ShortestFall = 0.48f;       // seconds
    private const float LongestFall = 0.91f;        // seconds
    private const float SettleSeconds = 0.28f;
    private const float TurnSpeed = 540;            // degrees a second
    private const float Gravity = 9.81f;            // m/s²

    private const float Collar = 0.55f;             // m below the boy's eye
    private const float Ankle = 1.7f;               // m below the boy's eye
    private const float StandingReach = 2.6f;       // m above his feet
    private const float HighestLeap = 1.2f;         // m: onto the lowest rungs
    private const float LadderSlope = 0.42f;        // m ahead for each metre up
    private const float OnRungsSeconds = 0.2f;      // after the highest leap
    private const float LeapDownSeconds = 0.42f;
    private const float GripBefore = 0.35f;         // m from the boy's eye
    private const float LongestLunge = 1.3f;        // m towards the ladder
    private const float StandOff = 1.3f;            // m that he keeps from the boy
    private const float LyingEye = 0.19f;           // m above the floor
    private const float Headroom = 4;               // m: from higher up the way down leads through the hatch
    private const float Bounce = 0.085f;            // m
    private const float SnatchRoll = -9;            // degrees
    private const float LyingRoll = -58;            // degrees
    private const float Shake = 9;                  // degrees

    private float gripBelow;                        // m from the boy's eye: by the collar if he can, else by the leg
    private float ground;                           // m: the height he leaps from

    /// <summary>The boy's body is on the <paramref name="floor"/> already; only his eye is still up there.</summary>
    public Steps PullOffAtticLadder(SlapView view, Vector3 floor)
    {
        dad.Now(DadPhase.Slapping, "Сдёргивает с лестницы");
        dad.Body.TakeOver();
        dad.Body.Trigger("Locomotion");
        var way = (floor - dad.Body.Position).Flat;
        var turn = way.LengthSquared() > 0.001f ? Rotation.Look(way) : dad.Object.Rotation;
        var ahead = turn * Vector3.Forward;
        var stand = dad.Body.Position - ahead * MathF.Max(0, StandOff - way.Length());
        if (!Walking.Nearest(stand, StandOff, out stand, dad.Body.agent.Areas)) stand = dad.Body.Position;
        var lunge = Math.Clamp((view.Eye - stand).Flat.Length() - StandOff, 0, LongestLunge);
        var lacking = view.Eye.Y - Collar - stand.Y - StandingReach;
        var leap = Math.Clamp(lacking, 0, HighestLeap);
        ground = stand.Y;
        gripBelow = Math.Clamp(Collar + lacking - leap, Collar, Ankle);
        try
        {
            yield return Wait.For(Reach(view, stand + ahead * (lunge + LadderSlope * leap) + Vector3.Up * leap, turn));
            if (leap > 0) yield return Wait.Seconds(OnRungsSeconds * leap / HighestLeap);
            yield return Wait.For(Fall(view, floor + Vector3.Up * LyingEye, stand, turn));
        }
        finally
        {
            dad.Slap.Pose.ReachUp(default, weight: 0);
        }
    }

    private Steps Reach(SlapView view, Vector3 place, Quaternion turn)
    {
        var start = dad.Body.Position;
        var facing = view.Look;
        return DadBody.Ease(ReachSeconds, share =>
        {
            if (!view.IsAlive) return;
            Step(Vector3.Lerp(start, place, share), turn);
            Grip(view.Eye, share);
            view.Place(view.Eye, Quaternion.Slerp(facing, view.SlapLook(view.Eye, SnatchRoll), share));
        });
    }

    private Steps Fall(SlapView view, Vector3 impact, Vector3 stand, Quaternion turn)
    {
        if (!view.IsAlive) yield break;
        var eye = view.Eye;
        var facing = view.Look;
        var lunged = dad.Body.Position;
        var drop = MathF.Max(eye.Y - impact.Y, 0.01f);
        var duration = Math.Clamp(MathF.Sqrt(2 * drop / Gravity), ShortestFall, LongestFall);
        var hasLanded = false;
        for (var passed = 0f; passed < duration + SettleSeconds;)
        {
            yield return Wait.Frame;
            if (!view.IsAlive) yield break;
            passed += Time.Delta;
            var share = MathF.Min(passed / duration, 1);
            var after = MathF.Max(passed - duration, 0);
            if (share >= 1 && !hasLanded) dad.Foley.Play("fall");
            hasLanded = share >= 1;

            var pulled = 1 - MathF.Pow(1 - share, 3);
            var fallen = share * share;
            var bounce = MathF.Exp(-10 * after) * MathF.Abs(MathF.Sin(23 * after)) * Bounce;
            var wanted = Vector3.Lerp(eye, impact, drop > Headroom ? fallen : pulled) with { Y = eye.Y - drop * fallen + bounce };
            var now = view.SafeSlapEye(wanted);
            var sunk = MathF.Pow(MathF.Min(passed / LeapDownSeconds, 1), 2);
            Step(Vector3.Lerp(lunged, stand, pulled) with { Y = Maths.Lerp(lunged.Y, stand.Y, sunk) }, turn);
            Grip(now, 1 - Maths.Smooth(share));

            var tipped = Maths.Smooth(share);
            var roll = Shake * MathF.Exp(-9 * after) * MathF.Sin(26 * after) + LyingRoll * tipped;
            view.Place(now, Quaternion.Slerp(facing, view.SlapLook(now), tipped) * Rotation.Euler(0, 0, roll));
        }
    }

    private void Step(Vector3 place, Quaternion turn) =>
        dad.Object.Place(place, Rotation.Towards(dad.Object.Rotation, turn, TurnSpeed * Time.Delta));

    private void Grip(Vector3 eye, float weight) =>
        dad.Slap.Pose.ReachUp(eye - Vector3.Up * gripBelow - dad.Body.Forward * GripBefore, weight,
            leap: Math.Clamp((dad.Body.Position.Y - ground) / HighestLeap, 0, 1));
}
