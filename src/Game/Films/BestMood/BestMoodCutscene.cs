using static Zumel.World.FilmCast;

namespace Zumel.Cutscenes;

/// <summary>
/// The New Year comes after all: the father brings the ornaments, both dance by the tree, and the boy goes to the party and
/// down the hill. The lengths of its five lines set its times.
/// </summary>
public partial class BestMoodCutscene : EndingFilm
{
    public const string TreeName = "Ёлка у телевизора";

    private const float MissingLineSeconds = 2;
    private const float SonHeight = 1.45f;          // m at scale 1
    private const float BoxScale = 2.3f;
    private const float SantaYaw = -27;
    private const float PartyYaw = 23;

    private static readonly Vector3 besideSanta = new(-2.9f, 0, 0.2f);
    private static readonly DadLook riding = new(Smile: 92);

    public SceneObject fatherTemplate = null!;
    public SceneObject sonTemplate = null!;
    public SceneObject ornamentsTemplate = null!;
    public SceneObject? decorations;
    public SceneObject? television;                 // its picture, which only this film shows
    public MotionClip walk = null!;
    public MotionClip hold = null!;
    public MotionClip dance = null!;                // stands in for any of the next three
    public MotionClip? dadDance;
    public MotionClip? joy;
    public MotionClip? festival;
    public bool jumps = true;
    public float dadRate = 0.88f;
    public float joyRate = 1.28f;
    public float festivalHeight = 3.08f;            // m
    public float festivalRate = 1.14f;
    public Shot arrival = new(
        new(0, new(1.85f, 3.36f, -6.62f), new(-1.25f, 3.01f, -10.55f), 48),
        new(1, new(1.85f, 3.36f, -6.62f), new(0.18f, 3.01f, -9.4f), 44));
    public Shot starRequest = new(
        new(0, new(0.38f, 0.19f, 1.14f), new(0, 0.09f, 0.05f), 42),
        new(1, new(0.35f, 0.18f, 1.06f), new(0, 0.09f, 0.05f), 41));
    public Shot family = new(
        new(0, new(1.1f, 3.14f, -5.25f), new(-0.08f, 2.48f, -9.88f), 54),
        new(1, new(1.1f, 3.14f, -5.25f), new(-0.08f, 2.48f, -9.88f), 48));
    public Shot celebration = new(
        new(0, new(-2.72f, 3.08f, 4.46f), new(-1.55f, 2.53f, 0), 68),
        new(1, new(-2.12f, 3.08f, 4.46f), new(-1.55f, 2.53f, 0), 68));
    public Shot descent = new(
        new(0, new(3.8f, 2.19f, 4.2f), new(0, 1.02f, 0), 47),
        new(1, new(-1.5f, 2.19f, 4.2f), new(0, 1.02f, 0), 47));
    public bool followEntrance = true;
    public TreeRoundDance roundDance = null!;
    public SantaFenceReaction santa = null!;
    public HeroSledCutscene sledTemplate = null!;
    public SoundClip? praise;
    public SoundClip? reply;
    public SoundClip? invitation;
    public SoundClip? party;
    public SoundClip? downhill;
    public float entranceSeconds = 1.65f;
    public float danceSeconds = 5;
    public float sledSeconds = 6;
    public float volume = 0.95f;
    public float starHold = 0.42f;                  // s
    public float pullback = 2.45f;                  // s
    public float familyHold = 2.35f;                // s
    public Vector3 starEye = new(0.27f, 0.02f, 0.93f);      // m from the star
    public float starFov = 38;

    private readonly DialogueMouth mouthMotion = new();
    private readonly DialogueMouth sonMotion = new();
    private SoundClip?[] lines = [];
    private Actor father = null!;
    private Actor son = null!;
    private SceneObject box = null!;
    private FilmFace sledFace = null!;
    private Visual? roomTree;
    private bool originalDecor;
    private Quaternion santaRotation;

    /// <summary>When each line begins.</summary>
    public float[] Starts { get; } = new float[5];
    public HeroSledCutscene Ride { get; private set; } = null!;
    public float RequestStart => Starts[1] - 0.1f;
    public float Reveal => Starts[2] - 0.16f;
    public float Party => Starts[3] - 0.4f;
    public float Slide => Starts[4] - 0.55f;
    public override float Duration => Slide + MathF.Max(sledSeconds, LengthOf(4) + 1);
    public float FestivalScale => festivalHeight / SonHeight;

