namespace Zumel.Leisure;

/// <summary>How he takes a hit: a light one may make him flinch as he goes, a heavy one fells him.</summary>
internal sealed class ThrownHits(DadLeisureAI dad)
{
    private const float ShortestFlinch = 0.18f;     // seconds
    private const float LongestFlinch = 0.45f;      // seconds
    private const float WeakestFlinch = 0.4f;
    private const float StrongestFlinch = 1.5f;
    private const float FlinchPeak = 0.22f;                                     // share of its time
    private const float FallSeconds = 0.82f;            // the length of the clip
    private const float LandedShare = 0.5f;             // of that clip
    private const float GetUpSeconds = 2.7f;            // the length of the clip
    private const float FadeSeconds = 0.2f;
    private const float QuickestGetUp = 0.5f;       // seconds
    private const float LongestGetUp = 1.5f;        // seconds
    private const float LyingBehind = 2;                // m from where he stood to behind his head
    private const float LyingAhead = 1.3f;              // m from there to his soles
    private const float LegsAside = 0.3f;               // m
    private const float LegRadius = 0.05f;              // m: he may touch a wall
    private const float LyingHeight = 0.5f;             // m above the ground

    private static readonly float[] lyingTurns = [0, 20, -20, 40, -40, 60, -60, 80, -80];       // degrees, the smallest first

    // Degrees, to the right. Large enough to be seen from where a snowball is thrown.
    private static readonly Vector3 chestFlinch = new(-9, 9, 0);
    private static readonly Vector3 headFlinch = new(-16, -10, 5);

    private float? pendingDownSeconds;                  // of a fall that waits to be played
    private double nextThrownStagger;
    private double movingFlinchBegan;
    private double movingFlinchUntil;
    private float movingFlinchPower;
    private float movingFlinchSide;

    public int receivedThrownHits { get; private set; }

    /// <summary>The last hit made him flinch or fall.</summary>
    public bool lastImpactStaggered { get; private set; }

    public bool pendingThrownImpact => pendingDownSeconds != null;
    public bool IsFlinching => Time.Now < movingFlinchUntil;

    private float Recovery => MathF.Max(0, dad.thrownStaggerRecovery);

    public bool Receive(
        float power, float chance, bool knockDown, float staggerSeconds, float downSeconds, Vector3 direction, SceneObject? thrower)
    {
        if (!dad.IsActive || dad.IsSlapping) return false;
        var standsFirm = dad.Phase is not (DadPhase.Knocked or DadPhase.Slipping) && Time.Now >= nextThrownStagger;
        lastImpactStaggered = standsFirm && (knockDown || Dice.Game.Chance(chance));
        var seconds = knockDown ? MathF.Max(1, downSeconds) : Math.Clamp(staggerSeconds / 2, ShortestFlinch, LongestFlinch);

        var pendingBefore = pendingDownSeconds;
        if (lastImpactStaggered && knockDown) pendingDownSeconds = seconds;     // first: the anger that follows begins with the fall
        if (!dad.ReceiveItemProvocation(thrower))
        {
            pendingDownSeconds = pendingBefore;
            lastImpactStaggered = false;
            return false;
        }

        if (lastImpactStaggered)
        {
            nextThrownStagger = Time.Now + seconds + Recovery;
            if (!knockDown) BeginMovingThrownFlinch(power, direction, seconds);
        }
        dad.Gaze.TurnToThrower();
        receivedThrownHits++;
        dad.ReportMood(MoodEventKind.ProjectileHit);
        return true;
    }

    /// <summary>Where nobody is chased, a heavy hit still fells him: he leaves what he does, falls and gets up.</summary>
    public void BeginGhostImpact() => dad.TakeOver(DadBusy.Knockdown, LeaveAndFall);

    private Steps LeaveAndFall(InterruptedVisit interrupted)
    {
        try
        {
            yield return Wait.For(interrupted.Leave());
            yield return Wait.For(ReactToThrownImpact());
            dad.Schedule.previous = interrupted.Kind;
            dad.CleanupActivity();
        }
        finally
        {
            ForgetFall();
        }
    }

