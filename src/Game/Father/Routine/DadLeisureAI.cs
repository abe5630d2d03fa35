namespace Zumel.Leisure;

/// <summary>The father: what the rest of the game may ask of him, and the order in which the parts of him take their turn.</summary>
public partial class DadLeisureAI : Component
{
    public DadLeisureSettings settings = null!;
    public DadActivityStation[] stations = [];
    public Motion? winterAnimator, summerAnimator, bathAnimator;
    public SceneObject? houseHangingClothes, bathHangingClothes;

    public DadActivityKind currentActivity { get; internal set; }
    public bool HasCurrentActivity => activeStation.Alive;
    public string State { get; internal set; } = "Ожидание";
    public float SecondsLeft { get; internal set; }
    public Motion? animator => winterAnimator;
    public DadOutfit CurrentOutfit { get; internal set; }

    public bool aggressive { get; internal set; }
    public bool aggressionBusy { get; internal set; }
    public bool slapSequenceActive { get; internal set; }
    public bool IsPursuingPlayer => aggressive;
    public bool CareDeliveryBusy => false;

    /// <summary>Told after each visit that got to its place.</summary>
    public Signal<DadActivityKind> ActivityCompleted { get; } = new();

    internal DadActivityStation? activeStation { get; set; }

    /// <summary>He does this next, as soon as he can leave what he is doing.</summary>
    public void RequestActivity(DadActivityKind kind) { }

    public void RefreshCostumeWardrobe() { }
    public void StopGameplaySpeech() { }
    public void OnDeliberatePrank() { }
    public void SonPrank() { }
}