    protected override EndingId Ending => EndingId.BestMood;

    public override float Boundary(int k) => k switch { 0 => 0, 1 => RequestStart, 2 => Reveal, 3 => Party, 4 => Slide, _ => Duration };

    private float LengthOf(int line) => lines[line]?.Length ?? MissingLineSeconds;

    protected override void Prepare()
    {
        originalDecor = decorations is { IsEnabled: true };
        roomTree = decorations?.Child(TreeName)?.Below<Visual>(inactiveToo: true);
        santaRotation = santa.Object.Rotation;
        Scenes.FindAll<HangingClothes>().ForEach(Hide);         // he has them on
        PlanLines();
        MakeView("Камера — Новый год", near: 0.055f);
        voice.Volume = volume;

        father = new(fatherTemplate, Object, FatherScale, isDad: true, [dadDance ?? dance, walk, hold]);
        son = new(sonTemplate, Object, BoyScale, isDad: false, [joy ?? dance, festival ?? dance, walk]);
        father.face.Partner = son.Bone(Bone.Head);
        son.face.Partner = father.Bone(Bone.Head);
        box = Figure(ornamentsTemplate, Object, BoxScale);
        foreach (var shape in box.AllBelow<Shape>(inactiveToo: true)) shape.IsEnabled = false;
        Ride = FilmTemplate.Copy(sledTemplate, Object);
        sledFace = new(Ride.hero);
    }

    private void PlanLines()
    {
        lines = [praise, reply, invitation, party, downhill];
        Starts[0] = entranceSeconds;
        Starts[1] = Starts[0] + LengthOf(0) + 0.22f;
        Starts[2] = Starts[1] + LengthOf(1) + 0.3f;
        Starts[3] = MathF.Max(Starts[2] + LengthOf(2) + 0.65f, Reveal + starHold + pullback + familyHold + 0.4f);
        Starts[4] = Party + MathF.Max(danceSeconds, LengthOf(3) + 0.85f) + 0.55f;
    }

    public override void Evaluate(float t)
    {
        var line = Starts.Length - 1;
        while (line >= 0 && Starts[line] > t) line--;
        Say(line, line < 0 ? null : lines[line]);
        var fatherSpeaks = line is 0 or 2;
        var fatherOpen = mouthMotion.Read(fatherSpeaks ? voice : null);
        var sonOpen = sonMotion.Read(fatherSpeaks ? null : voice);

        decorations?.IsEnabled = t >= Reveal;
        television?.IsEnabled = t < Party;
        box.IsEnabled = t < Reveal;
        father.root.IsEnabled = t < Party;
        son.root.IsEnabled = t >= RequestStart && t < Slide;
        son.root.LocalScale = new(t >= Party ? FestivalScale : BoyScale);
        Ride.Object.IsEnabled = t >= Slide;

        if (t < Reveal) ShowEntrance(t, fatherOpen, sonOpen);
        else if (t < Party) ShowFamily(t - Reveal, fatherOpen);
        else if (t < Slide) Frame(celebration, Maths.Unlerp(Party, Slide, t), PoseAtParty(son, track: 1, t - Party, sonOpen));
        else ShowRide(Maths.Unlerp(Slide, Duration, t), sonOpen);
    }

    /// <summary>Turns Santa to the camera and lets the boy dance beside him. The answer is the place that the shot counts from.</summary>
    internal Vector3 PoseAtParty(Actor boy, int track, float seconds, float open)
    {
        var home = (santa.home ?? santa.Object).Position;
        santa.Object.Rotation = Rotation.Euler(0, SantaYaw, 0);
        var place = home + besideSanta;
        boy.Pose(place with { Y = roundDance.GroundHeight(place) }, PartyYaw, seconds * festivalRate, open, 0, 0, track);
        return home;
    }

    private void ShowRide(float share, float open)
    {
        Ride.Evaluate(share * Ride.Duration);
        sledFace.Show(riding, open);
        Frame(descent, share, Ride.sled.Position, Rotation.Look(Ride.sled.Forward.Flat));
    }

    protected override void Restore()
    {
        decorations.IfAlive?.IsEnabled = originalDecor;
        television.IfAlive?.IsEnabled = false;
        santa.IfAlive?.Object.Rotation = santaRotation;
    }
}
