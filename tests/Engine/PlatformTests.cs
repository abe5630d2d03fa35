/*
 * Checks the parts of the engine that meet the outside world: saved preferences, keys and touches,
 * the window's size and picture, and work that comes from other threads. The engine is reached
 * through static classes such as Prefs, Input and Screen, so a test first starts a TestGame and
 * then reads what that game has set. Disposing the game saves its preferences, and a new TestGame
 * on the same folder plays the next run. Input and posted work are queued and show only after
 * Frames() has run.
 */
namespace Zumel.Tests;

/// <summary>Keys, fingers, the screen, and what is kept over runs.</summary>
public sealed class PlatformTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so no case finds files that another has left.
    /// </summary>
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();
    private readonly GameOptions options;

    public PlatformTests() => options = new() { Draws = false, Folder = folder.FullName };

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>
    /// Hides System.IO.File within this class, which is why the tests write that name in full. The
    /// endings in use are ".new" for a save being written and ".last" for the save before.
    /// </summary>
    private string File(string ending = "") => Path.Combine(folder.FullName, "prefs.json" + ending);

    [Fact]
    public void Preferences_keep_their_kind_over_runs()
    {
        using (new TestGame(options))
        {
            Prefs.Set("count", 3);
            Prefs.Set("volume", 1f);
            Prefs.Set("name", "Вуня \"\\\n");
            Prefs.Set("gone", 1);
            Prefs.Delete("gone");
        }
        // Without the folder the game must not see the values kept there.
        using (new TestGame(new() { Draws = false })) Assert.False(Prefs.Has("count"));
        using (new TestGame(options))
        {
            Assert.Equal((3, 1f, "Вуня \"\\\n"), (Prefs.Get("count", 0), Prefs.Get("volume", 0f), Prefs.Get("name", "")));
            // A value asked for as another kind gives the fallback: "name" holds text, so asking
            // for a number gives 7.
            Assert.Equal((7, "none", false), (Prefs.Get("name", 7), Prefs.Get("count", "none"), Prefs.Has("gone")));
        }
    }

    /// <summary>
    /// Two runs leave 2 in prefs.json and 1 in the ".last" file. A broken ".new" is passed over, so
    /// 2 stays; a whole one counts when prefs.json is missing, which gives 4; a damaged prefs.json
    /// falls back to 1. "[1]" is valid JSON but no object, and so counts as damaged too.
    /// </summary>
    [Theory]
    [InlineData("{\"coins\": 4", ".new", null, 2)]      // killed while writing the new file
    [InlineData(null, ".new", "{\"coins\": 4}", 4)]     // killed between the two renames
    [InlineData(null, "", "\uFEFF{\"coins\": 4}", 4)]   // an editor put a byte order mark before it
    [InlineData("", "", null, 1)]                       // the file itself is damaged: the one before it helps
    [InlineData("[1]", "", null, 1)]
    public void A_killed_save_or_a_damaged_file_loses_nothing_that_was_whole(string? damage, string ending, string? whole, int expected)
    {
        using (new TestGame(options)) Prefs.Set("coins", 1);
        using (new TestGame(options)) Prefs.Set("coins", 2);
        // Plays the first rename: 2 becomes the last save, and prefs.json is missing until ".new"
        // takes its place.
        if (ending != "" && whole != null) System.IO.File.Move(File(), File(".last"), overwrite: true);
        System.IO.File.WriteAllText(File(ending), damage ?? whole);
        using (new TestGame(options))
        {
            Assert.Equal(expected, Prefs.Get("coins", 0));
            Prefs.Set("coins", 5);
        }
        using (new TestGame(options)) Assert.Equal(5, Prefs.Get("coins", 0));

        // The byte 0xFF is never valid in UTF-8. Saving 5 must have kept the value read before it
        // as the last save; had a damaged prefs.json been moved there instead, nothing whole would
        // be left now.
        System.IO.File.WriteAllBytes(File(), [.. "{\"name\": \""u8, 0xFF, .. "\"}"u8]);      // and the last good file is still good
        using (new TestGame(options)) Assert.Equal(expected, Prefs.Get("coins", 0));
    }

    [Fact]
    public void Preferences_that_cannot_be_saved_are_told_and_the_game_goes_on()
    {
        // A plain file stands where the folder should be, so nothing can be written beneath it.
        var blocked = Path.Combine(folder.FullName, "file");
        System.IO.File.WriteAllText(blocked, "");
        using var game = new TestGame(options with { Folder = blocked });
        game.ExpectError("could not be saved");
        var errors = 0;
        Log.Written.Add(entry => errors += entry.Level == LogLevel.Error ? 1 : 0);
        Prefs.Set("coins", 1);
        // Three failed saves may log one error only, or a lasting fault would fill the log.
        for (var tries = 0; tries < 3; tries++)
        {
            Prefs.Close();
            game.Frames();
        }
        Assert.Equal((true, 1), (Prefs.CannotSave, errors));

        // Nothing is set again here, so the 1 read back below proves that failed saves kept the
        // value in memory.
        System.IO.File.Delete(blocked);         // the next save tries again
        Prefs.Close();
        Assert.False(Prefs.CannotSave);
        Prefs.Open(blocked);
        Assert.Equal(1, Prefs.Get("coins", 0));
    }

    [Fact]
    public void A_full_disk_is_known_before_anything_is_won()
    {
        // On Linux /dev/full can be opened, but each write to it fails as if the disk had no space
        // left.
        foreach (var file in new[] { "running", "prefs.json.new" })
            System.IO.File.CreateSymbolicLink(Path.Combine(folder.FullName, file), "/dev/full");
        using var game = new TestGame(options);
        Assert.True(Prefs.CannotSave);
        game.ExpectError("could not be saved");         // at its end it tries again
    }

    [Fact]
    public void A_second_game_does_not_start_on_the_folder_of_the_first()
    {
        using (new TestGame(options)) Prefs.Set("coins", 1);
        // The first run leaves "running" behind, and FileMode.Open relies on that. The file alone
        // does not stop a game, as the last start shows; holding it open unshared does.
        using (var other = System.IO.File.Open(Path.Combine(folder.FullName, "running"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            var refusal = Assert.Throws<StartException>(() => new TestGame(options));
            Assert.Equal(StartFault.AlreadyRunning, refusal.Fault);
        }
        using (new TestGame(options)) Assert.Equal(1, Prefs.Get("coins", 0));
    }

    [Fact]
    public void The_game_speaks_the_language_of_the_other_programs_on_Linux()
    {
        // LANGUAGE is a list in order of preference, and its first entry, de_AT, is cut to "de".
        // The variable belongs to the whole process, so it must be put back even when the
        // assertion fails.
        var former = Environment.GetEnvironmentVariable("LANGUAGE");
        Environment.SetEnvironmentVariable("LANGUAGE", "de_AT:en");
        try { using (new TestGame(options)) Assert.True(App.Language == "de" || !OperatingSystem.IsLinux()); }
        finally { Environment.SetEnvironmentVariable("LANGUAGE", former); }
    }

    [Fact]
    public void A_press_is_seen_for_one_frame_and_may_be_taken()
    {
        using var game = new TestGame(options);
        game.Hold(Key.E);
        Assert.False(Input.WasPressed(Key.E));
        game.Frames();
        Assert.True(Input.WasPressed(Key.E) && Input.IsHeld(Key.E));
        // Taking a press hides it from later readers in the same frame, but the key still counts
        // as held.
        Assert.True(Input.Take(Key.E));
        Assert.False(Input.WasPressed(Key.E) || Input.Take(Key.E));
        game.Frames();
        Assert.True(Input.IsHeld(Key.E) && !Input.WasPressed(Key.E));
        game.Release(Key.E);
        game.Hold(Key.E);                               // quicker than a frame
        game.Release(Key.E);
        game.Frames();
        Assert.True(Input.WasPressed(Key.E) && Input.WasReleased(Key.E) && !Input.IsHeld(Key.E));
    }

    [Fact]
    public void A_tap_within_one_frame_begins_and_ends()
    {
        using var game = new TestGame(options);
        game.Touch(70, TouchPhase.Began, new(10, 10));
        game.Touch(71, TouchPhase.Began, new(20, 20));
        game.Touch(70, TouchPhase.Ended, new(11, 10));
        game.Frames();
        // Ids 70 and 71 are renumbered 1 and 2. Finger 70 has already lifted, but its end waits
        // for the next frame, so that a reader sees the beginning first.
        Assert.Equal([new(1, TouchPhase.Began, new(10, 10), default), new(2, TouchPhase.Began, new(20, 20), default)], Input.Touches.ToArray());
        game.Touch(71, TouchPhase.Moved, new(25, 20));
        game.Frames();
        // The last value is the way moved since the frame before: 11 - 10 = 1 and 25 - 20 = 5.
        Assert.Equal([new(1, TouchPhase.Ended, new(11, 10), new(1, 0)), new(2, TouchPhase.Moved, new(25, 20), new(5, 0))], Input.Touches.ToArray());
        game.Frames();
        Assert.Equal([new(2, TouchPhase.Still, new(25, 20), default)], Input.Touches.ToArray());
    }

    [Fact]
    public void A_new_size_is_told_once()
    {
        using var game = new TestGame(options);
        var told = 0;
        Screen.Resized.Add(() => told++);
        game.Resize(800, 600);
        game.Resize(800, 600);
        Assert.Equal((800, 600, 1), (Screen.Width, Screen.Height, told));
    }

    [Fact]
    public void The_picture_fills_the_screen_however_its_size_changes()
    {
        using var game = new TestGame(options with { Draws = true, Width = 64, Height = 64 });
        Scenes.Active.Create("eye").Add(new Camera { Background = Color.White, HasEffects = false });
        foreach (var (width, height) in new[] { (64, 64), (200, 100), (30, 90) })
        {
            game.Resize(width, height);
            game.Frames(2);
            var pixels = Snapshot.Take();
            Assert.Equal(width * height * 4, pixels.Length);
            // With four bytes to a pixel these are the first pixel, the end of the first row and
            // the last pixel. At 200 by 100 they start at bytes 0, 796 and 79996. A picture left
            // at its old size would miss one of them.
            Assert.All([0, (width - 1) * 4, pixels.Length - 4], corner => Assert.True(pixels[corner] > 200));
        }
    }

    [Fact]
    public void A_fault_of_a_thread_that_draws_fails_the_frame_and_not_the_program()
    {
        using var game = new TestGame(options with { Draws = true, Width = 64, Height = 64 });
        // An exception that nobody catches on a thread of its own ends the process, so Run has to
        // gather it and throw it to its caller.
        Assert.Throws<AggregateException>(() => SideContexts.Run(2, () => throw new InvalidDataException()));
    }

    [Fact]
    public void Work_of_other_threads_runs_in_the_next_frame()
    {
        using var game = new TestGame(options);
        var thread = 0;
        var other = new Thread(() => App.Post(() => thread = Environment.CurrentManagedThreadId));
        other.Start();
        // After the join the work has surely been posted, so the 0 below shows that it waits for a
        // frame and does not run on the posting thread.
        other.Join();
        Assert.Equal(0, thread);
        game.Frames();
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
    }
}
