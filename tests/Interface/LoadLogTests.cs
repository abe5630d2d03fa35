namespace Zumel.Tests.Interface;

public sealed class LoadLogTests : IDisposable
{
    private const string Exit = "Next launch previous exit reason=3 status=9 rssKB=700 timestampMs=42";

    private readonly Device phone = new()
    {
        System = Device.Kind.Android,
        ApiLevel = 30,
        ApplicationId = "daruz",
        Model = "Brick",
        MemoryMB = 2048,
        GraphicsName = "Slate",
        GraphicsInterface = "Chalk",
        LastExits = _ => [new("daruz:helper", 1, 1, 1, 1), new("daruz", 3, 9, 700, 42), new("daruz", 2, 2, 2, 2)],
    };

    private readonly TestGame game = new(new() { Scene = "MainMenu", Language = "en", Draws = false });

    private static string Previous => DaruzLoadLog.FileName + ".previous";
    private static string[] Stages => [.. File.ReadLines(DaruzLoadLog.FileName).Select(line => line.Split(' ', 3)[2])];

    public void Dispose() => game.Dispose();

    private void StartRun()
    {
        game.Frames(2);
        game.Click("Play");
        game.Click(Visitor.Saying("Start"));
        game.Until(() => Scenes.Active.Name == "Daruz", within: 30);
    }

    [Fact]
    public void A_desktop_writes_nothing()
    {
        StartRun();
        Assert.Empty(Directory.GetFiles(App.Folder, "Daruz-load*"));
    }

    [Fact]
    public void A_phone_writes_each_stage_and_the_first_errors_and_keeps_the_load_before()
    {
        Device.Current = phone;
        StartRun();
        game.Frames(2);
        phone.LowMemory.Call();
        game.ExpectError("xxx");
        Log.Warn("Only a warning.");
        for (var i = 0; i < 6; i++) Log.Error(new string('x', 3000));
        game.Seconds(8.1f);
        phone.LowMemory.Call();
        Assert.Matches(@"^\d{4}-\d\d-\d\dT[\d:]{8}\.\d{7}Z HeapMB=\d+ Start", File.ReadAllText(DaruzLoadLog.FileName));
        Assert.Equal(
        [
            $"Start {App.Version} Brick RAM=2048MB GPU=Slate Chalk", "Menu unused assets released", "Loading scene data", "Activating scene",
            "Daruz awake", "Daruz first frame", "Android low memory", .. Enumerable.Repeat(new string('x', 1200), 5), "Daruz running",
        ], Stages);

        DaruzLoadLog.Begin();
        Scenes.Load("MainMenu");
        game.Frames(2);
        phone.LowMemory.Call();
        Assert.Single(Stages);
        Assert.EndsWith("Daruz running\n", File.ReadAllText(Previous));
    }

    [Theory]
    [InlineData(30, "Last\n", "Older\n", "Last\n" + Exit + "\n")]
    [InlineData(29, "Last\n", null, "Last\nNext launch\n")]
    [InlineData(30, "", "Older\n", "Older\n")]
    [InlineData(30, "", null, Exit + "\n")]
    [InlineData(29, "", null, null)]
    public void A_launch_adds_how_the_last_one_ended(int apiLevel, string log, string? previous, string? expected)
    {
        Device.Current = phone with { ApiLevel = apiLevel };
        File.WriteAllText(DaruzLoadLog.FileName, log);
        if (previous != null) File.WriteAllText(Previous, previous);
        DaruzLoadLog.CheckPreviousRun();
        Assert.Equal(expected, File.Exists(Previous) ? File.ReadAllText(Previous) : null);
        Assert.Empty(Stages);
    }

    [Fact]
    public void A_log_that_cannot_be_written_spoils_nothing()
    {
        Device.Current = phone with { LastExits = _ => throw new InvalidOperationException("No history.") };
        Directory.CreateDirectory(DaruzLoadLog.FileName);
        DaruzLoadLog.CheckPreviousRun();
        StartRun();
    }
}
