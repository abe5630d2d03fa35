namespace Zumel.Leisure;

/// <summary>The seat has frozen to him: he jumps up, bursts out of the outhouse, runs to and fro, and at last tears it off.</summary>
internal sealed class FrozenSeatPanic(DadLeisureAI dad)
{
    private const float JumpTempo = 2.4f;
    private const float RunTempo = 1.08f;
    private const float DoorPatience = 2;           // seconds
    private const float WideEnough = 0.94f;         // share of the door's swing
    private const float RunFactor = 1.8f;           // times his walk, at the least
    private const float DashTurnSpeed = 650;        // degrees a second
    private const float Acceleration = 30;          // m/s²
    private const float TurnSpeed = 600;            // degrees a second
    private const float StopDistance = 0.08f;       // m

    private const int Attempts = 18;                // to find the next place to run to
    private const float AnchorAhead = 3;            // m before the door: round this he runs
    private const float NearlyThere = 0.55f;        // m
    private const float ClearOfDoorway = 1;         // m
    private const float ShortestDash = 2.2f;        // m
    private const float MapReach = 1.5f;            // m
    private const float LargestClimb = 0.8f;        // m
    private const float RetrySeconds = 0.25f;

    private const float GrabSeconds = 0.28f;
    private const float ThrowSeconds = 0.34f;
    private const float LetGoSeconds = 0.25f;
    private const float FliesAt = 0.55f;            // share of the throw
    private const float FlusterSeconds = 0.2f;      // in which the wobble of chest and head comes

    // To his right, up and ahead of him.
    private static readonly Vector3 thrown = new(2.4f, 1.4f, 0.4f);         // m/s
    private static readonly Vector3 shed = new(1.4f, 1, 0);                 // m/s, when the panic is broken off
    private static readonly Vector3 throwPoint = new(1.05f, 0.08f, 0.25f);  // m from his hips
    private static readonly Vector3 elbow = new(0.9f, 0, -0.25f);           // m from his shoulder
    private static readonly Vector3 rim = new(0.47f, 0.12f, 0.02f);         // m from the middle of the seat to his wrist

    private readonly WalkPath path = new();
    private double began;
    private float heading;                          // degrees
    private float frozenToiletGrab;
    private float frozenToiletRelease;
    private Vector3 behind;                         // m from his hips to where he takes hold of the seat

    /// <summary>How often he has chosen where to run.</summary>
    public int FrozenToiletTurns { get; private set; }

    /// <summary>Metres from his hips: out to the side first and only then forward, round himself.</summary>
    private Vector3 Hand => Vector3.Lerp(behind, throwPoint, frozenToiletRelease) with
    {
        Z = Maths.Lerp(behind.Z, throwPoint.Z, MathF.Pow(frozenToiletRelease, 6)),
    };

    private Walker Agent => dad.Body.agent;
    private float RunSpeed => MathF.Max(RunFactor * dad.settings.walkSpeed, dad.AggressionSpeed);
    private float BrakeSeconds => Agent.Velocity.Length() / Acceleration;

    /// <summary>By the time he tears it off, he stands.</summary>
    private bool GoesOn => Time.Since(began) + BrakeSeconds < dad.frozenToiletPanicSeconds && !GameRunState.IsRunOver;

    /// <summary>The visit knows how he gets up, and is told when he is outside.</summary>
    public Steps FrozenToiletEscape(DadActivityStation station, Steps getUp, Action leftCubicle)
    {
        FrozenToiletTurns = 0;
        began = Time.Now;
        var usual = WalkerPace.Of(Agent);
        var usualTempo = dad.animator!.Speed;
        try
        {
            dad.ReportMood(MoodEventKind.FrozenToiletSeat);
            dad.Voice.React(dad.eventsVoice.frozen);
            dad.Foley.Play("ice_tears");
            var door = dad.toiletDoor!;
            door.InteractionManagedExternally = true;
            door.Open();
            dad.Now(DadPhase.Leaving, "Примерз к стульчаку: резко встаёт");
            dad.animator.Speed = JumpTempo;
            yield return Wait.For(getUp);

            dad.animator.Speed = RunTempo;
            for (var waited = 0f; waited < DoorPatience && door.OpenFraction < WideEnough; waited += Time.Delta) yield return Wait.Frame;
            dad.Now(DadPhase.Leaving, "Выбегает из туалета с ледяным стульчаком");
            dad.Body.Trigger("Run");
            yield return Wait.For(DashTo(dad.toiletEntry!.Position));
            yield return Wait.For(DashTo(station.approach!.Position));
            leftCubicle();
            door.InteractionManagedExternally = false;
            door.Close();

            yield return Wait.For(RunAbout(station));
            yield return Wait.For(TearOff());
        }
        finally
        {
            dad.frozenToiletSeat.IfAlive?.Drop(dad.Object.Rotation * shed);
            frozenToiletGrab = 0;
            frozenToiletRelease = 0;
            dad.animator.IfAlive?.Speed = usualTempo;
            usual.Put(Agent);
        }
    }

    /// <summary>Straight there, off the map.</summary>
    private Steps DashTo(Vector3 point)
    {
        while (Vector3.Distance(dad.Body.Position, point) > 0.025f)
        {
            var way = (point - dad.Body.Position).Flat;
            if (way.Length() > 0.03f) dad.Object.Rotation = Rotation.Towards(dad.Object.Rotation, Rotation.Look(way), DashTurnSpeed * Time.Delta);
            dad.Object.Position = Maths.Towards(dad.Body.Position, point, RunSpeed * Time.Delta);
            yield return Wait.Frame;
        }
    }

