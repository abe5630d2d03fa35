namespace Zumel.Interface;

public class PauseMenu : Component
{
    public static bool HasInstance => false;
    public static bool IsPaused => false;
    public static bool BlocksGameplayInput => false;
}