    /// <summary>Down on his back, a moment's rest, and up again.</summary>
    public Steps ReactToThrownImpact()
    {
        if (pendingDownSeconds is not { } seconds) yield break;
        ForgetFall();
        nextThrownStagger = Math.Max(nextThrownStagger, Time.Now + seconds + Recovery);
        var recover = MathF.Min(LongestGetUp, seconds / 2);
        var risesAt = Time.Now + seconds - recover;

        dad.Body.StopAgent();
        dad.Now(DadPhase.Knocked, "Сбит капустой с ног");
        yield return Wait.For(FallOnHisBack(() => Time.Now >= risesAt));

        dad.Now(DadPhase.Knocked, "Поднимается после попадания капусты");
        var tempo = GetUpSeconds / MathF.Max(QuickestGetUp, recover);
        yield return Wait.For(dad.Body.Play("SlipRecover", recover, tempo: tempo, fade: FadeSeconds));
    }

    /// <summary>
    /// His feet fly up, he skids so many metres ahead as he goes down, and lies there until he may rise. Where walls or furniture
    /// leave him no room for that, he skids clear of them, and turns if he must.
    /// </summary>
    public Steps FallOnHisBack(Func<bool>? mayRise = null, float skid = 0)
    {
        var skidded = 0f;
        var lies = false;
        var facing = dad.Object.Rotation;
        var (ahead, length) = FindRoomToLie(skid);
        try
        {
            yield return Wait.For(dad.Body.Play("Slip", FallSeconds, share =>
            {
                var slowing = share * (2 - share);
                dad.Body.agent.NextPosition += ahead * (length * (slowing - skidded));      // the map keeps him out of walls
                dad.Object.Rotation = Quaternion.Slerp(facing, Rotation.Look(ahead), slowing);
                skidded = slowing;
                if (share < LandedShare || lies) return;
                lies = true;
                dad.Body.LayCollider();
            }, fade: FadeSeconds));
            while (mayRise?.Invoke() == false) yield return Wait.Frame;
        }
        finally
        {
            dad.Body.RestoreCollider();
        }
    }

    /// <summary>Where his feet will point, and how far he skids that way. He turns as little as he can.</summary>
    private (Vector3 Ahead, float Skid) FindRoomToLie(float skid)
    {
        const float needed = LyingBehind + LyingAhead;
        var best = (dad.Body.Forward, skid);
        var most = 0f;
        foreach (var degrees in lyingTurns)
        {
            var ahead = Rotation.About(Vector3.Up, degrees) * dad.Body.Forward;
            var before = RoomTowards(ahead, needed + skid);
            var behind = RoomTowards(-ahead, needed);
            var room = MathF.Min(before + behind, needed);
            if (room <= most) continue;
            most = room;
            var least = LyingBehind - behind;
            var farthest = before - LyingAhead;
            best = (ahead, least <= farthest ? Math.Clamp(skid, least, farthest) : (least + farthest) / 2);
            if (room == needed) break;
        }
        return best;
    }

    /// <summary>How many metres are free, as broad as his legs.</summary>
    private float RoomTowards(Vector3 way, float length)
    {
        var middle = dad.Body.Position + Vector3.Up * LyingHeight;
        var aside = Vector3.Cross(way, Vector3.Up) * LegsAside;
        foreach (var hit in Physics.CastCapsule(middle - aside, middle + aside, LegRadius, way, length))
            if (!hit.Shape.Object.IsBelow(dad.Object)) return hit.Distance;
        return length;
    }

    public void ForgetFall() => pendingDownSeconds = null;

    private void BeginMovingThrownFlinch(float power, Vector3 direction, float seconds)
    {
        movingFlinchBegan = Time.Now;
        movingFlinchUntil = Time.Now + seconds;
        movingFlinchPower = Math.Clamp(power, WeakestFlinch, StrongestFlinch);
        movingFlinchSide = Vector3.Dot(direction.Flat, dad.Body.Right) >= 0 ? 1 : -1;
    }

    /// <summary>Chest and head give way and come back, whatever he does meanwhile.</summary>
    public void UpdateThrownImpactPose()
    {
        if (!IsFlinching || dad.Phase is DadPhase.Knocked or DadPhase.Slapping) return;
        var share = Time.Since(movingFlinchBegan) / (float)(movingFlinchUntil - movingFlinchBegan);
        var strength = movingFlinchPower * Maths.Smooth(share / FlinchPeak) * (1 - Maths.Smooth(Maths.Unlerp(FlinchPeak, 1, share)));
        Jolt(Bone.Chest, chestFlinch * strength);
        Jolt(Bone.Head, headFlinch * strength);
        dad.Face.Wear(DadLook.Startled, MathF.Min(1, strength));
    }

    private void Jolt(Bone bone, Vector3 degrees)
    {
        if (dad.Body.Find(bone) is { } found)
            found.LocalRotation *= Rotation.Euler(degrees.X, degrees.Y * movingFlinchSide, degrees.Z * movingFlinchSide);
    }
}
