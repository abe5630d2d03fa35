namespace Zumel.Tests;

/// <summary>For tests that play a deed and ask what came of it.</summary>
internal static class Earned
{
    /// <summary>The deed is written down, and its achievement is unlocked.</summary>
    public static bool Has(string id)
    {
        if (!AchievementProgressManager.HasFlag(AchievementProgressManager.FlagKey(id))) return false;
        AchievementSystem.Instance!.Reconcile();        // as the next frame would
        return AchievementSystem.HasUnlocked(AchievementCatalog.IndexOf(id));
    }
}
