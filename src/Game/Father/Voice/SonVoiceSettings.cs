namespace Zumel.Leisure;

/// <summary>The boy's inner voice: his lines by occasion and how seldom they come.</summary>
public class SonVoiceSettings : Asset
{
    public class Group
    {
        public float chance;
        public SoundClip[] clips = [];
    }

    public float volume = 0.65f;
    public Vector2 pause = new(25, 35);         // seconds of silence after a line, from and to
    public float replyPause = 10;                       // seconds of silence before he answers again
    public int limit = 2;                       // lines in one chase
    public Group start = new();
    public Group near = new();
    public Group grumble = new();
    public Group hide = new();
    public Group escape = new();
    public Group slap = new();
    public Group prank = new();
    public Group boot = new();
    public SoundClip? gameThreat;
    public SoundClip? gameReply;
    public SoundClip? tanksQuestion;
    public SoundClip? tanksReply;
    public SoundClip[] loud = [];               // played softer

    internal Group? For(SonCue cue) => cue switch
    {
        SonCue.Grumble => grumble,
        SonCue.Prank => prank,
        SonCue.Start => start,
        SonCue.Near => near,
        SonCue.Boot => boot,
        SonCue.Escape => escape,
        SonCue.Hide => hide,
        SonCue.Slap => slap,
        _ => null,
    };
}
