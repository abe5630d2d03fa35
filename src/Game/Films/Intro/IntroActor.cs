namespace Zumel.Cutscenes;

/// <summary>The father or the boy of the intro: he falls into step when his walker sets off, and moves his lips to his lines.</summary>
internal sealed class IntroActor : Component
{
    public const string Gait = "Gait";          // of his motion: 0 standing, 1 walking
    private const float AfterNoseWipe = 0.66f;  // share of the boy's standing clip
    private const float GaitRate = 9;           // per second
    private const float LookRate = 6;           // per second

    private readonly DialogueMouth mouth = new();
    private FilmFace face = null!;
    private Motion motion = null!;
    private DadLook shown;
    private DadLook felt;
    private Speaker? line;

    public ZumelWaypointWalker Route => field ??= Need<ZumelWaypointWalker>();

    protected override void Created()
    {
        face = new(Object);
        motion = Need<Motion>();
    }

    public void Say(subTrigger words, DadLook look)
    {
        words.Speak();
        line = words.aud;
        Feel(look);
    }

    public void Feel(DadLook look) => felt = look;

    public void LookAt(IntroActor other) => face.Partner = other.Need<Skeleton>().Find(Bone.Head);

    /// <summary>At once: for a cut. He begins the shot with his hands down.</summary>
    public void Turn(float yaw)
    {
        Object.Rotation = Rotation.Euler(0, yaw, 0);
        motion.Play(subTrigger.Idle, AfterNoseWipe);
    }

    protected override void LateFrame()
    {
        motion.Set(Gait, Maths.Ease(motion.Get(Gait), motion.Get(Route.walkingBoolParameter), GaitRate));
        shown = DadLook.Mix(shown, felt, 1 - MathF.Exp(-LookRate * Time.Delta));
        face.Show(shown, mouth.Read(line));
    }
}
