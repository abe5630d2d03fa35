namespace Zumel.Progression;

/// <summary>The coins the player has earned over all his runs.</summary>
public static class RunCoins
{
    public const string Key = "Zumel.EarnedCoins.v1";
    public const int Achievement = 100;
    public const int Prank = 15;
    public const int Completion = 50;

    public static int Balance(int spent)
    {
        long balance = (long)Prefs.Get(Key, 0) - spent;
        for (var i = 0; i < AchievementCatalog.Count; i++)
            if (AchievementCatalog.IsUnlocked(i)) balance += Achievement;
        return (int)Math.Clamp(balance, 0, int.MaxValue);
    }

    public static void Credit(int coins)
    {
        if (coins <= 0) return;
        Prefs.Set(Key, (int)Math.Min(int.MaxValue, (long)Prefs.Get(Key, 0) + coins));
        Prefs.Save();
    }
}
