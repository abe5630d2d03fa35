namespace Zumel.Leisure;

/// <summary>Something on his way is not as it should be: he stamps his feet, shouts, and then goes for the boy.</summary>
internal sealed class DadProtest(DadLeisureAI dad)
{
    private const float StompSeconds = 3;
    private const float FadeInSeconds = 0.16f;
    private const float FadeOutSeconds = 0.14f;

    private Func<bool>? isPutRight;
    private bool isTold;                        // false where nothing can happen to the boy; he may give that up meanwhile

    public bool stomping => dad.Phase == DadPhase.Stomping;

    /// <summary>He may come for the boy, who reads already what for.</summary>
    public bool ThreatensBoy => stomping && isTold && !IsPutRight && dad.Anger.MayThreaten && !dad.MoodPursuit.IsAtPeaceAfterCatch;

    /// <summary>He still stamps, but the boy has put it right.</summary>
    public bool IsSettled => stomping && IsPutRight;

    private bool IsPutRight => isPutRight?.Invoke() == true;

    /// <summary>
    /// Soon after a catch, where he may not chase anybody, and when the boy has put it right by then, it ends with the stamping
    /// and he goes on.
    /// </summary>
    public Steps Protest(SoundClip? clip, string reason, Grievance why, Func<bool>? isPutRight = null)
    {
        var before = dad.Phase;
        this.isPutRight = isPutRight;
        isTold = !SandboxDirector.ProtectsPlayer;               // on Ghost, too, the boy wants to know
        dad.Now(DadPhase.Stomping, reason);
        try
        {
            dad.Body.StopAgent();
            dad.Body.Seated = false;
            dad.Body.FadeTo("AngryStomp", FadeInSeconds);
            dad.Voice.Shout(clip);
            if (isTold) dad.Reproach.Begin(why);
            yield return Wait.Seconds(StompSeconds);
            dad.Body.FadeTo("Locomotion", FadeOutSeconds);
        }
        finally
        {
            if (stomping) dad.Now(before, dad.State);
        }
        if (IsPutRight) yield break;
        if (dad.CanReactToMischief && Controller.instance is { } boy) dad.ReceiveProvocation(boy.Object, why: why);
    }
}
