using System.Diagnostics;

namespace Zumel.Tests.Soak;

/// <summary>Lets ./soak play one of its games in a process of its own: so several can be played at a time.</summary>
internal static class Apart
{
    /// <summary>The arguments are those of ./soak. True when the game ended well; <paramref name="told"/> is all that it wrote.</summary>
    public static bool Play(string[] arguments, out string told)
    {
        using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(Apart).Assembly.Location, "--soak", .. arguments])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        process.ErrorDataReceived += (_, _) => { };
        process.BeginErrorReadLine();
        told = process.StandardOutput.ReadToEnd().Trim();
        process.WaitForExit();
        return process.ExitCode == 0;
    }
}
