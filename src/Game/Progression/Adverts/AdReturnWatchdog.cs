namespace Zumel.Progression;

/// <summary>Notices that the player is back in the game, for adverts that never say they were closed.</summary>
public sealed class AdReturnWatchdog
{
    public const float ReturnGraceSeconds = 2;

    private bool active;
    private bool leftGame;
    private double returnedAt = -1;

    public static bool HasFocusedGameWindow() => App.IsFocused;

    public void Begin()
    {
        active = true;
        leftGame = false;
        returnedAt = -1;
    }

    public void End()
    {
        active = false;
        returnedAt = -1;
    }

    public void Observe(double now, bool focused, bool paused)
    {
        if (!active) return;
        if (paused || !focused)
        {
            leftGame = true;
            returnedAt = -1;
        }
        else if (leftGame && returnedAt < 0) returnedAt = now;
    }

    public bool ReturnSettled(double now) => active && returnedAt >= 0 && now - returnedAt >= ReturnGraceSeconds;
}
