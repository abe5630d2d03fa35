namespace Zumel.Leisure;

/// <summary>
/// He has tasted a spoiled borscht: he spits, sweeps the bowl off the table, pours the pot out on the floor, and then
/// goes for the boy. What this does to the kitchen is the <see cref="SpoiledSoupPrank"/>'s.
/// </summary>
internal sealed class SpoiledSoupReaction(DadLeisureAI dad)
{
    private const float SpitSeconds = 0.9f;
    private const float SpitsAfter = 0.22f;         // s
    private const float SweepSeconds = 0.7f;
    private const float StrikesAfter = 0.44f;       // s
    private const float SlideSeconds = 0.22f;       // of the bowl, to the edge of the table
    private const float FlightLength = 0.75f;       // m from there
    private const float Gravity = 9.81f;            // m/s²
    private const float GetUpTempo = 1.3f;
    private const float WayToStoveSeconds = 25;
    private const float LiftHeight = 0.46f;         // m
    private const float PourLower = 0.22f;          // m that he lowers the pot before he pours
    private const float PourAngle = 108;            // degrees
    private const float SpillsAt = 0.48f;           // share of that turn

    private SpoiledSoupPrank soupPrank = null!;
    private bool soupAngerPending;

    public SpoiledSoupPose Pose { get; } = new(dad);

    private SceneObject Pot => soupPrank.Object;
    private Vector3 Forward => dad.Body.Forward;

    public Steps ReactToSpoiledBorscht(DadActivityStation station, BorschtCooking cooking)
    {
        soupPrank = cooking.Get<SpoiledSoupPrank>() ?? throw new InvalidOperationException("Spoiled soup reaction is not configured");
        return dad.Meanwhile(DadBusy.SpoiledSoup, Rage(station));
    }

    private Steps Rage(DadActivityStation station)
    {
        var dishes = dad.Borscht.Dishes!;
        soupPrank.Begin(dad, dishes.Bowl);
        try
        {
            dad.ReportMood(MoodEventKind.SpoiledBorscht);
            dishes.Abandon();
            dad.Now(DadPhase.Resting, "Пробует испорченный борщ и плюётся");
            var hasCursed = dad.Voice.EventLine(dad.eventsVoice.badSoup);
            yield return Wait.For(Spit());
            yield return Wait.For(SweepOff(dishes.Bowl, station.pose!));
            if (!hasCursed) dad.Voice.Speak(dad.criticalReactions);
            yield return Wait.For(LeaveTable());

            yield return Wait.For(dad.Borscht.StepUpToStove(station, WayToStoveSeconds));
            if (!dad.Walk.arrived) yield break;
            yield return Wait.For(LiftPot());
            yield return Wait.For(CarryPotClear());
            yield return Wait.For(PourOut());
            yield return Wait.For(ThrowPot());
            soupAngerPending = true;
        }
        finally
        {
            Pose.Relax();
            soupPrank.IfAlive?.EndReaction();
            dad.animator.IfAlive?.Speed = 1;
        }
    }

    private static Steps Eased(float seconds, Action<float> step) => DadBody.Over(seconds, share => step(Maths.Smoother(share)));

    private Steps Spit()
    {
        var hasSpat = false;
        dad.Body.FadeTo("HouseSoupRest", 0.15f);
        return DadBody.Over(SpitSeconds, share =>
        {
            Pose.Spit(share);
            if (share * SpitSeconds <= SpitsAfter || hasSpat) return;
            hasSpat = true;
            soupPrank.Spit(dad.Body.Lips, Forward);
        });
    }

    /// <summary>Once he has struck the bowl it flies off and breaks, even when something stops him meanwhile.</summary>
    private Steps SweepOff(SceneObject bowl, SceneObject seat)
    {
        var start = PropPlace.Of(bowl);
        var way = -seat.Right;
        var edge = start.Position + way * SoupTableEdge(start.Position, way);
        var ground = (edge + way * FlightLength) with { Y = seat.Position.Y + 0.025f };
        var fallSeconds = MathF.Sqrt(MathF.Max(0.05f, 2 * (edge.Y - ground.Y) / Gravity));
        var seconds = SlideSeconds + fallSeconds;
        dad.Now(DadPhase.Resting, "Смахивает тарелку на пол");
        Pose.BeginSweep(start.Position, way);
        yield return Wait.For(DadBody.Over(StrikesAfter, share => Pose.Sweep(share * StrikesAfter / SweepSeconds)));
        soupPrank.Run(Fly());
        yield return Wait.For(DadBody.Over(seconds, share => Pose.Sweep((StrikesAfter + share * seconds) / SweepSeconds)));
        Pose.Relax();

        Steps Fly()
        {
            yield return Wait.For(DadBody.Over(seconds, share =>
            {
                var passed = share * seconds;
                var slid = MathF.Min(1, passed / SlideSeconds);
                var falling = MathF.Max(0, passed - SlideSeconds);
                var fallen = falling / fallSeconds;
                var flight = way * (FlightLength * fallen) - Vector3.Up * (Gravity / 2 * falling * falling);
                bowl.Position = Vector3.Lerp(start.Position, edge, slid) + flight;
                bowl.Rotation = start.Rotation * Rotation.Euler(130 * fallen, 18 * slid, 35 * fallen);
            }));
            soupPrank.BreakBowl(ground, way);
        }
    }

