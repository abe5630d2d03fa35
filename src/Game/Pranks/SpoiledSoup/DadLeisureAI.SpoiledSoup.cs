namespace Zumel.Leisure;

/// <summary>What others may know of his reaction to a spoiled borscht.</summary>
public partial class DadLeisureAI
{
    internal SpoiledSoupReaction SpoiledSoup => field ??= new(this);

    /// <summary>The kitchen is whole again, and so is his bowl.</summary>
    public void RestoreAfterSpoiledSoup() => Borscht.Dishes?.TakeBowlBack();
}
