namespace Zumel;

internal static class Program
{
    private static int Main(string[] arguments) => Game.Run(new GameOptions { Scene = "MainMenu" });
}
