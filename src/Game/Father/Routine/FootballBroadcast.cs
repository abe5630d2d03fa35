/*
 * Plays a football match as sound and has the father react to it. Begin creates the three speakers
 * and starts the loops, Tick then drives everything frame by frame, and End silences it. A call is
 * drawn from a bag and becomes the running cue; at the right moment his reply is shouted, mostly
 * with a gesture, and the next call is scheduled. Whenever he is distracted or speaking, the
 * pending reply is dropped and calls are held back.
 */
using Zumel.Pranks;

namespace Zumel.Leisure;

/// <summary>The match on television: the crowd, the commentator's calls, and what the father has to say to each.</summary>
internal sealed class FootballBroadcast(DadLeisureAI dad)
{
    private const string Folder = "sounds/FootballTV/";
    private const float OutsideGain = 0.065f;
    private const float QuietPause = 2, LeastLeft = 10;         // seconds; no new call when less of the evening is left
    /// <summary>
    /// Goes by the same index as the gesture: 0 with MatchProtest1, 1 with MatchProtest2.
    /// </summary>
    private static readonly float[] protestSeconds = [3.33f, 2.77f];

    private readonly record struct Cue(SoundClip Call, SoundClip Reply, float BeforeEnd)
    {
        /// <summary>Calls that sound alike.</summary>
        public string Kind => Call.Name switch { "Win" => "Goal", "Blunder" => "Miss", "Chance" => "Run", var name => name };
    }

    // The call, his reply, and how many seconds before the end of the call he falls in; below 0: after it.
    private static readonly (string Call, string Reply, float BeforeEnd)[] script =
    [
        ("Goal", "гооол вот так", 3.89f), ("Miss", "да еп кривногий", 1.45f), ("Run", "да забей ты блин", 0.85f),
        ("Flag", "да какой офсайд", -0.18f), ("Loss", "за что миллионы", -0.18f), ("Attack", "кому пасуешь", 1.24f),
        ("Chance", "пенальти", -0.24f), ("Save", "хорош вратарь", 3.52f), ("Danger", "весь на нервах", -0.22f),
        ("Win", "эх блин надо было сотку ставить", -0.35f), ("Break", "эх пивка бы щас", -0.25f), ("Blunder", "я в армии", -0.22f),
    ];
    private static readonly string[] sighs = ["эх пивка бы щас", "эх блин надо было сотку ставить"];    // said sitting still

    private readonly List<Cue> bag = [];                        // calls not yet heard in this round
    /// <summary>
    /// Made by the first Begin that finds its sounds, then used again.
    /// </summary>
    private Speaker? crowd, room, commentator;
    private Cue? running;
    private string lastKind = "";
    /// <summary>
    /// protestUntil is 0 when no gesture is running; IsBusy and Tick rely on that.
    /// </summary>
    private double nextCall, callBegan, protestUntil;
    private int protest;

    public bool IsLive { get; private set; }

    /// <summary>He answers or waves his fists: no moment to get up.</summary>
    public bool IsBusy => running != null || protestUntil > 0;

    /// <summary>
    /// Without a screen, either loop or a single usable call it returns before the match goes live,
    /// and Tick then does nothing.
    /// </summary>
    public void Begin(float evening)
    {
        var (stands, murmur) = (Resources.Load<SoundClip>(Folder + "Stands"), Resources.Load<SoundClip>(Folder + "Room"));
        if (bag.Count == 0) FillBag();
        if (dad.televisionScreen is not { } screen || stands == null || murmur == null || bag.Count == 0) return;
        crowd ??= NewSpeaker(screen, "TV Stadium", stands);
        room ??= NewSpeaker(screen, "TV Murmur", murmur);
        commentator ??= NewSpeaker(screen, "TV Commentator", null);
        room.LowPass = 1550;
        foreach (var speaker in new[] { crowd, room })
        {
            speaker.Play();
            // A random place in the loop, so that the evenings don't all open with the same noise.
            speaker.Time = Dice.Game.Range(0, speaker.Clip!.Length);
        }
        (IsLive, running, protestUntil) = (true, null, 0);
        // An evening of 10 s brings the first call after 2 to 5.5 s; a long one is held to 7 s.
        nextCall = Time.Now + Math.Clamp(evening * Dice.Game.Range(0.2f, 0.55f), 0.45f, 7);
    }

    public void End()
    {
        (IsLive, running, protestUntil) = (false, null, 0);
        foreach (var speaker in new[] { crowd, room, commentator }) speaker.IfAlive?.Stop();
    }

