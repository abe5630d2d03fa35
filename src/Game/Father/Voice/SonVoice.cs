namespace Zumel.Leisure;

/// <summary>
/// What the boy thinks of all this, in short lines only he hears. One thought waits at a time, until his father is
/// silent; it is dropped when its moment has passed.
/// </summary>
internal sealed class SonVoice(DadLeisureAI dad)
{
    private const float NearRange = 5;      // metres
    private const float StillNearRange = 6;             // metres
    private const float AfterFather = 0.35f;            // seconds of silence after a line of his father
    private const float SlapDelay = 0.45f;              // seconds from the event to the thought
    private const float BootDelay = 0.64f;              // seconds
    private const float LeastDelay = 0.25f;             // seconds, for all other thoughts
    private const float MostDelay = 0.55f;              // seconds
    private const float AnswerWaitSeconds = 1.4f;       // after this a thought that could not be spoken is dropped
    private const float NearWaitSeconds = 1.2f;
    private const float CueWaitSeconds = 3.5f;
    private const float LoudShare = 0.73f;              // of the volume, for lines that were recorded loud

    private readonly SoundClip?[] lastSonLine = new SoundClip?[(int)SonCue.Reply + 1];
    private SonVoiceSettings? sonLines;
    private Speaker? sonVoice;
    private SoundClip? pendingLine;
    private SoundClip? awaitedLine;     // awaited: the father's line it answers
    private double cueAt;
    private double cueExpires;
    private double nextSon;
    private double nextReply;
    private double lastDadEnd;
    private bool dadSpeaking;
    private bool wasHidden;
    private bool nearChecked;
    private bool inSonChase;
    private int chaseLines;

    public SonCue pendingCue { get; private set; }
    public bool IsSpeaking => sonVoice is { IsPlaying: true };

    public void InitSon()
    {
        sonLines = dad.sonLines;
        if (sonLines == null) return;
        sonVoice = new SceneObject("Внутренний голос сына", dad.Object).Add(new Speaker { Space = 0, Priority = 65 });
    }

    /// <summary>The father said something: perhaps the boy has an answer.</summary>
    public void SonHeard(DadPhraseBank bank, SoundClip clip)
    {
        if (sonLines == null) return;
        if (pendingCue is SonCue.Grumble or SonCue.Reply) pendingCue = SonCue.None;
        if (clip == sonLines.gameThreat) OfferSon(SonCue.Reply, sonLines.gameReply);
        else if (clip == sonLines.tanksQuestion) OfferSon(SonCue.Reply, sonLines.tanksReply);
        else if (IsScolding(bank)) OfferSon(SonCue.Grumble);
    }

    private bool IsScolding(DadPhraseBank bank) =>
        bank == dad.angrySpeech || bank == dad.criticalReactions || bank == dad.televisionWarnings || bank == dad.toiletRepeatWarning;

    /// <summary>A chase begins or ends.</summary>
    public void SonPursuit(bool begin, bool escaped = false)
    {
        inSonChase = begin;
        if (sonLines == null) return;
        if (begin)
        {
            nearChecked = false;
            chaseLines = 0;
            OfferSon(SonCue.Start);
            return;
        }
        if (!escaped || pendingCue is not (SonCue.Hide or SonCue.Reply)) pendingCue = SonCue.None;
        if (escaped && chaseLines < sonLines.limit && !WardrobeHideSpot.IsHidden(Controller.instance)) OfferSon(SonCue.Escape);
    }

    /// <summary>His father sees him from so many metres. Once in a chase, when he is close, the boy has a thought about it.</summary>
    public void SonNear(float distance)
    {
        if (nearChecked || distance >= NearRange) return;
        nearChecked = true;
        OfferSon(SonCue.Near);
    }

