using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;

namespace Zumel.Tests.Run;

/// <summary>The other end of a <see cref="Worker"/>. One that dies or hangs fails only the class it was at.</summary>
internal sealed class WorkerProcess : IDisposable
{
    private const int LongestSilence = 150;     // seconds without a finished test

    private readonly Process process;
    private readonly ConcurrentQueue<string> complaints = new();       // of the system's libraries, or the runtime's last words

    private WorkerProcess()
    {
        process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(Program).Assembly.Location, "--worker"])
        {
            RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        process.ErrorDataReceived += (_, line) => complaints.Enqueue(line.Data ?? "");
        process.BeginErrorReadLine();
    }

    public static void Work(ConcurrentQueue<string> waiting, ConcurrentBag<Result> results)
    {
        WorkerProcess? worker = null;
        while (waiting.TryDequeue(out var name))
        {
            worker ??= new();
            if (worker.Run(name, results)) continue;
            worker.Dispose();
            worker = null;
        }
        worker?.Dispose();
    }

    private bool Run(string name, ConcurrentBag<Result> results)
    {
        process.StandardInput.WriteLine(name);
        process.StandardInput.Flush();
        while (true)
        {
            var line = process.StandardOutput.ReadLineAsync();
            if (!line.Wait(TimeSpan.FromSeconds(LongestSilence)))
            {
                results.Add(new(name, name, LongestSilence, $"Nothing finished within {LongestSilence} s."));
                return false;
            }
            if (line.Result == null)
            {
                process.WaitForExit();
                results.Add(new(name, name, 0, $"The process ended with code {process.ExitCode} in the middle of this class.\n"
                    + string.Join('\n', complaints.Where(line => !line.Contains(" at Xunit.") && !line.Contains(" at System.")).TakeLast(25))));
                return false;
            }
            if (line.Result == Worker.Done) return true;
            results.Add(JsonSerializer.Deserialize<Result>(line.Result)!);
        }
    }

    public void Dispose()
    {
        process.StandardInput.Close();          // an idle worker goes home
        if (!process.WaitForExit(2000)) process.Kill(entireProcessTree: true);
        process.Dispose();
    }
}
