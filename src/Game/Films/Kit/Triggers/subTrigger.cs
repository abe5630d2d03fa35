namespace Zumel.Cutscenes;

/// <summary>Plays a spoken line with its subtitle. A timed line plays once; any other may be set off again when it is over.</summary>
public class subTrigger : WalkInTrigger
{
    public const string Talk = "talk";
    public const string Idle = "idle";
    private const float FadeSeconds = 0.1f;

    public SceneObject? sub;
    public SoundClip? russ_clip;
    public Speaker? aud;
    public Motion? anim;
    public bool animTalk;                       // the speaker's figure talks meanwhile
    public bool timeAnim;                       // it ends after `timer`, not with the sound
    public float timer;                         // s
    public bool triggered;

    protected override void FirstFrame() => sub.IfAlive?.IsEnabled = false;

    protected override void Fire() => Speak();

    public void Speak()
    {
        if (triggered) return;
        triggered = true;
        sub.IfAlive?.IsEnabled = true;
        aud.IfAlive?.Clip = russ_clip;
        aud.IfAlive?.Play();
        if (animTalk) anim.IfAlive?.Play(Talk);
        if (timeAnim) Run(EndInTime());
    }

    private Steps EndInTime()
    {
        yield return Wait.Seconds(timer);
        anim.IfAlive?.FadeTo(Idle, FadeSeconds);
        sub.IfAlive?.IsEnabled = false;
    }

    protected override void Frame()
    {
        if (timeAnim || !triggered || aud is { Alive: true, IsPlaying: true }) return;
        sub.IfAlive?.IsEnabled = false;
        triggered = false;
        if (animTalk) anim.IfAlive?.FadeTo(Idle, FadeSeconds);
    }
}
