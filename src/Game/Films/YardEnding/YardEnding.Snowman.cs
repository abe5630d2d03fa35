using Shot = Zumel.Cutscenes.BestMoodCutscene.Shot;

namespace Zumel.Cutscenes;

// The father is in the shed; the snowman carries the boy to the fence and throws him over it, into the party.
public partial class YardEnding
{
    /// <summary>The hole in the snowman's face. It is shut unless he speaks.</summary>
    public const string SnowmanMouthName = "Open mouth";

    private const float WideMouth = 79;         // opening from which the hole is as wide as it gets

    private const int ThrowSegment = 4;
    private const int PartySegment = 5;
    private const int MutterLine = 0;
    private const int PartyLine = 1;
    private const int SnowmansLine = 2;

    public SnowmanKnockoutSequence? director;
    public SnowmanCarryThrowCutscene template = null!;
    public SoundClip? mutter;
    public SoundClip? snowVoice;
    public SoundClip? partyVoice;
    public float shedSeconds = 4.5f;
    public float danceSeconds = 5;
    public float routeScale = 1.5f;             // the way is so many times that of the template
    public Shot closeUp = new(new(0, new(0.82f, 3.04f, 2.76f), new(0, 2.92f, 0), 44), new(1, new(-0.53f, 3.29f, 2.24f), new(0, 2.94f, 0), 46));
    public Shot rear = new(new(0, new(-2.6f, 4.6f, -5.7f), new(0, 2.3f, 1), 53), new(1, new(0.8f, 3.4f, -5), new(0, 2.4f, 0), 55));

    private readonly DialogueMouth snowmansMotion = new();
    private SnowmanCarryThrowCutscene carry = null!;
    private FilmFace flightFace = null!;
    private SceneObject? snowmanMouth;
    private Quaternion santaStart;

    public float Walk => template.carrySeconds * routeScale;
    public float ShedEnd => MathF.Max(shedSeconds, (mutter?.Length ?? 0) + 0.2f);
    public float DanceStart => ShedEnd + Walk + template.Duration - template.carrySeconds;

    private float SnowmanBoundary(int i) => i switch
    {
        0 => 0,
        1 => ShedEnd,
        2 => ShedEnd + 0.29f * Walk,
        3 => ShedEnd + 0.61f * Walk,
        ThrowSegment => ShedEnd + Walk + 0.36f,
        PartySegment => DanceStart,
        _ => DanceStart + MathF.Max(danceSeconds, (partyVoice?.Length ?? 0) + 0.65f),
    };

    private void PrepareSnowman()
    {
        santaStart = newYear.santa.Object.Rotation;
        carry = FilmTemplate.Copy(template, Object);
        carry.Lengthen(routeScale);
        carry.hero.Below<Skeleton>(inactiveToo: true)!.LeavesPrints = false;       // his feet hang above the snow
        flightFace = new(carry.hero);
        snowmanMouth = carry.snowman.Find(SnowmanMouthName);
        flightFace.Partner = snowmanMouth;
        MakeProps();
    }

    private void ShowSnowman(float t, int segment, float share)
    {
        if (t >= DanceStart + 0.35f) Say(PartyLine, partyVoice);
        else if (t >= ShedEnd + carry.ReleaseTime - 0.12f) Say(SonsLine, sonVoice);
        else if (t >= Boundary(2) + 0.1f) Say(SnowmansLine, snowVoice);
        else Say(MutterLine, mutter);
        var open = mouthMotion.Read(voice);

        dad.root.IsEnabled = segment == 0;
        bonds.IsEnabled = segment == 0;
        tapeRoot.IsEnabled = segment == 0;
        carry.Object.IsEnabled = segment is > 0 and < PartySegment;
        son.root.IsEnabled = segment == PartySegment;

        if (segment == 0)
        {
            Kneel(t, open);
            Frame(Plan(0), share, shedPoint);
        }
        else if (segment < PartySegment)
        {
            Carry(t - ShedEnd, open);
            Frame(Plan(segment), share, (segment == ThrowSegment ? carry.throwSpot : carry.snowman).Position, carry.Object.Rotation);
        }
        else ShowParty(t, share, open);
    }

    private void Carry(float seconds, float open)
    {
        carry.Evaluate(seconds);
        var fright = Maths.Unlerp(carry.carrySeconds, carry.ReleaseTime, seconds);
        flightFace.Show(DadLook.Mix(DadLook.Glad, DadLook.Startled, fright), cue == SonsLine ? open : 0);
        var hole = snowmansMotion.Read(cue == SnowmansLine ? voice : null);
        snowmanMouth?.LocalScale = new(0.2f * Maths.Smooth(hole / WideMouth), 0.002f * hole, 0.08f);
    }

    private void ShowParty(float t, float share, float open) =>
        Frame(Plan(PartySegment), share, newYear.PoseAtParty(son, track: 2, t - DanceStart, open));

    private void RestoreSnowman()
    {
        newYear.santa.IfAlive?.Object.Rotation = santaStart;
        bonds.IfAlive?.Destroy();
        tapeRoot.IfAlive?.Destroy();
    }
}
