namespace Zumel.Sandbox;

// What is seen and heard of him. His steps match his pace at every size: a giant runs slowly, a dwarf scurries.
public partial class SandboxActor
{
    private const float FadeSeconds = 0.1f;

    // Metres a second; those of the clips are at size 1.
    private const float WalkClipSpeed = 2.4f;
    private const float TrotClipSpeed = 2;
    private const float RunClipSpeed = 4.8f;
    private const float LeastSpeed = 0.2f;
    private const float SnowmanRunsFrom = 2;
    private const float SnowmanRompsFrom = 0.4f;

    private const float ShoutVolume = 0.75f;
    private const float ShoutNear = 5;              // m
    private const float ShoutFar = 66.5f;           // m
    private const float SyllableRate = 16;          // radians a second

    private const int FinestGiants = 2;             // so many may stand before one who is still drawn in full
    private const int CoarseFrom = 10;              // so many stand before one who is drawn most coarsely
    private const float CrowdSlack = 1.5f;

    private DetailGroup? detail;
    private List<SkinnedVisual> skins = [];
    private Speaker? voice;
    private DadLook shownLook;
    private float stride;                           // share of a full one; 0 when he stands

    internal bool IsShouting => voice is { IsPlaying: true };

    /// <summary>So that the whole slap fits into one blow.</summary>
    public float AttackClipSpeed() => Math.Clamp(dadAttackClipLength / MathF.Max(attackSeconds, 0.2f), 0.5f, 5);

    public void Play(string state)
    {
        if (animator != null && (animator.NextState ?? animator.State) != state && animator.Has(state)) animator.FadeTo(state, FadeSeconds);
    }

    public void SetFloat(string name, float value) => animator?.Set(name, value);

    /// <summary>His arms leave his belly as gradually as the father's, and come to rest on it.</summary>
    private void ShowStride() => SetFloat("Speed", Maths.Ease(animator!.Get("Speed"), stride, DadGait.ArmsRate));

    public void PlayIdle()
    {
        if (snowmanPose != null)
        {
            snowmanPose.SetWalking(false);
            snowmanPose.SetRunning(false);
            return;
        }
        stride = 0;
        SetFloat("WalkTempo", 1);
        Play("Locomotion");
    }

    private void ShowRun()
    {
        var speed = agent.Velocity.Flat.Length();
        if (snowmanPose != null) snowmanPose.SetRunning(speed > SnowmanRunsFrom);
        else if (speed <= LeastSpeed) PlayIdle();
        else
        {
            var runStride = Math.Clamp(speed / scale, TrotClipSpeed, RunClipSpeed);
            SetFloat("RunStride", runStride);
            SetFloat("RunTempo", speed / scale / runStride);
            Play("Run");
        }
    }

    private void ShowStroll()
    {
        var speed = agent.Velocity.Flat.Length();
        if (snowmanPose != null) snowmanPose.SetRunning(speed > SnowmanRompsFrom);
        else if (speed <= LeastSpeed) PlayIdle();
        else
        {
            var pace = speed / scale / WalkClipSpeed;
            stride = Math.Clamp(pace, DadGait.ShortestStride, 1);
            SetFloat("WalkTempo", pace / stride);
            Play("Locomotion");
        }
    }

    /// <summary>A crowd of giants would take the whole picture's triangles: all but the nearest get no more than a man of usual size.</summary>
    private void ChooseDetail()
    {
        if (detail == null || Camera.Main?.Object.Position is not { } eye) return;
        var nearer = 0;
        var distance = Vector3.DistanceSquared(Object.Position, eye);
        for (var i = 0; scale > 1 && i < owner!.Actors.Count; i++)
            if (Vector3.DistanceSquared(owner.Actors[i].Object.Position, eye) < distance) nearer++;
        detail.Slack = Maths.Lerp(1, scale * CrowdSlack, Maths.Unlerp(FinestGiants, CoarseFrom, nearer));
    }

    private void ShowFace()
    {
        var look = !Alive ? DadLook.Startled : roaming ? default : DadLook.Cross;
        if (IsShouting) look = look with { MouthOpen = 45 + 40 * MathF.Sin(clock * SyllableRate * VoicePitch) };
        if (look == shownLook) return;

        shownLook = look;
        foreach (var skin in skins)
        {
            skin.SetMorph(skin.MorphIndex("Angry"), look.Angry);
            skin.SetMorph(skin.MorphIndex("Surprised"), look.Surprised);
            skin.SetMorph(skin.MorphIndex("MouthOpen"), look.MouthOpen);
        }
    }

    public void Shout(SoundClip clip)
    {
        voice ??= Object.Add(new Speaker { Near = ShoutNear, Far = ShoutFar });
        voice.Pitch = VoicePitch;
        voice.PlayOnce(clip, ShoutVolume);
    }

    private void Hush()
    {
        if (IsShouting) voice!.Stop();
    }
}
