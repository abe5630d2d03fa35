/*
 * Takes the father through the snowman's blow as one routine, Run, which other calls push onward
 * by setting shared fields. Run clears his current activity and waits for TakeBlow to set IsDown;
 * he then lies until Recover or Release sets snowmanRecovering, and gets up. Recover also names
 * the threat and the length of the flight, and waits until Run gives up its hold. Only then does
 * he flee. TakeBlow, Recover and Release act only for the sequence that Run recorded as its owner,
 * so Run has to start first.
 */
namespace Zumel.Leisure;

/// <summary>The father's side of the snowman's blow: he stands, falls, lies, gets up and runs. The sequence that holds him says when.</summary>
internal sealed class SnowmanKnockout(DadLeisureAI dad)
{
    private const float GetUpSeconds = 1.25f;
    private const float GetUpTempo = 2.16f;
    private const float ShortestFlight = 1;         // s
    private const float FlightAcceleration = 18;    // m/s²
    private const float NewGoalSeconds = 0.7f;
    private const int GoalTries = 14;
    private const int WidestSwerve = 95;            // degrees from straight away
    private const float NearestGoal = 5;            // m
    private const float FarthestGoal = 9;           // m
    private const float GoalReach = 2;              // m from a goal to the walking map
    private const float GoalHeight = 1.2f;          // m above or below him
    private const float LeashShare = 0.8f;

    private readonly WalkPath path = new();
    /// <summary>
    /// Set when Run begins and cleared when it lets go. Recover waits for that clearing.
    /// </summary>
    private SnowmanKnockoutSequence? snowmanKnockoutOwner;
    /// <summary>
    /// Polled while he lies on his back; turning true is what lets him get up.
    /// </summary>
    private bool snowmanRecovering;
    /// <summary>
    /// Stays null unless Recover names somebody, and null means that he gets up without fleeing.
    /// </summary>
    private LivingSnowmanCompanion? threat;
    private float flightSeconds;

    /// <summary>From the blow until he is on his feet again.</summary>
    public bool IsDown { get; private set; }

    /// <summary>
    /// The null test matters: with nobody holding him, a null owner would otherwise match the empty
    /// field.
    /// </summary>
    private bool IsHeldBy(SnowmanKnockoutSequence? owner) => owner != null && owner == snowmanKnockoutOwner;

    public Steps Run(SnowmanKnockoutSequence owner)
    {
        snowmanKnockoutOwner = owner;
        // Left from an earlier blow, it would send him fleeing after this one.
        threat = null;
        try
        {
            dad.CleanupActivity();
            dad.Anger.StopReactions();
            dad.EndCareDelivery();
            dad.Body.StopAgent();
            dad.Now(DadPhase.Knocked, "Снеговик замахивается");
            while (!IsDown)
            {
                dad.Face.Wear(DadLook.Startled, 1);
                yield return Wait.Frame;
            }

            yield return Wait.For(dad.Hits.FallOnHisBack(() => snowmanRecovering));
            dad.Now(DadPhase.Knocked, "Поднимается после удара снеговика");
            yield return Wait.For(dad.Body.Play("SlipRecover", GetUpSeconds, tempo: GetUpTempo));
        }
        finally
        {
            // Runs also when the routine is stopped halfway, so no stale hold or IsDown is left
            // for the next blow.
            ResetSnowmanKnockout();
        }
        // Stands after the hold is dropped, so Recover has already been let go and the flight
        // belongs to no sequence. The reset leaves threat alone because it is read here.
        if (threat != null) yield return Wait.For(FleeSnowman(threat, flightSeconds));
    }

    /// <summary>
    /// True just once for each hold: a second blow finds IsDown set and is refused.
    /// </summary>
    public bool TakeBlow(SnowmanKnockoutSequence? owner)
    {
        if (!IsHeldBy(owner) || IsDown) return false;
        IsDown = true;
        dad.Now(DadPhase.Knocked, "Сбит снеговиком");
        dad.Voice.EventLine(dad.eventsVoice.snowHit);
        return true;
    }

    public Steps Recover(SnowmanKnockoutSequence owner, LivingSnowmanCompanion snowman, float grace)
    {
        if (!IsHeldBy(owner) || !IsDown) yield break;
        snowmanRecovering = true;
        threat = snowman;
        // A grace of 0.4 s still gives 1 s of flight; one of 6 s gives 6.
        flightSeconds = MathF.Max(ShortestFlight, grace);
        while (IsHeldBy(owner)) yield return Wait.Frame;
    }

