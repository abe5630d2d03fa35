namespace Zumel.Tests;

/// <summary>An advertising network that says only what a test makes it say.</summary>
internal sealed class FakeAdNetwork : IAdNetwork
{
    public readonly List<Action<AdNotice>> Listeners = [];      // one for each advert
    public Func<bool> Accepts = () => true;

    public bool IsInitialized { get; private set; }
    public bool IsLoaded { get; set; } = true;

    /// <summary>Connected and started.</summary>
    public static FakeAdNetwork Connect(TestGame game)
    {
        var network = new FakeAdNetwork();
        Connect(network);
        game.Frames();
        return network;
    }

    public static void Connect(IAdNetwork network)
    {
        MonetizationRuntime.Instance!.Connect(network, "test");
        GameAds.Instance!.Initialize();
    }

    public void Start(AdNetworkOptions options, Action<IReadOnlyList<string>> finished)
    {
        IsInitialized = true;
        finished([]);
    }

    public bool CanShow(string? placement) => true;

    public bool Show(string? placement, Action<AdNotice> listener)
    {
        Listeners.Add(listener);
        return Accepts();
    }

    /// <summary>Of the last advert, and from another thread.</summary>
    public void Tell(params AdNotice[] notices) => Task.Run(() => Array.ForEach(notices, Listeners[^1].Invoke)).Wait();
}
