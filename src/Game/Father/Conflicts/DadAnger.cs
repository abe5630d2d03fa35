namespace Zumel.Leisure;

/// <summary>The one door through which mischief becomes anger, and how long it lasts.</summary>
internal sealed class DadAnger(DadLeisureAI dad)
{
    private const float Longer = 1.25f;                 // seconds each further provocation adds to a chase
    private const float FuriousShare = 2.5f;            // a chase at the worst mood, against a calm one
    private const float SpareSeconds = 10;
    private const float StompSeconds = 3;

    private double began;
    private float length, complaint;

    /// <summary>The boy he is after.</summary>
    public Controller? Target { get; private set; }
    public bool IsAngry { get; private set; }

    /// <summary>Where it came from: there he looks first.</summary>
    public Vector3 Origin { get; private set; }
    public double Deadline { get; private set; }

    /// <summary>He only wants to tell the boy off about an errand.</summary>
    public bool IsComplaint => complaint > 0 && !dad.Mood.careMoodHunting;
    public float SecondsLeft => IsAngry ? MathF.Max(0, (float)(Deadline - Time.Now)) : 0;

    /// <summary>A chase is allowed at all: not on Ghost, not in a safe sandbox, not after the end.</summary>
    public bool MayThreaten => DifficultyManager.PlayerThreatsAllowed && !SandboxDirector.ProtectsPlayer && GameRunState.Active is not { IsFinished: true };

    /// <summary>He has eyes for mischief.</summary>
    public bool CanReact => dad.IsActive && MayThreaten && dad.Body.agent.IsActive && dad.Busy is not (DadBusy.Anger or DadBusy.Knockdown)
        && dad.Phase != DadPhase.Stomping;

    private float ChaseSeconds => IsComplaint ? complaint : MathF.Max(dad.aggressionSeconds, 1) * (1 + (FuriousShare - 1) * dad.Mood.Anger);

    /// <summary>
    /// Something has made him angry. The first time he leaves everything and gives chase; each further time the chase gets
    /// longer. On Ghost he only complains. False when he can't be angered now. A boy he doesn't see he seeks where
    /// it came <paramref name="from"/>.
    /// </summary>
    public bool Provoke(SceneObject? culprit, DadPhraseBank? response = null, bool speaks = true, Vector3? from = null, float complaintSeconds = 0)
    {
        if (!dad.IsActive || dad.animator == null || GameRunState.Active is { IsFinished: true }) return false;
        if (!DifficultyManager.PlayerThreatsAllowed)
        {
            if (!dad.Hits.FallOnTheSpot() && speaks) dad.Voice.React(response);
            return true;
        }
        Target = culprit?.Above<Controller>() ?? Target.IfAlive ?? Controller.instance;
        if (SandboxDirector.ProtectsPlayer || Target == null) return false;
        complaint = complaintSeconds;                   // real mischief makes real anger of it

        if (dad.Busy != DadBusy.Anger)
        {
            (IsAngry, Origin) = (true, from ?? dad.Body.Position);
            var held = Array.Find(dad.Visits, v => v.HoldsHim);
            dad.Now(DadPhase.BreakingOff, "Злится: прерывает занятие");
            if (speaks) dad.Voice.React(response);
            dad.StartActivityFlow(dad.Chase.Run(held), DadBusy.Anger);
        }
        else if (IsAngry && dad.Phase != DadPhase.BreakingOff) Deadline = Math.Min(Latest, Deadline + Longer);
        return true;
    }

    private double Latest => began + MathF.Max(dad.maximumAggressionSeconds, length + SpareSeconds);

    public void BeginClock()
    {
        (began, length) = (Time.Now, ChaseSeconds);
        Deadline = began + length;
    }

    /// <summary>A mood that sinks in the middle of a chase makes it longer.</summary>
    public void Tick()
    {
        if (!IsAngry || dad.Phase is not (DadPhase.Chasing or DadPhase.Searching or DadPhase.Knocked or DadPhase.Slipping or DadPhase.Throwing)) return;
        var former = length;
        length = ChaseSeconds;
        Deadline = Math.Min(Latest, Deadline + length - former);
        if (Time.Now >= Deadline) IsAngry = false;
        else if (dad.Phase != DadPhase.Slipping) dad.Body.agent.Speed = dad.Ground.ChaseSpeed;
    }

    public void GoOnFor(float seconds) => Deadline = Math.Max(Deadline, Time.Now + seconds);
    public void CalmDown() => IsAngry = false;

    /// <summary>He stamps his feet, shouts, and wants to know who it was.</summary>
    public Steps Protest(DadPhraseBank lines, string reason)
    {
        dad.Now(DadPhase.Stomping, reason);
        dad.Body.StopAgent();
        dad.Voice.Shout(dad.Voice.PickPhrase(lines));
        yield return Wait.For(dad.Body.HomeMotion("AngryStomp", StompSeconds));
        dad.Body.Trigger("Locomotion");
        dad.Now(DadPhase.Walking, "Идёт к занятию");
        if (Controller.instance is { } boy && CanReact) Provoke(boy.Object);
    }
}
