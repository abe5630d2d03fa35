namespace Zumel.Leisure;

/// <summary>What the scene gives him: figures, clothes, and the things he uses.</summary>
public partial class DadLeisureAI
{
    public Motion? winterAnimator, summerAnimator, bathAnimator;
    public SceneObject? houseCoatRack, bathCoatRack, houseHangingClothes, bathHangingClothes;
    public SceneObject? houseThreshold;                 // looks out of the house

    public SceneObject? televisionScreen, televisionBody;
    public ScreenFrameAtlas? televisionPicture;
    public DadLaptop? laptop;
    public TankCue tankHit = new(), tankMiss = new(), tankLost = new();

    public DadActivityStation? toiletStation;
    public SceneObject? toiletBody, toiletEntry;        // the cabin as it is seen; its doorway
    public VillageDoor? toiletDoor;
    public SoundClip[] toiletBursts = [];
    public float toiletSeconds = 15;

    /// <summary>The figure that is shown.</summary>
    public Motion? animator { get; internal set; }
    public DadOutfit CurrentOutfit { get; internal set; }

    /// <summary>The costume he wears has changed.</summary>
    public void RefreshCostumeWardrobe()
    {
        if (CurrentOutfit == DadOutfit.House) Wardrobe.SetOutfit(DadOutfit.House);
    }
}
