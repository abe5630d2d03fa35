namespace Zumel.Progression;

/// <summary>Takes the place of an advertising network: it always has the same plain page to show.</summary>
public sealed class StandInAds : IAdNetwork
{
    public const string Option = "--adverts";
    public const string Key = "stand-in";

    public bool IsInitialized { get; private set; }
    public bool IsLoaded => IsInitialized;

    public void Start(AdNetworkOptions options, Action<IReadOnlyList<string>> finished)
    {
        IsInitialized = true;
        finished([]);
    }

    public bool CanShow(string? placement) => IsLoaded;

    public bool Show(string? placement, Action<AdNotice> listener)
    {
        StandInAdPage.Open(listener);
        return true;
    }
}
