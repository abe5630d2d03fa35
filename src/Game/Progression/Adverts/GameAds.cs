namespace Zumel.Progression;

/// <summary>
/// What the game asks of an advertising client. A desktop has no network for it: nobody sets one up, and this one is never ready.
/// </summary>
public class GameAds : Component
{
    public static GameAds? Instance { get; private set; }

    public virtual bool InterstitialReady => false;

    /// <summary>An advert shows, or has ended in this very frame.</summary>
    public virtual bool BlocksInput => false;

    /// <summary>True when one begins. Only then <paramref name="completed"/> is called, once, with whether it was shown.</summary>
    public virtual bool TryShowInterstitial(Action<bool>? completed = null) => false;

    /// <summary>The same over the sheet at the end of a run, where time may stand still.</summary>
    public virtual bool TryResultAd() => false;

    protected override void Created() => Instance = this;

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }
}
