namespace Zumel.Tests.Soak;

internal sealed partial class Rascal
{
    /// <summary>Now and then the father's mood reaches one of its ends, whatever he is in the middle of.</summary>
    private void TipHisMood()
    {
        if (dice.Chance(0.3f)) Films.TipMood(dice.Chance(0.5f) ? MoodEndingKind.BestMood : MoodEndingKind.Expelled);
    }
}
