using Zumel.Tests.Bench;

namespace Zumel.Tests.Run;

/// <summary>The game's own program, started as a player would.</summary>
public sealed class ProgramTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

    public void Dispose() => folder.Delete(recursive: true);

    [Theory]
    [InlineData("--help", 0, "--offscreen")]
    [InlineData("--size big", 2, "--size big")]
    [InlineData("--offscreen --scene Moon", 1, "no scene \"Moon\"")]
    [InlineData("--seconds 0.1", 1, "no display", "SDL_VIDEO_DRIVER=none")]
    public void It_says_in_plain_words_why_it_does_not_play(string options, int code, string words, string? variable = null)
    {
        var start = Launch.Game([.. options.Split(' '), "--folder", folder.FullName]);      // whoever tests may be playing, too
        if (variable?.Split('=') is [var name, var value]) start.Environment[name] = value;
        var end = Launch.Run(start);
        Assert.Equal(code, end.Code);
        Assert.Contains(words, end.Output + end.Complaints);
        Assert.DoesNotContain("Exception", end.Complaints);
        if (variable != null) Assert.Contains(words, File.ReadAllText(Path.Combine(folder.FullName, "log.txt")));
    }

    [Fact]
    public void Every_scene_stands_in_the_help_and_plays_without_an_error()
    {
        var help = Launch.Finish(Launch.Game("--help"));
        var refusal = Launch.Run(Launch.Game("--offscreen", "--scene", "?")).Complaints;
        var scenes = refusal[(refusal.LastIndexOf(':') + 1)..].Split([' ', ',', '.', '\n'], StringSplitOptions.RemoveEmptyEntries);
        Assert.Contains("Daruz", scenes);
        foreach (var scene in scenes)
        {
            Assert.Contains(scene, help);
            var end = Launch.Run(Launch.Game("--offscreen", "--scene", scene, "--size", "320x180", "--seconds", "3"));
            Assert.True(end.Code == 0 && !end.Complaints.Contains("Error"), $"{scene} ended with code {end.Code}.\n{end.Complaints}");
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_crash_loses_nothing_that_was_won_and_leaves_a_log(bool inThread)
    {
        string Kept(string name) => Path.Combine(folder.FullName, name);
        File.WriteAllText(Kept("log.txt"), "former");
        var start = Launch.Game("--scene", "SnowTest", "--seconds", "60", "--folder", folder.FullName);
        start.Environment["SDL_VIDEO_DRIVER"] = "offscreen";        // the game takes it for a window
        start.Environment["DOTNET_STARTUP_HOOKS"] = typeof(StartupHook).Assembly.Location;
        if (inThread) start.Environment[StartupHook.FailsInThread] = "1";
        Assert.Equal(1, Launch.Run(start).Code);
        Assert.Contains("\"won\": 1", File.ReadAllText(Kept("prefs.json")));
        Assert.Matches(@"^Daruz \d(.|\n)+OpenGL(.|\n)+""SnowTest"" begins(.|\n)+The game crashed", File.ReadAllText(Kept("log.txt")));
        Assert.Equal("former", File.ReadAllText(Kept("log-before.txt")));
    }

    [Fact]
    public void The_same_seed_gives_the_same_picture()
    {
        Assert.Equal(Picture(), Picture());

        byte[] Picture()
        {
            var file = Path.Combine(folder.FullName, Path.GetRandomFileName());
            Launch.Finish(Launch.Game("--offscreen", "--scene", "Daruz", "--size", "320x180", "--seed", "7", "--seconds", "5", "--picture", file));
            var bytes = File.ReadAllBytes(file);
            Assert.True(bytes.Length > 20_000, "It is all but blank.");
            return bytes;
        }
    }
}
