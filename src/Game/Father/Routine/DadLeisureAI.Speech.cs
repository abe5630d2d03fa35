namespace Zumel.Leisure;

/// <summary>His lines by occasion, and what others may make him say.</summary>
public partial class DadLeisureAI
{
    public DadEventVoices eventsVoice = new();
    public DadActivitySpeech[] activitySpeech = [];
    public DadPhraseBank streetSpeech = new(VoiceStyle.Mutter), angrySpeech = new(VoiceStyle.Shout), criticalReactions = new(VoiceStyle.Shout);
    public DadPhraseBank laptopPlayerReaction = new(VoiceStyle.Shout), televisionWarnings = new(VoiceStyle.Shout), cushionReactions = new(VoiceStyle.Shout);
    public DadPhraseBank toiletWarning = new(), toiletRepeatWarning = new(VoiceStyle.Shout);
    public SoundClip[] extraShouts = [];                // shouted whatever their bank
    public SoundClip? impactOnlyLine;                   // said only when something hits him
    public float voiceLevel = 1;
    public SonVoiceSettings? sonLines;

    public bool CallingForHelp => Voice.IsCalling;

    /// <summary>For the music, which goes softer meanwhile.</summary>
    public bool IsSpeakingForMusic => Voice.IsSpeaking || Son.IsSpeaking;

    public void CallForHelp(CareTaskKind kind)
    {
        var bank = kind switch
        {
            CareTaskKind.Remote => eventsVoice.askRemote,
            CareTaskKind.Virus => eventsVoice.askVirus,
            CareTaskKind.Towel => eventsVoice.askTowel,
            CareTaskKind.ToiletPaper => eventsVoice.askPaper,
            _ => null,
        };
        if (bank != null) Voice.CallForHelp(bank);
    }

    public void CallForHelp(DadPhraseBank bank, SoundClip? instead = null) => Voice.CallForHelp(bank, instead);
    public void PlayHelpRefusal() => Voice.CallForHelp(eventsVoice.refused.clips.Length > 0 ? eventsVoice.refused : criticalReactions);
    public void EndHelpCall() => Voice.EndCall();
    public void SetSandboxVoicePitch(float pitch) => Voice.Tune(pitch);

    /// <summary>For an ending: he says nothing more in this scene.</summary>
    public void StopGameplaySpeech() => Voice.Silence();

    /// <summary>The boy is pleased with himself.</summary>
    public void SonPrank() => Son.Offer(SonCue.Prank);
}
