namespace Zumel.Leisure;

/// <summary>What the scene gives him for the television, and what others may know of it.</summary>
public partial class DadLeisureAI
{
    public SceneObject? televisionScreen;
    public SceneObject? televisionBody;
    public ScreenFrameAtlas? televisionPicture;
    public Texture[] footballScenes = [];               // each is shown with the commentator's call of the same name
    public float televisionWarningDelay = 0.2f;         // s
    public float televisionObstructionSeconds = 5;
    public float televisionBlockRadius = 0.36f;         // m around his line of sight
    public DadPhraseBank televisionWarnings = new(VoiceStyle.Shout);
    public DadPhraseBank cushionReactions = new(VoiceStyle.Shout);
    public float cushionReactionSeconds = 3.2f;
    public SoundClip[] matchShouts = [];                // for a match without a commentator

    internal TelevisionVisit Television => field ??= new(this);

    public bool IsWatchingTelevision => Television.View.televisionWatching && !Is(DadBusy.Angry);
    public bool IsTelevisionSeatOccupied => Is(DadBusy.Home) && activeStation is { activity: DadActivityKind.Television } && Body.Seated;

    /// <summary>The boy blocks the picture or the cushion has sounded: he attends to nothing else.</summary>
    public bool TelevisionWarningOwnsAttention => Television.View.TelevisionWarningOwnsAttention;

    /// <summary>He has sat down on a cushion that makes a noise.</summary>
    public void ReactToWhoopeeCushion()
    {
        ReportMood(MoodEventKind.WhoopeeCushion);
        Television.View.MindCushion();
    }
}