    /// <summary>A thought comes, unless a weightier one waits or he has spoken lately. Only a reply brings its line along.</summary>
    public void OfferSon(SonCue cue, SoundClip? reply = null)
    {
        if (sonLines == null || !dad.IsActive || IsSpeaking || inSonChase && chaseLines >= sonLines.limit) return;
        if (Time.Now < (cue == SonCue.Reply ? nextReply : nextSon)) return;
        if (cue == SonCue.Slap) pendingCue = SonCue.None;
        if (pendingCue >= cue) return;

        var line = sonLines.For(cue) is { } group ? Draw(group, but: lastSonLine[(int)cue]) : reply;
        if (line == null) return;

        pendingCue = cue;
        pendingLine = line;
        awaitedLine = cue is SonCue.Grumble or SonCue.Reply ? dad.Voice.speechSource.Clip : null;
        cueAt = Time.Now + cue switch { SonCue.Slap => SlapDelay, SonCue.Boot => BootDelay, _ => Dice.Game.Range(LeastDelay, MostDelay) };
        var wait = cue == SonCue.Near ? NearWaitSeconds : CueWaitSeconds;
        cueExpires = cueAt + (awaitedLine != null ? awaitedLine.Length + AnswerWaitSeconds : wait);
    }

    private static SoundClip? Draw(SonVoiceSettings.Group group, SoundClip? but)
    {
        if (!Dice.Game.Chance(group.chance)) return null;
        if (group.clips is [var only]) return only;
        SoundClip? picked = null;
        var count = 0;
        foreach (var clip in group.clips) if (clip != but && Dice.Game.Range(0, ++count) == 0) picked = clip;
        return picked;
    }

    public void TickSon()
    {
        if (sonLines == null) return;
        if (GameRunState.Active is { } run && (run.IsFinished || run.EndingCutsceneStarted))
        {
            StopSon();
            return;
        }
        if (Time.Scale <= 0 || Controller.instance is not { } boy) return;

        var isHidden = (dad.Is(DadBusy.Angry) || pendingCue != SonCue.None) && WardrobeHideSpot.IsHidden(boy);
        if (isHidden && !wasHidden && dad.Is(DadBusy.Angry)) OfferSon(SonCue.Hide);
        wasHidden = isHidden;

        if (dadSpeaking && !dad.Voice.IsSpeaking) lastDadEnd = Time.Now;
        dadSpeaking = dad.Voice.IsSpeaking;

        if (pendingCue == SonCue.None) return;
        if (Time.Now > cueExpires || HasPassed(boy, isHidden)) pendingCue = SonCue.None;
        else if (!HasToWait(boy)) Say(pendingLine!, sonLines);
    }

    private bool HasPassed(Controller boy, bool isHidden) =>
        awaitedLine != null && dad.Voice.speechSource.Clip != awaitedLine
        || pendingCue == SonCue.Hide && !isHidden
        || pendingCue == SonCue.Escape && inSonChase
        || isHidden && pendingCue is not (SonCue.Hide or SonCue.Slap)
        || dad.IsSlapping && pendingCue != SonCue.Slap
        || pendingCue == SonCue.Near && Vector3.Distance(boy.Object.Position, dad.Object.Position) > StillNearRange;

    private bool HasToWait(Controller boy) =>
        dad.Voice.IsSpeaking || dad.Voice.CallingForHelp || Time.Now < cueAt || Time.Since(lastDadEnd) < AfterFather
        || pendingCue != SonCue.Slap && !boy.AcceptsGameplayInput;

    private void Say(SoundClip line, SonVoiceSettings settings)
    {
        lastSonLine[(int)pendingCue] = line;
        sonVoice!.Clip = line;
        sonVoice.Volume = settings.volume * (Array.IndexOf(settings.loud, line) >= 0 ? LoudShare : 1);
        sonVoice.Play();
        pendingCue = SonCue.None;
        if (inSonChase) chaseLines++;
        nextSon = Time.Now + line.Length + Dice.Game.Range(settings.pause.X, settings.pause.Y);
        nextReply = Time.Now + line.Length + settings.replyPause;
    }

    public void StopSon()
    {
        sonVoice.IfAlive?.Stop();
        pendingCue = SonCue.None;
        dadSpeaking = false;
        wasHidden = false;
        inSonChase = false;
    }
}
