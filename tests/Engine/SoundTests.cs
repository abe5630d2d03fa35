namespace Zumel.Tests;

/// <summary>Heard through the same device that plays on a machine without a sound card.</summary>
public sealed class SoundTests : IDisposable
{
    private const int Rate = 44100;
    private readonly TestGame game = new(new() { Window = false, Width = 64, Height = 64 });
    private readonly Speaker speaker;

    public SoundTests()
    {
        Scenes.Active.Create("Ear").Add<Ear>();
        speaker = Scenes.Active.Create("Bell").Add(new Speaker { Clip = Tone(440, 1), Loops = true, Near = 1, Far = 11 });
    }

    public void Dispose() => game.Dispose();

    private static SoundClip Tone(float hertz, float seconds) =>
        new("tone", [.. Enumerable.Range(0, (int)(seconds * Rate)).Select(i => 0.5f * MathF.Sin(i * hertz * MathF.Tau / Rate))], Rate);

    /// <summary>How loud it is on both sides, after the device has followed the last change.</summary>
    private (float Left, float Right) Loudness()
    {
        game.Frames(5);
        var heard = game.Heard;
        var (left, right) = (0f, 0f);
        for (var i = 0; i < heard.Length; i += 2) (left, right) = (left + heard[i] * heard[i], right + heard[i + 1] * heard[i + 1]);
        return (MathF.Sqrt(left * 2 / heard.Length), MathF.Sqrt(right * 2 / heard.Length));
    }

    [Fact]
    public void Sound_comes_from_its_side_and_fades_with_distance()
    {
        speaker.Play();
        speaker.Object.Position = new(0, 0, 1);
        var ahead = Loudness();
        Assert.True(ahead.Left > 0.1f && Math.Abs(ahead.Left - ahead.Right) < 0.01f, $"ahead {ahead}");

        speaker.Object.Position = new(1, 0, 0);
        var aside = Loudness();
        Assert.True(aside.Right > aside.Left * 3, $"on the right {aside}");

        speaker.Object.Position = new(0, 0, 6);
        Assert.Equal(ahead.Left / 2, Loudness().Left, 0.02f);
        speaker.Object.Position = new(0, 0, 12);
        Assert.Equal(0, Loudness().Left, 0.001f);

        speaker.Space = 0;
        Assert.Equal(ahead.Left, Loudness().Left, 0.02f);
        speaker.Group = new SoundGroup { Volume = 0.5f };
        Assert.Equal(ahead.Left / 2, Loudness().Left, 0.02f);
    }

    [Fact]
    public void A_loop_goes_round_without_a_click_also_after_a_pause()
    {
        (speaker.Clip, speaker.Space) = (Tone(100, 0.5f), 0);
        speaker.Play();
        game.Frames(3);
        Sound.IsPaused = true;
        game.Frames(3);
        Sound.IsPaused = false;
        var loudest = Loudness().Left * MathF.Sqrt(2);
        var steepest = loudest * 100 * MathF.Tau / Rate;
        Assert.True(loudest > 0.1f);

        var former = game.Heard[^2];
        for (var frame = 0; frame < 100; frame++)
        {
            game.Frames();
            for (var i = 0; i < game.Heard.Length; former = game.Heard[i], i += 2)
                Assert.True(Math.Abs(game.Heard[i] - former) < 1.2f * steepest, $"A click at {speaker.Time} s.");
        }
        Assert.True(Loudness().Left > 0.1f);
    }

    [Fact]
    public void A_low_pass_takes_the_high_and_leaves_the_low()
    {
        speaker.Object.Position = new(0, 0, 1);
        speaker.LowPass = 900;
        speaker.Play();
        var low = Loudness().Left;
        speaker.Clip = Tone(9000, 1);
        speaker.Play();
        Assert.True(Loudness().Left < low / 8);
    }

    [Fact]
    public void A_pause_holds_all_but_what_ignores_it()
    {
        var menu = Scenes.Active.Create("Menu").Add(new Speaker { Clip = Tone(300, 5), IgnoresPause = true, Space = 0 });
        speaker.Play();
        game.Frames(10);
        Sound.IsPaused = true;
        var at = speaker.Time;
        Assert.True(Loudness().Left < 0.001f && speaker.IsPlaying && speaker.Time == at);
        menu.Play();
        Assert.True(Loudness().Left > 0.1f);
        Sound.IsPaused = false;
        game.Frames();
        Assert.True(speaker.Time > at);
    }

    [Fact]
    public void A_line_ends_in_time_and_its_samples_can_be_heard()
    {
        var line = Resources.LoadAll<SoundClip>("sounds/father")[0];
        speaker.Loops = false;
        speaker.Clip = line;
        speaker.Pitch = 2;
        speaker.Play();
        var loudest = 0f;
        var last = new float[512];
        while (speaker.IsPlaying)
        {
            game.Frames();
            for (var i = speaker.Hear(last) - 1; i >= 0; i--) loudest = Math.Max(loudest, last[i]);
        }
        Assert.Equal(line.Length / 2, (float)Time.Now, 0.05f);
        Assert.True(loudest > 0.1f);
    }

    [Fact]
    public void Of_too_many_sounds_the_important_ones_are_heard()
    {
        for (var i = 0; i < 60; i++)
            Scenes.Active.Create("Cricket").Add(new Speaker { Clip = Tone(5000, 2), Loops = true, Volume = 0.002f, Space = 0 }).Play();
        speaker.Priority = 0;
        speaker.Space = 0;
        speaker.Play();
        Assert.True(Loudness().Left > 0.1f);
    }

    [Fact]
    public void All_songs_and_lines_together_stay_within_their_memory()
    {
        var before = GC.GetTotalMemory(true);
        speaker.Space = 0;
        speaker.Loops = false;
        foreach (var clip in Resources.LoadAll<SoundClip>("sounds"))
        {
            speaker.Clip = clip;
            speaker.Play();
            game.Frames();
            Assert.True(clip.Read(0, new float[16]) > 0, clip.Name);
        }
        var growth = GC.GetTotalMemory(true) - before;      // below zero if something older has gone meanwhile
        Assert.True(growth < 30_000_000, $"{growth} bytes");
    }

    [Theory]
    [InlineData("loops/wind")]
    [InlineData("FootballTV/Stands")]           // its last stretch begins in the file's last page
    public void A_long_sound_is_whole_and_runs_on_smoothly_though_it_is_unpacked_in_stretches(string name)
    {
        var sound = Resources.Load<SoundClip>("sounds/" + name)!;
        var samples = new float[sound.SampleCount];
        for (int at = 0, count; at < samples.Length; at += count)
            Assert.True((count = sound.Read(at, samples.AsSpan(at))) > 0, $"It ends at {at} of {samples.Length}.");

        // A click bends the curve more than anything near it.
        float Bend(int at) => Math.Abs(samples[at - 1] - 2 * samples[at] + samples[at + 1]);
        for (var border = SoundClip.Stretch; border < samples.Length; border += SoundClip.Stretch)
        {
            var usual = Enumerable.Range(border - 1000, 990).Max(Bend);
            Assert.InRange(Math.Max(Bend(border - 1), Bend(border)), 0, usual);
        }
    }
}
