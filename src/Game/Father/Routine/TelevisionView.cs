/*
 * Decides whether the boy blocks the father's line of sight to the television, and drives the
 * warnings, the punishment and the gestures that follow. Begin and End bracket the watching; in
 * between, Tick measures how long the view has been blocked and Pose bends the body to match. A
 * noisy cushion takes precedence: while he minds it, Tick does nothing and Pose shows the cushion
 * gesture. Callers read IsDistracted to learn that he isn't following the match.
 */
namespace Zumel.Leisure;

/// <summary>His view of the screen. A boy in the picture is told off first; after five seconds he gets up and comes.</summary>
internal sealed class TelevisionView(DadLeisureAI dad)
{
    private const float WarnAfter = 0.2f, PunishAfter = 5, BlockRadius = 0.36f;
    private const float FirstRepeat = 2.8f, RepeatEvery = 3;
    private const float CushionSeconds = 3.2f, GestureFade = 0.18f;

    private readonly Hit[] hits = new Hit[32];
    private readonly DadPhraseBank shortWarnings = new(VoiceStyle.Shout);
    private bool isWatching, isWarned, isPunished, cushionWaits;
    private double nextWarning, gestureBegan, cushionUntil;
    private float gesture;

    public bool IsBlocked { get; private set; }
    public float BlockedSeconds { get; private set; }

    private bool MindsCushion => Time.Now < cushionUntil;

    /// <summary>No ear for the match now.</summary>
    public bool IsDistracted => IsBlocked || MindsCushion;

    public void Begin()
    {
        (isWatching, isWarned, isPunished, IsBlocked, BlockedSeconds) = (true, false, false, false, 0);
        if (cushionWaits) MindCushion();
    }

    public void End() => (isWatching, IsBlocked, BlockedSeconds, cushionWaits, cushionUntil, gesture) = (false, false, 0, false, 0, 0);

    /// <summary>He sat on something that made a noise.</summary>
    public void MindCushion()
    {
        // A noise made before he watches, as when he is still sitting down, is only remembered
        // here; Begin then calls this again, and End drops what is still waiting.
        cushionWaits = !isWatching;
        if (cushionWaits) return;
        (cushionUntil, gestureBegan) = (Time.Now + CushionSeconds, Time.Now);
        dad.Voice.Speak(dad.cushionReactions, interrupt: true);
    }

    public void Tick()
    {
        // While he minds the cushion, IsBlocked and BlockedSeconds keep their last values, so that
        // time doesn't count towards the punishment.
        if (!isWatching || MindsCushion) return;
        var boy = Controller.instance;
        IsBlocked = dad.Anger.MayThreaten && boy != null && StandsInPicture(boy);
        // Stepping aside for a single frame clears the count and the warning, so the next block is
        // warned and timed from zero. isPunished stays set until the next Begin.
        if (!IsBlocked)
        {
            (BlockedSeconds, isWarned) = (0, false);
            dad.Now(DadPhase.Resting, "Отдыхает: Television");
            return;
        }

        BlockedSeconds += Time.Delta;
        if (!isWarned && BlockedSeconds >= WarnAfter) Warn();
        else if (isWarned && Time.Now >= nextWarning && !dad.Voice.IsSpeaking) WarnAgain();
        // The provocation is tried again each frame after five seconds until it is accepted; only
        // then is isPunished set, and the mood report is sent once per visit.
        if (isPunished || BlockedSeconds < PunishAfter || !dad.ReceiveProvocation(boy!.Object)) return;
        isPunished = true;
        dad.ReportMood(MoodEventKind.TelevisionObstructed);
    }

    private void Warn()
    {
        isWarned = true;
        (gestureBegan, nextWarning) = (Time.Now, Time.Now + FirstRepeat);
        dad.Now(DadPhase.Resting, "Возмущается: закрыли телевизор");
        dad.Voice.Speak(dad.televisionWarnings, interrupt: true);
    }

    /// <summary>Only what he can finish before he loses patience.</summary>
    private void WarnAgain()
    {
        nextWarning = Time.Now + RepeatEvery;
        // With 3 s already blocked, 5 - 3 - 0.1 leaves 1.9 s, so longer clips are dropped, as is
        // the one he spoke last. Past the limit the result is negative and he stays silent.
        var left = PunishAfter - BlockedSeconds - 0.1f;
        shortWarnings.clips = Array.FindAll(dad.televisionWarnings.clips, c => c != dad.Voice.lastSpoken && c.Length <= left);
        if (shortWarnings.clips.Length > 0) dad.Voice.Speak(shortWarnings);
    }

