/*
 * Fills in what ThrowTemplate asks for: who throws, where the walk starts, which clips play, how
 * long each phase lasts and where the hips are held. The rest are curves that turn time or
 * distance into movement.
 */
namespace Zumel.Cutscenes;

/// <summary>The snowman carries the boy on his shoulder and throws him.</summary>
public class SnowmanCarryThrowCutscene : ThrowTemplate
{
    private const float WalkSpeed = 0.65f;      // m/s of the carrying clips, for a snowman of scale 1
    private const float LandingDip = 0.06f;     // m

    public SceneObject snowman = null!;
    public SceneObject shoulderSeat = null!;    // where the boy's hips are
    public SceneObject carryStart = null!;
    public MotionClip snowmanCarry = null!;
    public MotionClip heroCarry = null!;
    public MotionClip snowmanThrow = null!;
    public MotionClip heroLaunch = null!;
    public MotionClip heroLanding = null!;
    public float carrySeconds = 7.5f;
    public float settledHipHeight = 0.55f;      // m

    public SnowmanCarryThrowCutscene()
    {
        throwSeconds = 1.5f;
        releaseNormalized = 0.62f;
        flightSeconds = 1.65f;
        landingSeconds = 0.7f;
    }

    /// <summary>
    /// Grip holds the boy's hips to this seat, so it is needed as well.
    /// </summary>
    public override bool Ready => base.Ready && shoulderSeat.Alive;

    protected override SceneObject Thrower => snowman;
    protected override SceneObject Start => carryStart;
    protected override float WalkSeconds => carrySeconds;
    protected override float ReleaseInClips => 0.62f;
    protected override (SceneObject Held, SceneObject Holder) Grip => (heroHips, shoulderSeat);

    protected override (MotionClip Walk, MotionClip Walked, MotionClip Throw, MotionClip Thrown, MotionClip Landing) Clips =>
        (snowmanCarry, heroCarry, snowmanThrow, heroLaunch, heroLanding);

    /// <summary>Begins further back, and takes longer by as much.</summary>
    public void Lengthen(float times)
    {
        // With times = 2, a start 3 m from the throwing spot moves to 6 m and 7.5 s become 15 s,
        // so the average speed is kept. Repeated calls multiply.
        carryStart.Position += (carryStart.Position - throwSpot.Position) * (times - 1);
        carrySeconds *= times;
    }

    protected override float Travel(float time) => Maths.Smooth(time / MathF.Max(carrySeconds, LeastSeconds));
    /// <summary>
    /// Clip time follows the ground covered, so the steps fit it: at scale 2 the clip walks 1.3
    /// m/s, and 2.6 m take 2 s of it. The lower limit prevents division by zero.
    /// </summary>
    protected override float WalkTime(MotionClip clip, float metres) => metres / (MathF.Max(MathF.Abs(snowman.WorldScale.Z), 0.01f) * WalkSpeed);

    protected override float HipHeight(float share) =>
        Maths.Lerp(landingHipHeight, settledHipHeight, Maths.Smooth(share)) - LandingDip * MathF.Sin(MathF.PI * share);
}
