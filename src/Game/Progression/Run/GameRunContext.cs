namespace Zumel.Progression;

/// <summary>What the menu hands over to the next run.</summary>
public static class GameRunContext
{
    private static GameDifficulty? next;
    private static bool adminRequested;

    public static void BeginNew(GameDifficulty difficulty, bool admin)
    {
        next = difficulty;
        adminRequested = admin;
    }

    public static GameDifficulty PeekDifficulty() => next ?? MainMenuDifficultyDropdown.Selected;

    public static GameDifficulty TakeDifficulty()
    {
        var difficulty = PeekDifficulty();
        next = null;
        return difficulty;
    }

    public static bool TakeAdminRequest()
    {
        var requested = adminRequested;
        adminRequested = false;
        return requested;
    }

    public static int LivesFor(GameDifficulty difficulty)
    {
        if (DifficultyManager.Active is { Applied: true } manager)
            return difficulty == manager.SelectedDifficulty ? manager.StartingLives : manager.LivesFor(difficulty);
        if (ProxyScriptsManager.Active is { } balance) return balance.lives.For(difficulty);
        return difficulty == GameDifficulty.Easy ? 4 : 3;
    }

    [AtStart]
    public static void Clear()
    {
        next = null;
        adminRequested = false;
    }
}
