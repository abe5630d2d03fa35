using System.Diagnostics;

namespace Zumel.Engine;

public static class Game
{
    private const float DrivenDelta = 1f / 60;  // off screen, however long a frame takes

    /// <summary>Plays until the player quits, or for the given time. The answer is the program's exit code.</summary>
    public static int Run(GameOptions options)
    {
        GameLoop.Start(options, isDriven: !options.Window);
        var former = Stopwatch.GetTimestamp();
        while (!App.IsQuitting && (options.Seconds <= 0 || Time.RealNow < options.Seconds))
        {
            var now = Stopwatch.GetTimestamp();
            var delta = (float)Stopwatch.GetElapsedTime(former, now).TotalSeconds;
            former = now;
            GameLoop.Frame(options.Window ? delta : DrivenDelta);
        }
        GameLoop.Stop();
        return 0;
    }
}
