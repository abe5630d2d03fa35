namespace Zumel.Leisure;

/// <summary>His lines by occasion, how far they carry, and what others may make him say.</summary>
public partial class DadLeisureAI
{
    public DadEventVoices eventsVoice = new();
    public DadActivitySpeech[] activitySpeech = [];
    public DadPhraseBank streetSpeech = new(VoiceStyle.Mutter);
    public DadPhraseBank angrySpeech = new(VoiceStyle.Shout);
    public DadPhraseBank criticalReactions = new(VoiceStyle.Shout);
    public SoundClip[] extraShouts = [];                // shouted whatever their bank
    public SoundClip? impactOnlyLine;                   // said only when something hits him
    public SoundClip? snowyExitShout;                   // about snow at the door, when that bank is empty
    public SonVoiceSettings? sonLines;
    public Dictionary<string, SoundClip[]> noises = [];     // of his body: the takes of each, by name

    public float voiceLevel = 1;
    public float mutterRange = 55;          // metres
    public float conversationRange = 72;    // metres
    public float shoutFullRange = 5;        // metres
    public float houseVoiceGain = 0.13f;                // share of his talk that the wall of the house lets through
    public float houseShoutGain = 0.85f;                // share of a shout

    public float mouthMaximum = 100;                    // weight of a wide open mouth
    public float mouthSyllablesPerSecond = 7;
    public float speechResponse = 1000;                 // weight a second by which his mouth moves in speech
    public float mouthResponse = 650;                   // weight a second, when he is silent

    internal DadFoley Foley => field ??= new(this);
    internal DadProtest Stomp => field ??= new(this);

    /// <summary>For the music, which goes softer meanwhile.</summary>
    public bool IsSpeakingForMusic => Voice.IsSpeaking || Son.IsSpeaking;

    public void SetSandboxVoicePitch(float pitch) => Voice.SetSandboxVoicePitch(pitch);

    /// <summary>For an ending: he says nothing more in this scene.</summary>
    public void StopGameplaySpeech() => Voice.StopGameplaySpeech();

    /// <summary>The boy is pleased with himself.</summary>
    public void SonPrank() => Son.OfferSon(SonCue.Prank);

    internal DadActivitySpeech? SpeechFor(DadActivityKind kind)
    {
        foreach (var speech in activitySpeech) if (speech.activity == kind) return speech;
        return null;
    }
}
