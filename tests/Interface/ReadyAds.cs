namespace Zumel.Tests.Interface;

/// <summary>An advertising client that has something to show, and ends it when it is told.</summary>
internal sealed class ReadyAds : GameAds
{
    public bool IsReady = true;
    public int Breaks, Results;
    public Action<bool>? Completed;

    public override bool InterstitialReady => IsReady;

    public static ReadyAds Add() => Scenes.Active.Create("Adverts").Add<ReadyAds>();

    public override bool TryShowInterstitial(Action<bool>? completed = null)
    {
        Breaks++;
        Completed = completed;
        return true;
    }

    public override bool TryResultAd() => ++Results > 0;
}
