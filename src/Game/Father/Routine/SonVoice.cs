/*
 * Chooses and plays the boy's inner lines in answer to what his father says and does. Other code
 * offers a cue; Offer picks a clip for it and sets when it may play and when it expires. Tick then
 * drops the waiting cue, holds it back or lets Say play it. Separate pauses for replies and for
 * all other cues, and a limit within a chase, keep him from talking too much.
 */
using Zumel.Hiding;

namespace Zumel.Leisure;

/// <summary>
/// What the boy thinks of all this, in short lines only he hears. One thought waits at a time, until his father is
/// silent; it is dropped when its moment has passed.
/// </summary>
internal sealed class SonVoice(DadLeisureAI dad)
{
    private const float AfterFather = 0.35f, NearRange = 5, StillNear = 6, SofterShare = 0.73f;

    /// <summary>
    /// The last clip said for each cue, indexed by the cue's number.
    /// </summary>
    private readonly SoundClip?[] last = new SoundClip?[10];
    private SonVoiceSettings? lines;
    private Speaker? speaker;
    /// <summary>
    /// The numeric order of the cues is their rank: Offer lets a waiting one give way only to a
    /// higher one.
    /// </summary>
    private SonCue cue;
    private SoundClip? line, awaited;                   // awaited: the father's line it answers
    private double playsAt, expires, quietUntil, noReplyUntil, fatherEnded;
    private bool fatherSpoke, wasHidden, isChase, wasNear;
    private int saidInChase;

    public bool IsSpeaking => speaker is { IsPlaying: true };

    public void SetUp()
    {
        lines = dad.sonLines;
        // Without lines no speaker is made, and Tick stays idle.
        if (lines == null) return;
        var head = new SceneObject("Внутренний голос сына", dad.Object);
        speaker = head.Add(new Speaker { Space = 0, Priority = 65 });
    }

    public void Tick()
    {
        if (speaker == null || lines == null) return;
        if (GameRunState.Active is { } run && (run.IsFinished || run.EndingCutsceneStarted))
        {
            Stop();
            return;
        }
        if (Time.Scale <= 0 || Controller.instance is not { } boy) return;

        var isHunted = dad.Busy == DadBusy.Anger;
        // The wardrobe is asked only during a hunt or while a thought waits.
        var isHidden = (isHunted || cue != SonCue.None) && WardrobeHideSpot.IsHidden(boy);
        // Offered on the tick he slips in, not for as long as he stays.
        if (isHidden && !wasHidden && isHunted) Offer(SonCue.Hide);
        wasHidden = isHidden;

        // The first tick after his father falls silent; the pause AfterFather counts from here.
        if (fatherSpoke && !dad.Voice.IsSpeaking) fatherEnded = Time.Now;
        fatherSpoke = dad.Voice.IsSpeaking;
        if (cue == SonCue.None) return;

        if (Time.Now > expires || HasPassed(boy, isHidden)) cue = SonCue.None;
        else if (!HasToWait(boy)) Say();
    }

    /// <summary>
    /// An answer is stale once his father's speaker holds another clip. In hiding only Hide and
    /// Slap survive, and during the slap only Slap.
    /// </summary>
    private bool HasPassed(Controller boy, bool isHidden) =>
        awaited != null && dad.Voice.Speaker.Clip != awaited
        || cue == SonCue.Hide && !isHidden
        || cue == SonCue.Escape && dad.IsPursuingPlayer
        || isHidden && cue is not (SonCue.Hide or SonCue.Slap)
        || dad.slapSequenceActive && cue != SonCue.Slap
        || cue == SonCue.Near && Vector3.Distance(boy.Object.Position, dad.Body.Position) > StillNear;

    /// <summary>
    /// A slap may be answered while the boy has no control; the other cues wait until he has it
    /// back.
    /// </summary>
    private bool HasToWait(Controller boy) =>
        dad.Voice.IsSpeaking || dad.Voice.IsCalling || Time.Now < playsAt || Time.Since(fatherEnded) < AfterFather
        || cue != SonCue.Slap && !boy.AcceptsGameplayInput;

