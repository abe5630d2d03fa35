namespace Zumel.Leisure;

/// <summary>He sees the boy at his laptop, runs over and slaps him.</summary>
internal sealed class ComputerCapture(DadLeisureAI dad)
{
    private const float SightRange = 18;                // m
    private const float BoyHeight = 1.4f;               // m above his feet
    private const float SideView = 0.15f;               // cosine: 81 degrees to each side
    private const float RightAbove = 0.1f;              // m: so near that he is in no direction
    private const float LongestRunSeconds = 15;
    private const float RepathSeconds = 0.15f;
    private const float MapReach = 2;                   // m

    /// <summary>Whom he may not catch there, he lets finish.</summary>
    public bool MayCatch => dad.IsActive && dad.Anger.MayThreaten && !dad.Opening.InInitialPeace && !dad.TooBusy.ForLaptopUser;

    public bool Sees(Controller boy)
    {
        if (!MayCatch) return false;
        var point = boy.Object.Position + Vector3.Up * BoyHeight;
        var way = (point - dad.Eye).Flat;
        var isAhead = way.Length() <= RightAbove || Vector3.Dot(way.Normalized, dad.Body.Forward) >= SideView;
        return isAhead && dad.SeesMischiefPoint(point, boy.Object, SightRange, requireFacing: false);
    }

    public bool Begin(ComputerPrank computer, Controller boy)
    {
        if (!MayCatch) return false;
        dad.Schedule.TakeRequest();
        dad.Anger.Punish(boy, DadBusy.ComputerCapture, Grievance.AtLaptop, interrupted => CaughtAtComputer(computer, boy, interrupted));
        return true;
    }

    private Steps CaughtAtComputer(ComputerPrank computer, Controller boy, InterruptedVisit interrupted)
    {
        try
        {
            dad.Now(DadPhase.BreakingOff, "Застал игрока за компьютером");
            dad.Voice.EventLine(dad.eventsVoice.caught);
            yield return Wait.For(computer.CloseForCapture());
            yield return Wait.For(interrupted.Leave());
            yield return Wait.For(RunTo(boy));
            if (boy.Alive) yield return Wait.For(dad.Slap.SlapPlayer(allowCinematic: true));
        }
        finally
        {
            computer.IfAlive?.FinishCapture();
        }
    }

    private Steps RunTo(Controller boy)
    {
        var agent = dad.Body.agent;
        dad.Now(DadPhase.Catching, "Застал игрока за компьютером");
        dad.Body.Trigger("Run");
        var nextPath = 0.0;
        for (var began = Time.Now; boy.Alive && Time.Since(began) < LongestRunSeconds && !HasReached(boy);)
        {
            if (Time.Now >= nextPath && dad.Body.CanWalk && Walking.Nearest(boy.Object.Position, MapReach, out var ground, agent.Areas))
            {
                nextPath = Time.Now + RepathSeconds;
                agent.GoTo(ground);
            }
            yield return Wait.Frame;
        }
        dad.Body.StopAgent();
    }

    private bool HasReached(Controller boy) => (boy.Object.Position - dad.Body.Position).Flat.Length() <= MathF.Max(1, dad.slapDistance);
}
