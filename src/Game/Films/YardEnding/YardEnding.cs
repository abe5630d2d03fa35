using Actor = Zumel.Cutscenes.BestMoodCutscene.Actor;
using Shot = Zumel.Cutscenes.BestMoodCutscene.Shot;

namespace Zumel.Cutscenes;

/// <summary>The two films in which the boy leaves the yard without the car: through the back gate, or on the snowman's shoulder.</summary>
public partial class YardEnding : EndingFilm
{
    private const int SonsLine = 3;             // the same cue in both films
    private const float RunnerScale = 1.88f;

    private static readonly DadLook angry = new(Angry: 92);

    public bool snowman;
    public SceneObject winterDad = null!;
    public BestMoodCutscene newYear = null!;    // lends the son and the party
    public ExpulsionEnding expulsion = null!;   // lends the run to the hill
    public MotionClip idle = null!;
    public MotionClip chase = null!;
    public SoundClip? sonVoice;
    public Shot[] shots = [];                   // four

    private readonly DialogueMouth mouthMotion = new();
    private readonly DialogueMouth sonMotion = new();
    private Actor dad = null!;
    private Actor son = null!;
    private bool finalShot;
    private float sinceEnd;                     // s

    public override float Duration => Boundary(LastSegment + 1);

    protected override EndingId Ending => snowman ? EndingId.LivingSnowman : EndingId.BackGate;
    protected override bool HidesHud => !snowman || director is not { Alive: true, Busy: true };

    private int LastSegment => snowman ? PartySegment : 3;

    public override float Boundary(int i) => snowman ? SnowmanBoundary(i) : GateBoundary(i);

    public Shot Plan(int i) => !snowman || i < 2 ? shots[i] : i switch { 2 => closeUp, 3 => rear, _ => shots[i - 2] };

    protected override void Prepare()
    {
        MakeView("Камера побега", near: 0.05f);
        dad = new(winterDad, Object, FilmCast.FatherScale, isDad: true, [idle, chase]);
        var scale = snowman ? newYear.FestivalScale : RunnerScale;
        son = new(newYear.sonTemplate, Object, scale, isDad: false, [idle, expulsion.runClip, newYear.festival ?? newYear.dance]);
        if (snowman) PrepareSnowman();
        else PrepareGate();
    }

    public override void Evaluate(float t)
    {
        var segment = 0;
        while (segment < LastSegment && t >= Boundary(segment + 1)) segment++;
        var share = Maths.Unlerp(Boundary(segment), Boundary(segment + 1), t);
        if (snowman) ShowSnowman(t, segment, share);
        else ShowGate(t, segment, share);
    }

    protected override void LateFrame()
    {
        if (IsRunning)
        {
            base.LateFrame();
            finalShot = Elapsed >= Duration;
        }
        else if (finalShot) KeepMoving();
    }

    /// <summary>Under the sheet the boy dances on, and the father goes on breathing.</summary>
    private void KeepMoving()
    {
        finalShot = false;          // and it stays so after an error
        sinceEnd += Time.Delta;
        if (snowman) ShowParty(Duration + sinceEnd, share: 1, open: 0);
        else PoseFather(Duration + sinceEnd, open: 0);
        finalShot = true;
    }

    protected override void OpenSheet()
    {
        if (!IsActive) return;      // switched off before its end
        if (snowman && director is { Alive: true, State: SnowmanKnockoutSequence.SequenceState.AuthoredCutscene }) director.FinishCutscene(true);
        else if (GameRunState.Active != null) base.OpenSheet();
        else if (!snowman) gate.victoryPanel.IfAlive?.IsEnabled = true;
    }

    protected override void Restore()
    {
        if (snowman) RestoreSnowman();
        else RestoreGate();
    }

    internal static void Angry(Actor actor, float open = 0) => actor.face.Show(angry, open);

    /// <summary>The elbow points along <paramref name="pole"/>; the hand turns with the forearm.</summary>
    internal static void Reach(Actor a, bool left, Vector3 goal, Vector3 pole, float weight)
    {
        var arm = a.Arm(left);
        var wrist = arm.End.LocalRotation;
        arm.Reach(goal, arm.Upper.Position + pole, weight);
        arm.End.LocalRotation = wrist;
    }
}
