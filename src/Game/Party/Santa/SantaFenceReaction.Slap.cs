namespace Zumel.Characters;

// The slap, as the boy sees it: up to Santa's face, the palm, down into the snow, and black.
public partial class SantaFenceReaction
{
    private const float SlapSeconds = 1;
    private const float FallSeconds = 0.65f;
    private const float FadeSeconds = 0.42f;
    private const float BlackSeconds = 0.1f;
    private const float LetsGoSeconds = 0.2f;       // after the blow, until the clip alone has his arms again

    // Shares of the slap.
    private const float TurnedAt = 0.3f;
    private const float PulledAt = 0.35f;
    private const float ReachesFrom = 0.28f;
    private const float ReachedAt = 0.48f;
    private const float SwingsFrom = 0.3f;
    private const float BlowAt = 0.52f;

    private const float PalmBeforeEye = 0.18f;      // m
    private const float BrowAbove = 0.15f;          // m over the head point
    private const float FallsAhead = 0.55f;         // m from the boy towards Santa
    private const float ClearOfCoat = 1.3f;         // m from Santa, who may have landed right on the boy
    private const float LyingEye = 0.38f;           // m above the ground
    private const float FallArc = 0.18f;            // m

    private static readonly Vector3 beforeFace = new(0.3f, -0.18f, 0.8f);       // m from the head point
    private static readonly Vector3 windUp = new(0.65f, -0.16f, 0);             // m from where the palm lands
    private static readonly Vector3 lyingTilt = new(-13, 0, -68);               // degrees

    public MotionClip? slapClip;
    public SoundClip? slapSound;
    public SoundClip? slapLine;
    public float slapVolume = 0.7f;

    private SantaArms arms = null!;
    private Speaker? audioSource;
    private ScreenFade? fade;
    private float slapProgress;
    private double impactAt;
    private Vector3 handTarget;

    public int CompletedSlaps { get; set; }
    public float FadeOpacity => fade?.Alpha ?? 0;

    private Steps SlapAndReset()
    {
        Face(player.Object.Position);
        using var shot = new CinematicView(Object, player, eye);
        fade = new(shot.Overlay, "Santa — fade", CanvasOrder.SantaFade);
        try
        {
            yield return Wait.For(PullUp(shot));
            Strike();
            shot.GoDark();
            yield return Wait.Frame;
            yield return Wait.For(Fall(shot));

            phase = EncounterPhase.Fading;
            yield return Wait.For(Fade(0, 1));
            ResetHome();
            shot.RestoreEye();
            yield return Wait.Seconds(BlackSeconds);
            yield return Wait.For(Fade(1, 0));
        }
        finally
        {
            fade.Canvas.IfAlive?.Object.Destroy();
            fade = null;
        }
    }

    private Steps PullUp(CinematicView shot)
    {
        var from = shot.Eye;
        var look = shot.Look;
        var contact = head.Position + Object.Rotation * beforeFace;
        var intoFace = Rotation.Look(head.Position + Vector3.Up * BrowAbove - contact);
        Play("Slap", slapClip?.Length / SlapSeconds ?? 1, blend: 0.08f);
        for (slapProgress = 0; ; slapProgress = MathF.Min(1, slapProgress + Time.Delta / SlapSeconds))
        {
            var wanted = Vector3.Lerp(from, contact, Maths.Smooth(slapProgress / PulledAt));
            shot.Place(shot.SafeSlapEye(wanted), Quaternion.Slerp(look, intoFace, Maths.Smooth(slapProgress / TurnedAt)));
            handTarget = shot.Eye + eye.Object.Forward * PalmBeforeEye;
            if (slapProgress >= BlowAt) yield break;
            yield return Wait.Frame;
        }
    }

    private void Strike()
    {
        impactAt = Time.Now;
        run.CommitCapture(ticket, "Дед Мороз не любит, когда в него бросают!");
        CompletedSlaps++;
        AchievementProgressManager.RecordFlag("santa_slap");
        audioSource ??= Object.Add(new Speaker { Space = 0 });
        audioSource.PlayOnce(slapSound ??= SlapSounds.Smack("Santa slap impact"), slapVolume);
        mouth?.Stop();
        audioSource.PlayOnce(slapLine);         // he is back at his dance before it is over
    }

    private Steps Fall(CinematicView shot)
    {
        phase = EncounterPhase.Falling;
        var from = shot.Eye;
        var look = shot.Look;
        var apart = MathF.Max(ClearOfCoat, (player.Object.Position - Object.Position).Flat.Length() - FallsAhead);
        var ground = (Object.Position + Object.Forward * apart) with { Y = player.Capsule.Bounds.Min.Y + LyingEye };
        var upAtHim = Rotation.Look(head.Position - ground) * Rotation.Euler(lyingTilt);
        for (var share = 0f; share < 1;)
        {
            share = MathF.Min(1, share + Time.Delta / FallSeconds);
            var wanted = Vector3.Lerp(from, ground, 1 - MathF.Pow(1 - share, 3)) + Vector3.Up * (FallArc * MathF.Sin(MathF.PI * share));
            shot.Place(shot.SafeSlapEye(wanted), Quaternion.Slerp(look, upAtHim, Maths.Smooth(share)));
            yield return Wait.Frame;
        }
    }

    /// <summary>In game time, as all of the encounter.</summary>
    private Steps Fade(float from, float to)
    {
        for (var passed = Time.Delta; passed < FadeSeconds; passed += Time.Delta)
        {
            fade!.Alpha = Maths.Lerp(from, to, Maths.Smooth(passed / FadeSeconds));
            yield return Wait.Frame;
        }
        fade!.Alpha = to;
    }

    private void PoseArms()
    {
        if (phase is not (EncounterPhase.Slapping or EncounterPhase.Falling) || !eye.Alive) return;
        var weight = Maths.Smooth(Maths.Unlerp(ReachesFrom, ReachedAt, slapProgress));
        if (phase == EncounterPhase.Falling) weight *= 1 - Maths.Smooth(Time.Since(impactAt) / LetsGoSeconds);
        var swung = Maths.Smooth(Maths.Unlerp(SwingsFrom, BlowAt, slapProgress));
        arms.Pose(handTarget + Object.Rotation * windUp * (1 - swung), Rotation.Look(-eye.Object.Forward, eye.Object.Up), weight);
    }

    internal sealed class CinematicView(SceneObject santa, Controller boy, Camera view) : CaughtView(santa, boy, view)
    {
        private readonly Quaternion initialView = view.Object.Rotation;

        /// <summary>He stands again, and looks level the way he looked before.</summary>
        public void RestoreEye()
        {
            var ahead = (initialView * Vector3.Forward).Flat;
            Place(StandingEye, Rotation.Look(ahead.LengthSquared() > 0.001f ? ahead : player.Object.Forward));
            RestoreLens();
        }
    }
}