    private Steps RunAbout(DadActivityStation station)
    {
        dad.Body.ResumeAgent();
        Agent.Speed = RunSpeed;
        Agent.Acceleration = Acceleration;
        Agent.TurnSpeed = TurnSpeed;
        Agent.StopDistance = StopDistance;
        Agent.BrakesAtEnd = false;
        heading = Dice.Game.Range(0, 360);
        dad.Now(DadPhase.Leaving, "Ошарашен: хаотично бегает с ледяным стульчаком");

        var outwards = station.pose!.Forward;
        var anchor = station.approach!.Position + outwards * AnchorAhead;
        var nextTurn = Time.Now;
        var hasCourse = false;
        var hasSpoken = false;
        while (GoesOn)
        {
            hasSpoken = hasSpoken || !dad.Voice.IsSpeaking && dad.Voice.EventLine(dad.eventsVoice.seatRun);
            if (Time.Now >= nextTurn || hasCourse && Agent.Remaining < NearlyThere)
            {
                var turned = Time.Now;
                yield return Wait.For(PullUp());
                if (!GoesOn) yield break;
                hasCourse = TurnElsewhere(anchor, outwards);
                nextTurn = turned + (hasCourse ? Dice.Game.Range(0.8f, 1.35f) : RetrySeconds);
            }
            yield return Wait.Frame;
        }
        yield return Wait.For(PullUp());
    }

    /// <summary>Or he would be flung back at full speed, still facing the old way, or stop dead.</summary>
    private Steps PullUp()
    {
        Agent.Speed = 0;
        while (Agent.IsOnMap && Agent.Velocity != default) yield return Wait.Frame;
        Agent.Speed = RunSpeed;
    }

    /// <summary>Now far to the left, now far to the right, but never back behind the outhouse.</summary>
    private bool TurnElsewhere(Vector3 anchor, Vector3 outwards)
    {
        var here = dad.Body.Position;
        for (var attempt = 0; attempt < Attempts; attempt++)
        {
            heading += Dice.Game.Range(75, 200) * (FrozenToiletTurns % 2 == 0 ? 1 : -1);
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(heading));
            var wanted = anchor + new Vector3(cos, 0, sin) * Dice.Game.Range(3.5f, 8);
            if (Vector3.Dot(wanted - dad.toiletEntry!.Position, outwards) < ClearOfDoorway) continue;
            if ((wanted - here).Flat.Length() < ShortestDash) continue;
            if (!Walking.Nearest(wanted, MapReach, out var place, Agent.Areas) || MathF.Abs(place.Y - here.Y) > LargestClimb) continue;
            if (Walking.Find(here, place, path, Agent.Areas) != PathStatus.Complete) continue;
            Agent.Follow(path);
            FrozenToiletTurns++;
            return true;
        }
        return false;
    }

    private Steps TearOff()
    {
        dad.Body.StopAgent();
        dad.Body.Trigger("Locomotion");
        dad.animator!.Speed = 1;
        dad.Now(DadPhase.Leaving, "Сдёргивает ледяной стульчак");
        dad.Voice.EventLine(dad.eventsVoice.seatOff);
        var seat = dad.frozenToiletSeat.IfAlive;
        var hips = dad.Body.Find(Bone.Hips)!;
        behind = rim + dad.Object.DirectionToLocal((seat?.movingSeat ?? hips).Position - hips.Position);

        yield return Wait.For(DadBody.Ease(GrabSeconds, share => frozenToiletGrab = share));
        dad.Foley.Play("ice_pops");
        yield return Wait.For(DadBody.Ease(ThrowSeconds, share =>
        {
            frozenToiletRelease = share;
            seat.IfAlive?.PullAside(Hand - behind);
            if (share > FliesAt) seat.IfAlive?.Drop(dad.Object.Rotation * thrown);
        }));
        yield return Wait.For(DadBody.Ease(LetGoSeconds, share => frozenToiletGrab = 1 - share));
    }

    public void UpdateFrozenToiletPresentation()
    {
        if (!dad.Is(DadBusy.FrozenSeat)) return;
        var isThrown = frozenToiletRelease >= 1;
        var fluster = isThrown ? frozenToiletGrab : Maths.Smooth(Time.Since(began) / FlusterSeconds);
        var twist = frozenToiletGrab * (18 * frozenToiletRelease - 12);
        dad.Face.Wear(DadLook.Shocked, fluster);
        dad.Body.Find(Bone.Chest)?.LocalRotation *= Rotation.Euler(new Vector3(3 + 2 * Sway(11), 3 * Sway(7) + twist, 2 * Sway(9)) * fluster);
        dad.Body.Find(Bone.Head)?.LocalRotation *= Rotation.Euler(new Vector3(2 * Sway(12) - 7, 8 * Sway(9), 0) * fluster);

        if (frozenToiletGrab <= 0 || dad.Body.Find(Bone.Hips) is not { } hips || dad.Body.Find(Bone.RightUpperArm) is not { } shoulder) return;
        var hand = hips.Position + dad.Object.Rotation * Hand;
        dad.Belt.Grip(hand, shoulder.Position + dad.Object.Rotation * elbow, frozenToiletGrab);
    }

    private float Sway(float radiansASecond) => MathF.Sin(radiansASecond * Time.Since(began));
}
