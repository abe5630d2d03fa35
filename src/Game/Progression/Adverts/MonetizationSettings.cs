namespace Zumel.Progression;

/// <summary>How adverts are shown. Without a key there are none.</summary>
public sealed class MonetizationSettings : Asset
{
    public const string ResourcePath = "Monetization/MonetizationSettings";

    public string androidApplicationKey = "";
    public string iosApplicationKey = "";
    public bool testAds = true;
    public float initializationDelay = 1;       // s
    public float interstitialCooldown = 180;    // s; less counts as 180
    public float sessionAdSeconds = 180;        // of play between two breaks
    public string interstitialPlacement = "";
    public bool androidAdNetworksReady;

    public string ApplicationKey => Device.Current.System == Device.Kind.Ios ? iosApplicationKey : androidApplicationKey;
    public bool AdNetworkIdsReady => !Device.IsAndroid || androidAdNetworksReady;
}