    /// <summary>
    /// Lets him go early. After a full recovery the hold is already gone, so a late call returns at
    /// the first test and leaves threat, and with it the flight, untouched.
    /// </summary>
    public void Release(SnowmanKnockoutSequence? owner, bool recover)
    {
        if (!IsHeldBy(owner)) return;
        threat = null;
        // Three ways out: with the run over or himself inactive, his activity is cancelled; lying
        // down and allowed to recover, he gets up through Run; otherwise his daily schedule starts
        // again, since Run would go on waiting for a blow.
        if (GameRunState.IsRunOver || !dad.IsActive) dad.CancelActivityFlow();
        else if (IsDown && recover) snowmanRecovering = true;
        else dad.StartActivityFlow(dad.Schedule.Run());
    }

    private void ResetSnowmanKnockout()
    {
        snowmanKnockoutOwner = null;
        snowmanRecovering = false;
        IsDown = false;
    }

    private Steps FleeSnowman(LivingSnowmanCompanion snowman, float seconds)
    {
        var agent = dad.Body.agent;
        try
        {
            agent.Speed = dad.AggressionSpeed;
            // Settings of 8 are raised to 18 for the flight, while 25 would stay 25.
            agent.Acceleration = MathF.Max(dad.settings.acceleration, FlightAcceleration);
            dad.Body.Trigger("Run");
            dad.Now(DadPhase.Fleeing, "Убегает от снеговика");
            dad.Voice.EventLine(dad.eventsVoice.snowRun);
            var until = Time.Now + seconds;
            // Due at once, so the first pass already picks a goal.
            var nextGoal = Time.Now;
            while (snowman.Alive && Time.Now < until && !GameRunState.IsRunOver)
            {
                if (Time.Now >= nextGoal)
                {
                    nextGoal = Time.Now + NewGoalSeconds;
                    RunAwayFrom(snowman);
                }
                dad.Doors.Scan();
                // Set anew each frame: he halts while a door bars his way and runs on when it no
                // longer does.
                agent.IsStopped = dad.Doors.BarsHisWay();
                yield return Wait.Frame;
            }
        }
        finally
        {
            // The flight's speed and acceleration are undone here however it ends, or he would
            // walk his routine at a run.
            dad.Body.StopAgent();
            dad.Body.Trigger("Locomotion");
            agent.Speed = dad.Schedule.RoutineWalkSpeed;
            agent.Acceleration = dad.settings.acceleration;
        }
    }

    /// <summary>But never so far from the boy that the snowman would let him be.</summary>
    private void RunAwayFrom(LivingSnowmanCompanion snowman)
    {
        var agent = dad.Body.agent;
        var place = dad.Body.Position;
        var away = (place - snowman.Object.Position).Flat.Normalized;
        // With no level distance between them there is no direction away, so he takes the way he
        // faces.
        if (away == Vector3.Zero) away = dad.Body.Forward;
        for (var i = 0; i < GoalTries; i++)
        {
            // At 0 degrees he runs straight away, at 90 sideways, so he can slip along a wall
            // behind him.
            var way = Rotation.Euler(0, Dice.Game.Range(-WidestSwerve, WidestSwerve), 0) * away * Dice.Game.Range(NearestGoal, FarthestGoal);
            if (!Walking.Nearest(place + way, GoalReach, out var goal, agent.Areas) || MathF.Abs(goal.Y - place.Y) > GoalHeight) continue;
            // With a leash of 10 m, goals more than 8 m from the boy are dropped. Without a boy
            // there is no such limit.
            if (snowman.Player is { } boy && Vector3.Distance(goal, boy.Object.Position) > LeashShare * snowman.maximumCombatLeash) continue;
            // Partial paths are refused. The search comes last, so it runs only for goals that
            // passed the other tests.
            if (Walking.Find(place, goal, path, agent.Areas) != PathStatus.Complete) continue;
            agent.GoTo(goal);
            // The first goal that passes is taken. If all 14 tries fail, no new order is given and
            // the next try comes 0.7 s later.
            return;
        }
    }
}
