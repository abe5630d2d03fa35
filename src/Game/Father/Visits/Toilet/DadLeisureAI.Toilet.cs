namespace Zumel.Leisure;

/// <summary>What the scene gives him for the outhouse.</summary>
public partial class DadLeisureAI
{
    public DadActivityStation? toiletStation;
    public SceneObject? toiletBody;                     // the cabin as it is seen
    public SceneObject? toiletEntry;                    // its doorway
    public VillageDoor? toiletDoor;
    public float toiletSeconds = 15;
    public float toiletDoorGrace = 5;                   // s
    public DadPhraseBank toiletWarning = new();
    public DadPhraseBank toiletRepeatWarning = new(VoiceStyle.Shout);
    public SoundClip[] toiletBursts = [];
    public SoundClip? toiletAudioClip;                  // played when there are no bursts
    public float toiletAudioVolume = 0.65f;
    public float toiletShake = 0.014f;                  // m
}
