namespace Zumel.Progression;

/// <summary>What the game asks of whoever has the adverts. Its notices may come on any thread, or never.</summary>
public interface IAdNetwork
{
    bool IsInitialized { get; }
    bool IsLoaded { get; }

    /// <param name="finished">Told what went wrong, if anything did.</param>
    void Start(AdNetworkOptions options, Action<IReadOnlyList<string>> finished);

    bool CanShow(string? placement);

    /// <summary>False: nothing happens. True: the listener hears that it is shown and closed, or that it failed.</summary>
    bool Show(string? placement, Action<AdNotice> listener);
}
