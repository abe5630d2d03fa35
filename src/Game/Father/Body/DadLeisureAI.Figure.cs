namespace Zumel.Leisure;

/// <summary>How he looks and walks: his figures, their clothes and their gait.</summary>
public partial class DadLeisureAI
{
    public Motion? winterAnimator;
    public Motion? summerAnimator;
    public Motion? bathAnimator;

    // Racks and clothes are looked for when the scene does not name them.
    public SceneObject? houseCoatRack;
    public SceneObject? bathCoatRack;
    public SceneObject? houseHangingClothes;
    public SceneObject? bathHangingClothes;
    public float wardrobeStandDistance = 1.15f;     // metres
    public float wardrobeChangeSeconds = 2.2f;

    public float walkAnimationTempo = 1;
    public float maximumRunAnimationTempo = 3.2f;
    public float walkAnimationReferenceSpeed = 2.4f;    // m/s at which the walk fits as it is
    public float runAnimationReferenceSpeed = 4.8f;     // m/s at which the run fits as it is
    public float locomotionTempoResponse = 0.12f;       // seconds

    /// <summary>The figure that is shown.</summary>
    internal Motion? animator;

    internal SnowContact Snow => field ??= new(this);

    public DadOutfit CurrentOutfit { get; internal set; }

    /// <summary>How fast he really moved in the last frame, in m/s.</summary>
    public float LocomotionMeasuredSpeed { get; internal set; }
    public float WalkCycleRate { get; set; } = 1;
    public float RunCycleRate { get; set; } = 1;

    /// <summary>The costume he wears has changed.</summary>
    public void RefreshCostumeWardrobe()
    {
        if (CurrentOutfit == DadOutfit.House) Wardrobe.SetOutfit(DadOutfit.House);
    }
}
