namespace Zumel.Interface;

public class MainMenuDifficultyDropdown : Component
{
    public static GameDifficulty Selected => GameDifficulty.Easy;
}
