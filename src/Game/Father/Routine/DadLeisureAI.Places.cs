namespace Zumel.Leisure;

/// <summary>What the scene gives him: figures, clothes, and the things he uses.</summary>
public partial class DadLeisureAI
{
    public Motion? winterAnimator, summerAnimator, bathAnimator;
    public SceneObject? houseCoatRack, bathCoatRack, houseHangingClothes, bathHangingClothes;
    public SceneObject? houseThreshold;                 // looks out of the house

    /// <summary>The figure that is shown.</summary>
    public Motion? animator { get; internal set; }
    public DadOutfit CurrentOutfit { get; internal set; }

    /// <summary>The costume he wears has changed.</summary>
    public void RefreshCostumeWardrobe()
    {
        if (CurrentOutfit == DadOutfit.House) Wardrobe.SetOutfit(DadOutfit.House);
    }
}
