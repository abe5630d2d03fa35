using System.Diagnostics;

namespace Zumel.Tests.Bench;

/// <summary>Starts the game's own program, as ./play does.</summary>
internal static class Launch
{
    private static readonly string program = Path.GetFullPath(Path.Combine(Resources.Folder, "../src/Game/bin/Release/net10.0/Daruz.dll"));

    private static bool HasDisplay => Environment.GetEnvironmentVariable("DISPLAY") != null || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") != null;

    public static ProcessStartInfo Game(params string[] options) => new(Environment.ProcessPath!, [program, .. options]);

    /// <summary>From the command to the end of the first frame, and out again; in ms.</summary>
    public static double Time(string scene, int runs, bool emptyCache = false)
    {
        if (!emptyCache) Once();
        return Benchmark.Median(Once, runs);

        double Once()
        {
            var folder = Directory.CreateTempSubdirectory();
            try
            {
                var start = Game("--scene", scene, "--size", "640x360", "--seconds", "0.001", "--folder", folder.FullName);
                if (!HasDisplay) start.ArgumentList.Add("--offscreen");
                if (emptyCache) start.Environment["MESA_SHADER_CACHE_DIR"] = folder.FullName;
                var watch = Stopwatch.StartNew();
                Finish(start);
                return watch.Elapsed.TotalMilliseconds;
            }
            finally { folder.Delete(recursive: true); }
        }
    }

    /// <summary>What it printed; throws with its complaints when it fails.</summary>
    public static string Finish(ProcessStartInfo start)
    {
        var (code, output, complaints) = Run(start);
        return code == 0 ? output : throw new InvalidOperationException($"{string.Join(' ', start.ArgumentList)} ended with code {code}.\n{complaints}");
    }

    public static (int Code, string Output, string Complaints) Run(ProcessStartInfo start)
    {
        start.RedirectStandardOutput = start.RedirectStandardError = true;
        using var process = Process.Start(start)!;
        var complaints = process.StandardError.ReadToEndAsync();
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return (process.ExitCode, output, complaints.Result);
    }
}
