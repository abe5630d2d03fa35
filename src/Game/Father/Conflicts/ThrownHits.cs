namespace Zumel.Leisure;

/// <summary>How he takes a hit: a light one may make him flinch as he goes, a heavy one fells him.</summary>
internal sealed class ThrownHits(DadLeisureAI dad)
{
    private const float Recovery = 1.25f;               // seconds after a flinch or fall before the next one can land
    private const float GetUpSeconds = 2.7f, LongestGetUp = 1.5f;

    private double nextLanding, flinchBegan;
    private float flinchSeconds, flinchPower, flinchSide, downSeconds;

    /// <summary>The last hit made him flinch or fall.</summary>
    public bool HasLanded { get; private set; }

    /// <summary>He is about to fall.</summary>
    public bool IsFelled { get; private set; }

    public bool Receive(float power, float chance, bool fells, float staggerSeconds, float lieSeconds, Vector3 direction, SceneObject? thrower)
    {
        if (!dad.IsActive || dad.slapSequenceActive) return false;
        var lands = dad.Phase is not (DadPhase.Knocked or DadPhase.Slipping) && Time.Now >= nextLanding && (fells || Dice.Game.Chance(chance));
        var wasFelled = IsFelled;
        if (lands && fells) (IsFelled, downSeconds) = (true, MathF.Max(1, lieSeconds));
        if (!ProvokeByHit(thrower))
        {
            (IsFelled, HasLanded) = (wasFelled, false);
            return false;
        }
        HasLanded = lands;
        if (lands)
        {
            var seconds = fells ? MathF.Max(1, lieSeconds) : Math.Clamp(staggerSeconds / 2, 0.18f, 0.45f);
            nextLanding = Time.Now + seconds + Recovery;
            if (!fells) Flinch(power, direction, seconds);
        }
        dad.Mood.Report(MoodEventKind.ProjectileHit);
        return true;
    }

    /// <summary>He says "ow" only when he had nothing else to say.</summary>
    private bool ProvokeByHit(SceneObject? thrower)
    {
        var wasSilent = !dad.Voice.IsSpeaking && !dad.Voice.CallingForHelp;
        if (!dad.Anger.Provoke(thrower, speaks: false, from: thrower.IfAlive?.Position)) return false;
        if (wasSilent) dad.Voice.Speak(dad.criticalReactions, impact: true);
        return true;
    }

    /// <summary>Where nobody is chased, a heavy hit still fells him: he leaves what he does, falls and gets up.</summary>
    public bool FallOnTheSpot()
    {
        if (!IsFelled || dad.Busy is DadBusy.Anger or DadBusy.Knockdown) return false;
        var (held, station) = (Array.Find(dad.Visits, v => v.HoldsHim), dad.activeStation);
        dad.Now(DadPhase.BreakingOff, "Сбит капустой с ног");
        dad.StartActivityFlow(LeaveAndFall(held, station), DadBusy.Knockdown);
        return true;
    }

    private Steps LeaveAndFall(DadVisit? held, DadActivityStation? station)
    {
        if (held != null) yield return Wait.For(held.LeaveInterruptedActivity(station!));
        dad.CleanupActivity();
        yield return Wait.For(Fall());
    }

    public Steps Fall()
    {
        IsFelled = false;
        dad.Body.StopAgent();
        dad.Now(DadPhase.Knocked, "Сбит капустой с ног");
        var began = Time.Now;
        yield return Wait.For(dad.Body.HomeMotion("Slip", 1, fade: 0.1f));
        var getUp = MathF.Min(LongestGetUp, downSeconds / 2);
        while (Time.Since(began) < downSeconds - getUp) yield return Wait.Frame;
        dad.Now(DadPhase.Knocked, "Поднимается после попадания капусты");
        yield return Wait.For(dad.Body.HomeMotion("SlipRecover", GetUpSeconds, tempo: GetUpSeconds / MathF.Max(0.5f, getUp), fade: 0.1f));
        dad.Body.ResumeAgent();
        if (dad.Busy == DadBusy.Anger) dad.Now(DadPhase.Chasing, "Злится: преследует игрока");
    }

    private void Flinch(float power, Vector3 direction, float seconds)
    {
        (flinchBegan, flinchSeconds, flinchPower) = (Time.Now, seconds, Math.Clamp(power, 0.4f, 1.5f));
        flinchSide = Vector3.Dot(direction.Flat, dad.Body.Right) >= 0 ? 1 : -1;
    }

    /// <summary>Chest and head give way and come back, whatever he does meanwhile.</summary>
    public void Pose()
    {
        var share = Time.Since(flinchBegan) / MathF.Max(0.01f, flinchSeconds);
        if (share is < 0 or >= 1 || dad.Phase == DadPhase.Knocked || dad.slapSequenceActive) return;
        var bend = flinchPower * Maths.Smooth(share / 0.22f) * (1 - Maths.Smooth((share - 0.22f) / 0.78f));
        if (dad.Body.Find(Bone.Chest) is { } chest) chest.LocalRotation *= Rotation.Euler(-3 * bend, 3 * bend * flinchSide, 0);
        if (dad.Body.Find(Bone.Head) is { } head) head.LocalRotation *= Rotation.Euler(-7 * bend, -4 * bend * flinchSide, 2 * bend * flinchSide);
    }
}