    private void Say()
    {
        speaker!.Clip = line;
        speaker.Volume = lines!.volume * (Array.IndexOf(lines.loud, line) >= 0 ? SofterShare : 1);
        speaker.Play();
        last[(int)cue] = line;
        if (isChase) saidInChase++;
        // Both pauses count from the end of the line: 2 s of speech and a drawn pause of 5 keep
        // him quiet for 7.
        quietUntil = Time.Now + line!.Length + Dice.Game.Range(lines.pause.X, lines.pause.Y);
        noReplyUntil = Time.Now + line.Length + lines.replyPause;
        cue = SonCue.None;
    }

    public void Offer(SonCue offered, SoundClip? reply = null)
    {
        if (lines == null || IsSpeaking || isChase && saidInChase >= lines.limit) return;
        if (Time.Now < (offered == SonCue.Reply ? noReplyUntil : quietUntil)) return;
        // A slap clears whatever waits, so the rank check below can't turn it away.
        if (offered == SonCue.Slap) cue = SonCue.None;
        if (cue >= offered) return;

        var group = lines.For(offered);
        if (group != null && !Dice.Game.Chance(group.chance)) return;
        // A cue without a group of its own takes the clip handed in, and no chance is rolled for
        // it.
        var picked = group == null ? reply : Pick(group.clips, last[(int)offered]);
        if (picked == null) return;

        (cue, line) = (offered, picked);
        awaited = offered is SonCue.Grumble or SonCue.Reply ? dad.Voice.Speaker.Clip : null;
        playsAt = Time.Now + offered switch { SonCue.Slap => 0.45f, SonCue.Boot => 0.64f, _ => Dice.Game.Range(0.25f, 0.55f) };
        // An answer to a line of 3 s stays good for 4.4 s after playsAt, a Near for only 1.2 s.
        expires = playsAt + (awaited != null ? awaited.Length + 1.4f : offered == SonCue.Near ? 1.2f : 3.5f);
    }

    /// <summary>
    /// One pass with equal chances: the nth clip that differs from the last one replaces the pick
    /// one time in n. A single clip may repeat; an empty group gives null, and Offer gives up.
    /// </summary>
    private static SoundClip? Pick(SoundClip[] clips, SoundClip? but)
    {
        if (clips.Length == 1) return clips[0];
        SoundClip? picked = null;
        var count = 0;
        foreach (var clip in clips) if (clip != but && Dice.Game.Range(0, ++count) == 0) picked = clip;
        return picked;
    }

    /// <summary>The father said something: perhaps the boy has an answer.</summary>
    public void Heard(DadPhraseBank bank, SoundClip said)
    {
        if (lines == null) return;
        // His father has gone on to something new, so an answer to the former line is dropped
        // before another is offered.
        if (cue is SonCue.Grumble or SonCue.Reply) cue = SonCue.None;
        if (said == lines.gameThreat) Offer(SonCue.Reply, lines.gameReply);
        else if (said == lines.tanksQuestion) Offer(SonCue.Reply, lines.tanksReply);
        else if (bank == dad.angrySpeech || bank == dad.criticalReactions || bank == dad.televisionWarnings || bank == dad.toiletRepeatWarning)
            Offer(SonCue.Grumble);
    }

    public void ChaseBegins()
    {
        (isChase, saidInChase, wasNear) = (true, 0, false);
        Offer(SonCue.Start);
    }

    public void ChaseEnds(bool escaped)
    {
        isChase = false;
        // After an escape a waiting Hide or Reply may still be said.
        if (!escaped || cue is not (SonCue.Hide or SonCue.Reply)) cue = SonCue.None;
        // The chase flag is already off, so Offer no longer checks the limit and it has to be
        // checked here.
        if (escaped && lines != null && saidInChase < lines.limit && !WardrobeHideSpot.IsHidden(Controller.instance)) Offer(SonCue.Escape);
    }

    /// <summary>Once in a chase he feels his father's breath.</summary>
    public void IsSeenAt(float distance)
    {
        if (wasNear || distance >= NearRange) return;
        // Set even if the offer is turned down, so the chance is gone until the next chase.
        wasNear = true;
        Offer(SonCue.Near);
    }

    public void Stop()
    {
        speaker.IfAlive?.Stop();
        (cue, isChase, fatherSpoke, wasHidden) = (SonCue.None, false, false, false);
    }
}
