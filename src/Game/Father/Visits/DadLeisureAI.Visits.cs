namespace Zumel.Leisure;

/// <summary>What the scene gives him for his visits, and what others may know of them.</summary>
public partial class DadLeisureAI
{
    public SceneObject? televisionScreen, televisionBody;
    public ScreenFrameAtlas? televisionPicture;
    public Texture[] footballScenes = [];               // each is seen with the call of its name
    public float televisionWarningDelay = 0.2f, televisionObstructionSeconds = 5;
    public float televisionBlockRadius = 0.36f;         // metres around his line of sight
    public DadPhraseBank televisionWarnings = new(VoiceStyle.Shout), cushionReactions = new(VoiceStyle.Shout);
    public float cushionReactionSeconds = 3.2f;
    public SoundClip[] matchShouts = [];                // for an evening without a commentator

    public DadLaptop? laptop;
    public TankCue tankHit = new(), tankMiss = new(), tankLost = new();
    public float tankLossChance = 10;                   // per cent
    public DadPhraseBank laptopPlayerReaction = new(VoiceStyle.Shout);
    public float playerNearDistance = 3, playerReactionCooldown = 15;

    public DadActivityStation? toiletStation;
    public SceneObject? toiletBody, toiletEntry;        // the cabin as it is seen; its doorway
    public VillageDoor? toiletDoor;
    public float toiletSeconds = 15, toiletDoorGrace = 5;
    public DadPhraseBank toiletWarning = new(), toiletRepeatWarning = new(VoiceStyle.Shout);
    public SoundClip[] toiletBursts = [];
    public SoundClip? toiletAudioClip;                  // when there are no bursts
    public float toiletAudioVolume = 0.65f;
    public float toiletShake = 0.014f;                  // metres

    internal TankGame Tanks => field ??= new(this);

    public bool IsWatchingTelevision => Television.View.televisionWatching && !aggressionBusy;
    public bool IsTelevisionSeatOccupied => Busy == DadBusy.Home && activeStation is { activity: DadActivityKind.Television } && Body.Seated;
    public float TelevisionBlockedSeconds => Television.View.televisionBlockedSeconds;

    /// <summary>A boy in the picture or a noise under him: he has no mind for anything else.</summary>
    public bool TelevisionWarningOwnsAttention => Television.View.TelevisionWarningOwnsAttention;

    /// <summary>He has sat down on a cushion that makes a noise.</summary>
    public void ReactToWhoopeeCushion()
    {
        ReportMood(MoodEventKind.WhoopeeCushion);
        Television.View.MindCushion();
    }
}