    /// <summary>With <paramref name="isDistracted"/> he has no ear for the match.</summary>
    public void Tick(bool isDistracted)
    {
        if (!IsLive) return;
        var isQuiet = isDistracted || dad.Voice.IsSpeaking || dad.Voice.CallingForHelp;
        Mix(isQuiet);
        // Stands before the quiet check, so that a gesture ends on time even while he is
        // distracted or speaking.
        EndProtest();
        if (isQuiet)
        {
            // Only his answer is given up; the commentator finishes the call, at lower volume. The
            // next call comes at least QuietPause after the quiet ends, and a later date already
            // set is kept.
            running = null;
            nextCall = Math.Max(nextCall, Time.Now + QuietPause);
        }
        else if (running is { } cue) AnswerInTime(cue);
        else if (Time.Now >= nextCall && protestUntil == 0 && !commentator!.IsPlaying && dad.SecondsLeft >= LeastLeft) Call();
    }

    private void Call()
    {
        if (bag.Count == 0) FillBag();
        var cue = Next();
        bag.Remove(cue);
        (running, lastKind, callBegan) = (cue, cue.Kind, Time.Now);
        commentator!.Clip = cue.Call;
        commentator.Play();
    }

    /// <summary>Never two calls of a kind in a row: the kind with most calls left goes first.</summary>
    private Cue Next()
    {
        var others = bag.FindAll(c => c.Kind != lastKind);
        // Only calls of the last kind are left, so one of them is drawn all the same.
        if (others.Count == 0) return Dice.Game.Pick(bag);
        var most = others.Max(c => bag.Count(o => o.Kind == c.Kind));
        // Up to three left, the fullest kind goes first: of Goal, Win and Miss, one of the first
        // two is drawn, as both count as Goal. Otherwise the round could end with two of a kind.
        return Dice.Game.Pick(bag.Count <= 3 ? others.FindAll(c => bag.Count(o => o.Kind == c.Kind) == most) : others);
    }

    private void AnswerInTime(Cue cue)
    {
        // With a call of 10 s, 3.89 lets him fall in after 6.11 s, and -0.18 after 10.18 s.
        if (Time.Since(callBegan) < cue.Call.Length - cue.BeforeEnd) return;
        running = null;
        dad.Voice.Shout(cue.Reply);
        nextCall = Time.Now + Dice.Game.Range(15f, 23f);
        // A sigh has no gesture and leaves the alternation of the two protests as it was.
        if (sighs.Contains(cue.Reply.Name)) return;
        protest = 1 - protest;
        dad.Body.GarageBlend($"MatchProtest{protest + 1}", 0.19f);
        protestUntil = Time.Now + protestSeconds[protest];
    }

    private void EndProtest()
    {
        if (protestUntil == 0 || Time.Now < protestUntil) return;
        protestUntil = 0;
        dad.Body.GarageBlend("HouseTVRest", 0.21f);
    }

    private void Mix(bool isQuiet)
    {
        // The set counts as muffled only when the house has an area and the boy stands outside it;
        // if either is unknown, full volume holds.
        var near = ComputerPrank.Active is { houseArea: not null } house && Controller.instance is { } boy && !house.InHouse(boy.Object.Position)
            ? OutsideGain : 1;
        var isCalling = commentator!.IsPlaying;
        crowd!.Volume = Maths.Towards(crowd.Volume, 0.22f * near, 0.5f * Time.Delta);
        // The murmur gives way to a call faster than it comes back, 0.36 against 0.15 a second.
        room!.Volume = Maths.Towards(room.Volume, near * (isCalling ? 0.018f : isQuiet ? 0.11f : 0.145f), (isCalling ? 0.36f : 0.15f) * Time.Delta);
        commentator.Volume = Maths.Towards(commentator.Volume, near * (isQuiet ? 0.235f : 0.52f), 0.81f * Time.Delta);
    }

    private void FillBag()
    {
        // A row of the script counts only if both his reply and the call are found; the others are
        // left out without notice.
        var replies = Array.Find(dad.activitySpeech, s => s.activity == DadActivityKind.Television)?.active.clips ?? [];
        foreach (var (name, said, beforeEnd) in script)
            if (Array.Find(replies, r => r.Name == said) is { } reply && Resources.Load<SoundClip>(Folder + name) is { } call)
                bag.Add(new(call, reply, beforeEnd));
    }

    /// <summary>
    /// Starts at volume 0 and leaves the fading in to Mix. Without a loop the speaker plays each
    /// clip once, as the commentator needs.
    /// </summary>
    private static Speaker NewSpeaker(SceneObject screen, string name, SoundClip? loop) => new SceneObject(name, screen)
        .Add(new Speaker { Clip = loop, Loops = loop != null, Volume = 0, Near = 3, Far = 17 });
}
