namespace Zumel.Cutscenes;

/// <summary>The father drags the boy along by the collar and throws him.</summary>
public class DadExpulsionCutscene : ThrowTemplate
{
    public SceneObject dad = null!;
    public SceneObject heroCollar = null!;
    public SceneObject collarGrip = null!;      // in the father's fist
    public SceneObject dragStart = null!;
    public MotionClip dadDrag = null!;
    public MotionClip heroDragged = null!;
    public MotionClip dadThrow = null!;
    public MotionClip heroLift = null!;
    public MotionClip heroImpact = null!;
    public float dragSeconds = 6;
    public float strideMetres = 1.35f;          // for one round of the two dragging clips
    public Curve impactHipHeight = new((0, 0.635f), (1, 0.45f));

    public override bool Ready => base.Ready && heroCollar.Alive && collarGrip.Alive;

    protected override SceneObject Thrower => dad;
    protected override SceneObject Start => dragStart;
    protected override float WalkSeconds => dragSeconds;
    protected override float ReleaseInClips => 0.64f;
    protected override (SceneObject Held, SceneObject Holder) Grip => (heroCollar, collarGrip);

    protected override (MotionClip Walk, MotionClip Walked, MotionClip Throw, MotionClip Thrown, MotionClip Landing) Clips =>
        (dadDrag, heroDragged, dadThrow, heroLift, heroImpact);

    protected override float Travel(float time) => Maths.Unlerp(0, MathF.Max(dragSeconds, LeastSeconds), time);
    protected override float WalkTime(MotionClip clip, float metres) => metres / MathF.Max(strideMetres, 0.1f) * clip.Length;
    protected override float HipHeight(float share) => impactHipHeight.At(share);
}