    private bool StandsInPicture(Controller boy)
    {
        if (!boy.AcceptsGameplayInput || dad.televisionScreen is not { } screen || Hiding.WardrobeHideSpot.IsHidden(boy)) return false;
        var (eye, goal, body) = (dad.Senses.Eye, screen.Position, boy.Capsule.Bounds);
        var way = (goal - eye).Flat;
        // How far along the way from eye to screen the boy stands, seen from above: 1 m ahead with
        // the screen 4 m off gives 4 / 16 = 0.25. The floor of 0.04 avoids dividing by zero when
        // the screen is straight above or below the eye.
        var share = Vector3.Dot((body.Center - eye).Flat, way) / MathF.Max(0.04f, way.LengthSquared());
        if (share is < 0.08f or > 1) return false;                              // at his knees, or behind the set
        var line = Vector3.Lerp(eye, goal, share);
        // The sight line has to cross his capsule between 8 cm above its bottom and its top, and
        // pass within BlockRadius of its middle; a line over his head blocks nothing.
        if (line.Y < body.Min.Y + 0.08f || line.Y > body.Max.Y || (body.Center - line).Flat.Length() > BlockRadius) return false;
        return SeesScreenBut(boy, eye, goal);
    }

    /// <summary>Nothing else hides the screen anyway.</summary>
    private bool SeesScreenBut(Controller boy, Vector3 eye, Vector3 goal)
    {
        var distance = Vector3.Distance(eye, goal);
        var count = Physics.CastRay(eye, (goal - eye) / distance, distance, hits);
        foreach (var hit in hits.AsSpan(0, count))
        {
            var met = hit.Shape.Object;
            // Hits in the last 6 cm before the screen count as the screen itself, and neither the
            // father's own body nor the boy's counts as another obstacle.
            if (hit.Distance >= distance - 0.06f || met.IsBelow(dad.Object) || met.IsBelow(boy.Object)) continue;
            if (!met.IsBelow(dad.televisionScreen!) && !(dad.televisionBody is { } set && met.IsBelow(set))) return false;
        }
        return true;
    }

    /// <summary>He leans out of the way, or down to the cushion, and waves with his right hand.</summary>
    public void Pose()
    {
        var complains = isWatching && (isWarned && IsBlocked || MindsCushion);
        // Moves from 0 to 1, or back, in 0.18 s. Every bone change below is scaled by it, so the
        // gesture blends in and out of the animation.
        gesture = Maths.Towards(gesture, complains ? 1 : 0, Time.Delta / GestureFade);
        if (gesture < 0.001f || dad.Body.Find(Bone.Chest) is not { } chest || dad.Body.Find(Bone.Head) is not { } head) return;

        var (forward, right, up) = (dad.Body.Forward, dad.Body.Right, Vector3.Up);
        // Both gestures count from their own start, so the sway begins at sin(0) = 0 and the chest
        // doesn't jump.
        var since = Time.Since(gestureBegan);
        var (pace, sway) = MindsCushion ? (4f, 3f) : (3f, 1.4f);
        chest.Rotation = Rotation.About(right, gesture * MathF.Sin(since * pace) * sway) * chest.Rotation;

        var look = MindsCushion ? right * 0.5f - forward * 0.12f - up * 0.4f
            : (Controller.instance is { } boy ? boy.Object.Position + up * 1.5f : dad.televisionScreen!.Position) - head.Position;
        head.Rotation = Rotation.Towards(Quaternion.Identity, Rotation.Between(forward, look), gesture * 32) * head.Rotation;

        if (dad.Body.Find(Bone.RightUpperArm) is not { } shoulder || dad.Body.Find(Bone.RightHand) is not { } hand) return;
        // One sweep of the hand takes about 0.97 s (2π / 6.5) and one rise and fall twice that, so
        // the height, 0.17 to 0.25 above the chest, changes from sweep to sweep.
        var (fast, slow) = (MathF.Sin(6.5f * since), MathF.Sin(3.25f * since));
        var goal = chest.Position + forward * (0.3f + 0.045f * fast) + right * (0.34f + 0.045f * fast) + up * (0.17f + 0.08f * (0.5f + 0.5f * slow));
        dad.Arms.Reach(left: false, goal, shoulder.Position + right * 0.5f - forward * 0.1f - up * 0.25f, gesture);
        if (dad.Body.Find(Bone.RightMiddle1) is { } finger)
            hand.Rotation = Quaternion.Slerp(hand.Rotation, Rotation.Between(finger.Position - hand.Position, up + right * 0.15f) * hand.Rotation, gesture * 0.65f);
    }
}