    /// <summary>How far a bowl must slide to be off the highest table under it.</summary>
    public float SoupTableEdge(Vector3 origin, Vector3 direction)
    {
        foreach (var hit in Physics.CastRay(origin + Vector3.Up * 0.2f, -Vector3.Up, 0.55f))
        {
            var size = hit.Shape.Bounds.Size;
            var isTable = hit.Normal.Y >= 0.7f && size.Y <= 2.5f && MathF.Min(size.X, size.Z) >= 0.5f && MathF.Max(size.X, size.Z) <= 5;
            if (isTable && !hit.Shape.Object.IsBelow(dad.Object))
                return Math.Clamp(SpoiledSoupPrank.ToEdge(hit.Shape.Bounds, origin, direction) + 0.24f, 0.55f, 1.7f);
        }
        return 0.95f;
    }

    private Steps LeaveTable()
    {
        dad.Now(DadPhase.Leaving, "Резко встаёт из-за стола");
        dad.animator!.Speed = GetUpTempo;
        yield return Wait.For(dad.Borscht.GetUpFromTable(0.5f));
        dad.animator.Speed = 1;
        yield return Wait.For(dad.Borscht.StepOut(1));
        yield return Wait.For(dad.Borscht.PushChairIn());
    }

    private Steps LiftPot()
    {
        dad.Now(DadPhase.Preparing, "Хватает кастрюлю с испорченным борщом");
        soupPrank.PreparePotPhysics();
        yield return Wait.For(Eased(0.4f, share => Pose.HoldPot(soupPrank, grip: share, stooping: share)));
        var start = Pot.Position;
        yield return Wait.For(Eased(0.65f, share =>
        {
            Pose.HoldPot(soupPrank, grip: 1, stooping: 1 - share);
            Pot.Position = start + Vector3.Up * (LiftHeight * share);
        }));
    }

    private Steps CarryPotClear()
    {
        var start = PropPlace.Of(dad.Object);
        var lifted = PropPlace.Of(Pot);
        var held = lifted.Position - start.Position;
        var back = -Forward * soupPrank.StoveClearance(Forward);
        var away = Rotation.Between(Forward, -0.6f * Forward - 0.8f * dad.Body.Right);

        dad.Now(DadPhase.Preparing, "Отводит кастрюлю от печи");
        yield return Wait.For(Eased(1, share =>
        {
            dad.Gait.StepBackwards();
            Carry(share, Quaternion.Identity);
        }));
        dad.Now(DadPhase.Preparing, "Поворачивается с кастрюлей к полу");
        yield return Wait.For(Eased(0.9f, share => Carry(1, Quaternion.Slerp(Quaternion.Identity, away, share))));

        void Carry(float stepped, Quaternion turn)
        {
            dad.Object.Place(start.Position + back * stepped, turn * start.Rotation);
            Pot.Place(dad.Body.Position + turn * held, turn * lifted.Rotation);
        }
    }

    private Steps PourOut()
    {
        var raised = Pot.Position;
        yield return Wait.For(Eased(0.3f, share => Pot.Position = raised - Vector3.Up * (PourLower * share)));

        var upright = PropPlace.Of(Pot);
        var pivot = soupPrank.BetweenHandles;
        var ground = soupPrank.FloorTarget(Forward, dad.Body.Position.Y);
        dad.Now(DadPhase.Preparing, "Выливает борщ на пол");
        dad.Voice.EventLine(dad.eventsVoice.pot);
        yield return Wait.For(Eased(1, share =>
        {
            var tip = Rotation.About(dad.Body.Right, PourAngle * share);
            Pot.Place(pivot + tip * (upright.Position - pivot), tip * upright.Rotation);
            if (share > SpillsAt) soupPrank.Spill(ground);
        }));
        yield return Wait.Seconds(0.35f);
    }

    private Steps ThrowPot()
    {
        dad.Now(DadPhase.Preparing, "Бросает пустую кастрюлю на пол");
        soupPrank.ReleasePot(Forward * 1.5f - Vector3.Up * 0.35f);
        yield return Wait.For(Eased(0.25f, share => Pose.HoldPot(soupPrank, grip: 1 - share, stooping: 0)));
        Pose.Relax();
        yield return Wait.Seconds(0.8f);
    }

    /// <summary>The chase begins as soon as the scene is over and nothing else has hold of him.</summary>
    public void UpdateSoupAnger()
    {
        if (!soupAngerPending || dad.Is(DadBusy.SpoiledSoup) || dad.IsSlapping) return;
        soupAngerPending = false;
        dad.ReceiveProvocation(Controller.instance?.Object, playResponse: !dad.Voice.IsSpeaking);
    }
}
