/*
 * Walks him to a place and reports the result through arrived and dad.lastNavigationError. Move
 * clears both, FindWay fills legs with one or more goals on the walking map, and Leg follows them
 * in turn until he arrives, is called elsewhere, gets stuck or runs out of time. Callers wait for
 * Move to end and then read arrived; legs is shared, so one walk must end before another begins.
 */
namespace Zumel.Leisure;

/// <summary>His ways: over the walking map, and outdoors along the paths of the yard.</summary>
internal sealed class DadWalk(DadLeisureAI dad)
{
    private const float Snap = 1.5f;                        // a place may lie this far from the map
    private const float StuckStep = 0.02f, StuckAfter = 8;

    private readonly List<Vector3> legs = [];

    /// <summary>Whether the last walk got there; <see cref="DadLeisureAI.lastNavigationError"/> says why not.</summary>
    public bool arrived { get; set; }

    private Walker Walker => dad.Body.agent;

    /// <summary>
    /// A missing or destroyed object becomes a null place, which FindWay reports as an error.
    /// </summary>
    public Steps Move(SceneObject? place, float within) => Move(place.IfAlive?.Position, within);

    public Steps Move(Vector3? place, float within)
    {
        arrived = false;
        dad.lastNavigationError = "";
        dad.Body.ResumeAgent();
        if (!FindWay(place)) yield break;

        dad.Body.Trigger("Locomotion");
        var usual = Walker.BrakesAtEnd;
        try
        {
            var started = Time.Now;
            for (var i = 0; i < legs.Count; i++)
            {
                arrived = false;
                // He brakes at the last leg alone and passes the corners between without slowing
                // to a stop.
                Walker.BrakesAtEnd = i == legs.Count - 1;
                // The deadline covers the whole way, not each leg.
                yield return Wait.For(Leg(legs[i], started + within));
                if (!arrived) break;
            }
        }
        finally
        {
            // Runs however the legs end, so the walker gets its usual braking back and doesn't go
            // on by itself.
            Walker.BrakesAtEnd = usual;
            dad.Body.StopAgent();
        }
    }

    private bool FindWay(Vector3? place)
    {
        if (place is not { } wanted) return Fail("Не назначена точка подхода");
        if (!dad.Body.CanWalk) return Fail("Вуня находится вне NavMesh");
        if (!Walking.Nearest(wanted, Snap, out var goal, Walker.Areas)) return Fail($"Точка {dad.currentActivity} вне NavMesh");

        legs.Clear();
        // Yard paths are tried only in winter clothes; if none is found, he heads straight for the
        // goal.
        if (dad.CurrentOutfit == DadOutfit.Winter) DadYardPaths.Find(dad.Body.Position, goal, Walker.Areas, legs);
        if (legs.Count == 0) legs.Add(goal);
        return true;
    }

    private Steps Leg(Vector3 goal, double deadline)
    {
        if (!SetOut(goal)) yield break;
        var (stuckSince, stuckAt) = (Time.Now, dad.Body.Position);
        while (Time.Now < deadline)
        {
            if (dad.SnowManners.MindsTheDoor())
            {
                yield return Wait.For(dad.SnowManners.ProtestAtDoor());
                dad.Body.ResumeAgent();
                // The protest may have interrupted the way, so the goal is set anew.
                if (!SetOut(goal)) yield break;
            }
            // Ends the walk without an error text: he was called away, and the way itself didn't
            // fail.
            if (dad.Schedule.requested != null) yield break;
            if (Walker.Remaining <= dad.settings.arrivalDistance)
            {
                arrived = true;
                yield break;
            }
            // Measured from the last noted spot, so slow creeping adds up to 2 cm and restarts the
            // 8 seconds.
            if (Vector3.Distance(dad.Body.Position, stuckAt) >= StuckStep) (stuckSince, stuckAt) = (Time.Now, dad.Body.Position);
            else if (Time.Since(stuckSince) > StuckAfter)
            {
                Fail($"Вуня застрял по пути к {dad.currentActivity}");
                yield break;
            }
            yield return Wait.Frame;
        }
        Fail($"Истекло время пути к {dad.currentActivity}");
    }

    /// <summary>
    /// A partial path counts as failure, though the walker accepted the goal.
    /// </summary>
    private bool SetOut(Vector3 goal) =>
        Walker.GoTo(goal) && Walker.Path.Status == PathStatus.Complete || Fail($"Нет полного пути к {dad.currentActivity} ({Walker.Path.Status})");

    /// <summary>
    /// Returns false so that callers can note the reason and fail in one expression.
    /// </summary>
    private bool Fail(string why)
    {
        dad.lastNavigationError = why;
        return false;
    }
}
