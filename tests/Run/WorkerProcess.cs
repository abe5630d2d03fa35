using System.Collections.Concurrent;
using System.ComponentModel;
using System.Diagnostics;
using System.Text.Json;

namespace Zumel.Tests.Run;

/// <summary>The other end of a <see cref="Worker"/>. One that dies or hangs fails only the class it was at.</summary>
internal sealed class WorkerProcess : IDisposable
{
    // Without a finished test. A busy machine makes a test wait, but not work more: only a standstill is told by the clock.
    private static readonly TimeSpan mostWork = TimeSpan.FromMinutes(4), longestSilence = TimeSpan.FromMinutes(15);

    private readonly Process process;
    private readonly ConcurrentQueue<string> complaints = new();       // of the system's libraries, or the runtime's last words

    private WorkerProcess()
    {
        process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(Program).Assembly.Location, "--worker"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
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
            if (Hangs(line) is { } how)
            {
                results.Add(new(name, name, (float)mostWork.TotalSeconds, how));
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
            if (line.Result.StartsWith('{')) results.Add(JsonSerializer.Deserialize<Result>(line.Result)!);
            else complaints.Enqueue(line.Result);
        }
    }

    private string? Hangs(Task answer)
    {
        var (watch, before) = (Stopwatch.StartNew(), Worked());
        while (!answer.Wait(TimeSpan.FromSeconds(1)))
        {
            if (Worked() - before > mostWork) return $"Nothing finished within {mostWork.TotalMinutes} minutes of work.";
            if (watch.Elapsed > longestSilence) return $"Nothing finished within {longestSilence.TotalMinutes} minutes.";
        }
        return null;
    }

    private TimeSpan Worked()
    {
        try { return process.TotalProcessorTime; }
        catch (Exception e) when (e is InvalidOperationException or Win32Exception) { return default; }     // it has just ended
    }

    public void Dispose()
    {
        process.StandardInput.Close();          // an idle worker goes home
        if (!process.WaitForExit(2000)) process.Kill(entireProcessTree: true);
        process.Dispose();
    }
}
