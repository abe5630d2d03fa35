namespace Zumel.Leisure;

/// <summary>What he knows of the wardrobe that the boy hides in.</summary>
public partial class DadLeisureAI
{
    public float wardrobeSearchRange = 5;       // m from its opening

    internal WardrobeSearch HideSearch => field ??= new(this);
    internal WardrobeHands HandsOnKnobs => field ??= new(this);

    /// <summary>He has found the hiding place, and the boy is still in it.</summary>
    public bool TracksHiddenWardrobe => HideSearch.hideDetected && HideSearch.observedHideSpot is { Alive: true } spot && spot.Contains(PursuitPlayer);
}
