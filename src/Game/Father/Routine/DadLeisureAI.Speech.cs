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

    /// <summary>For the music, which goes softer meanwhile.</summary>
    public bool IsSpeakingForMusic => Voice.IsClose || Son.IsSpeaking;

    public void SetSandboxVoicePitch(float pitch) => Voice.Tune(pitch);

    /// <summary>For an ending: he says nothing more in this scene.</summary>
    public void StopGameplaySpeech() => Voice.Silence();

    /// <summary>The boy is pleased with himself.</summary>
    public void SonPrank() => Son.Offer(SonCue.Prank);
}
