using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;

namespace Zumel.Tests.Soak;

/// <summary>Hours of random play, spread over all cores, in games of five minutes that can each be played again by their seed.</summary>
internal static class LongRun
{
    private const int Minutes = 5;              // of one game
    private const int MostGrowth = 50;          // MB
    private const int AdvertsEvery = 3;         // seeds
    private const int MenuEvery = 2;            // seeds: these begin with a look at every page
    private const int SandboxEvery = 4;         // seeds: these begin with a sandbox run instead
    private const int SandboxSeconds = 180;

    private static readonly string[] languages = ["ru", "en", "pt", "es", "tr", "id", "de", "pl"];

    /// <summary>How many minutes in all, and the first seed.</summary>
    public static int Run(string[] arguments)
    {
        if (arguments is ["--one", var only]) return Play(int.Parse(only, CultureInfo.InvariantCulture));

        var minutes = arguments.Length > 0 ? int.Parse(arguments[0], CultureInfo.InvariantCulture) : 60;
        var seed = arguments.Length > 1 ? int.Parse(arguments[1], CultureInfo.InvariantCulture) : Random.Shared.Next(1_000_000);
        var games = (minutes + Minutes - 1) / Minutes;
        Console.WriteLine($"{games * Minutes} minutes of play from seed {seed}. One game alone: ./soak --one SEED");

        var (watch, faults) = (Stopwatch.StartNew(), new ConcurrentBag<int>());
        Parallel.For(seed, seed + games, new() { MaxDegreeOfParallelism = Environment.ProcessorCount }, game =>
        {
            using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!,
                [typeof(LongRun).Assembly.Location, "--soak", "--one", $"{game}"])
            { RedirectStandardOutput = true, RedirectStandardError = true })!;
            process.ErrorDataReceived += (_, _) => { };
            process.BeginErrorReadLine();
            var told = process.StandardOutput.ReadToEnd();
            process.WaitForExit();
            if (process.ExitCode == 0) return;
            faults.Add(game);
            Console.WriteLine($"seed {game} ended with code {process.ExitCode}\n{told}");
        });
        Console.WriteLine($"{games - faults.Count} games passed, {faults.Count} failed, in {watch.Elapsed.TotalMinutes:0.0} minutes");
        return faults.IsEmpty ? 0 : 1;
    }

    private static int Play(int seed)
    {
        var faults = 0;
        try
        {
            var scene = seed % MenuEvery == 0 ? "MainMenu" : "Daruz";
            using var game = new TestGame(new() { Scene = scene, Seed = seed, Language = languages[seed % languages.Length], Draws = false });
            if (seed % AdvertsEvery == 0) FakeAdNetwork.Connect(new StandInAds());
            Intros.Allow();
            var player = new RandomPlayer(game, new(seed), Tell);
            if (seed % SandboxEvery == 0) new Tinkerer(game, new(seed), Tell).Play(SandboxSeconds);
            else if (scene == "MainMenu") player.Browse();
            player.Play(60);
            var before = GC.GetTotalMemory(forceFullCollection: true);
            player.Play((Minutes - 1) * 60);
            var growth = (GC.GetTotalMemory(forceFullCollection: true) - before) / 1e6;
            if (growth > MostGrowth) Tell($"It holds {growth:0} MB more than after its first minute.");
        }
        catch (Exception e)
        {
            Tell($"At {Time.RealNow:0.0} s: {e.Message}");
        }
        return faults == 0 ? 0 : 1;

        void Tell(string fault)
        {
            faults++;
            Console.WriteLine(fault);
        }
    }
}
