namespace Zumel.Engine;

public static class Game
{
    public static int Run(GameOptions options) { return default!; }
}
