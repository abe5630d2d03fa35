/*
 * Directs the blow from the snowman's side and holds the state that the ending shares. TryBegin
 * checks both figures and the boy, takes hold of the father and starts Strike, which turns the two
 * to each other, times the impact, keeps the father down and then has him recover. Strike's
 * finally lets both figures go whether the blow was completed or broken off. ReleaseCompanion is
 * the way out when the snowman goes or this component is disabled, during a blow or a film.
 */
namespace Zumel.Snowman;

/// <summary>Stages the living snowman's blow on the father, and the ending in which he takes the boy away. One in a scene.</summary>
public partial class SnowmanKnockoutSequence : Component
{
    public enum SequenceState { Ready, Strike, AuthoredCutscene, KnockedOut, Finished }

    private const float FacingSeconds = 0.16f;
    private const float FacingSpeed = 720;          // degrees a second
    private const float PlainSwingSeconds = 0.5f;   // of a snowman who has no punch
    private const float ShortestDown = 1;           // s

    public DadLeisureAI? dad;
    public float endingDelay = 5;                   // s that the father stays down
    public float impactNormalizedTime = 0.52f;      // share of the punch
    public SoundClip[] walkingLines = [];
    public SoundClip[] impactLines = [];
    public SoundClip? blowClip;
    public float voiceVolume = 0.78f;
    public Signal onImpact = new();

    private SequenceState state;
    private Routine? strikeRoutine;

    public SequenceState State => state;
    /// <summary>
    /// Finished does not count as busy; after an ending it is endingCommitted that bars a new blow.
    /// </summary>
    public bool Busy => state is SequenceState.Strike or SequenceState.AuthoredCutscene or SequenceState.KnockedOut;
    public bool Used { get; set; }
    public int ImpactCount { get; set; }
    public LivingSnowmanCompanion? Snowman { get; set; }
    public Controller? Player => Snowman?.Player;

    /// <summary>
    /// Asked again after each wait, as the snowman, the father or the run may have ended in the
    /// meantime.
    /// </summary>
    private bool CanContinue => IsActive && Snowman.Alive && dad.Alive && !GameRunState.IsRunOver;

    /// <summary>Nothing has hold of his boy, and the run goes on.</summary>
    private static bool IsBoyFree(LivingSnowmanCompanion companion) =>
        companion.Player is { AcceptsGameplayInput: true, IsInCinematic: false, IsAutomaticTraversal: false }
        && GameRunState.Active is not ({ IsFinished: true } or { CaptureInProgress: true });

    public bool TryBegin(LivingSnowmanCompanion? companion, DadLeisureAI? target)
    {
        if (!IsActive || Busy || endingCommitted || companion is not { Alive: true, HarassingDad: true }) return false;
        // The father is asked last because this call takes hold of him, and no later test could
        // leave him held for nothing.
        if (!target.Alive || !IsBoyFree(companion) || !target.TryBeginSnowmanKnockout(this)) return false;
        // Both figures are stored before the routine starts, since CanContinue reads these fields
        // and not the routine's parameters.
        dad = target;
        Snowman = companion;
        state = SequenceState.Strike;
        companion.Stop();
        strikeRoutine = Run(Strike(companion, target));
        return true;
    }

    private Steps Strike(LivingSnowmanCompanion snowman, DadLeisureAI father)
    {
        // Stays false on each early exit, and so tells the finally whether the snowman may simply
        // go on following.
        var isComplete = false;
        try
        {
            for (var passed = 0f; passed < FacingSeconds; passed += Time.Delta)
            {
                if (!CanContinue) yield break;
                FaceActors(snowman.Object, father.Object, FacingSpeed * Maths.Smooth(passed / FacingSeconds));      // from rest
                snowman.MakeRoomToSwing(father);
                yield return Wait.Frame;
            }

            var pose = snowman.Need<LivingSnowmanAnimation>();
            // Without a punch to play, the swing is taken as 0.5 s, and the blow lands after 0.5 *
            // 0.52 = 0.26 s.
            var duration = pose.PlayStrike() ? pose.StrikeSeconds : PlainSwingSeconds;
            var began = Time.Now;
            // A punch of 2 s strikes at 1.04 s. Until then both keep turning, so the blow meets a
            // father who has shifted.
            while (CanContinue && Time.Since(began) < duration * impactNormalizedTime)
            {
                FaceActors(snowman.Object, father.Object, FacingSpeed);
                snowman.MakeRoomToSwing(father);
                yield return Wait.Frame;
            }
            // The wait also ends when CanContinue fails, so it is asked once more. The father may
            // refuse too, and then no impact is counted.
            if (!CanContinue || !father.ApplySnowmanKnockout(this)) yield break;
            Land(snowman, father);

            // Counted from the impact, not from the start of the swing. A delay of 0 still keeps
            // him down for 1 s.
            var risesAt = Time.Now + MathF.Max(ShortestDown, endingDelay);
            while (Time.Now < risesAt)
            {
                yield return Wait.Frame;
                if (!CanContinue) yield break;
                // The state stays Strike until the punch has played out, although the father is
                // already lying.
                if (Time.Since(began) >= duration) state = SequenceState.KnockedOut;
            }
            // The snowman's cooldown becomes the length of the father's flight.
            yield return Wait.For(father.RecoverFromSnowmanKnockout(this, snowman, snowman.attackCooldown));
            isComplete = true;
        }
        finally
        {
            // After a committed ending the state belongs to the film or the result sheet, and
            // Ready would undo it.
            if (!endingCommitted) state = SequenceState.Ready;
            father.IfAlive?.ReleaseSnowmanKnockout(this, recover: !endingCommitted);
            // Only a blow that ran its full course sends him back to following; any other exit
            // cancels the strike.
            if (isComplete) snowman.IfAlive?.ResumeFollowing();
            else snowman.IfAlive?.CancelStrike();
        }
    }

    private static void FaceActors(SceneObject snowman, SceneObject father, float speed)
    {
        var way = (father.Position - snowman.Position).Flat;
        // Less than about 3 cm apart on the level, they have no usable direction to turn to.
        if (way.LengthSquared() < 0.001f) return;
        // At 720 degrees a second and 60 frames, this is at most 12 degrees a frame.
        snowman.Rotation = Rotation.Towards(snowman.Rotation, Rotation.Look(way), speed * Time.Delta);
        father.Rotation = Rotation.Towards(father.Rotation, Rotation.Look(-way), speed * Time.Delta);
    }

    private void Land(LivingSnowmanCompanion snowman, DadLeisureAI father)
    {
        Used = true;
        ImpactCount++;
        Sound.PlayAt(blowClip, father.Eye);
        snowman.MarkImpact();
        onImpact.Call();
    }

    /// <summary>The snowman is gone. A blow breaks off; a film ends, and the result sheet opens.</summary>
    public void ReleaseCompanion(LivingSnowmanCompanion? companion)
    {
        // Ignores a snowman who is not the one on stage. While FinishCutscene is at work it
        // releases and commits by itself, so this call must not do so as well.
        if (companion != Snowman || finishing) return;
        strikeRoutine?.Stop();
        ReleasePresentation();
        // Only a film still running needs the result sheet opened here; a broken-off blow leaves
        // the run going. While the scene unloads, no sheet is opened.
        if (state == SequenceState.AuthoredCutscene && !Scenes.IsUnloading) CommitEnding();
    }

    /// <summary>
    /// Passes its own snowman, so the test for a stranger cannot turn it away.
    /// </summary>
    protected override void Disabled() => ReleaseCompanion(Snowman);
}
