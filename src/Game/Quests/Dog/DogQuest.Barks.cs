namespace Zumel.YardDog;

// What the dog has to say, and how often.
public partial class DogQuest
{
    public enum BarkMode { Quiet, Watch, Alert, Close, Search, Chase, Attack, Return }

    private const float CloseDistance = 3.5f;       // m
    private const float ModePlay = 1;               // m farther that the boy must go before it calms down
    private const float BarkHeight = 0.7f;          // m
    private const float BarkRange = 46;             // m
    private const float BreathSeconds = 0.18f;

    // The slopes are over the whole range.
    private static readonly (float Metres, float Volume, float Slope)[] barkFalloff =
        [(0, 1, 0), (2, 1, 0), (8, 0.68f, -2), (20, 0.31f, -0.85f), (34, 0.115f, -0.56f), (44.3f, 0.02f, -0.52f), (BarkRange, 0, 0)];

    private readonly Dice barkDice = new(7);        // its own: a bark changes nothing in the father's day
    private SoundClip?[] watchClips = [];
    private SoundClip?[] rushClips = [];
    private Speaker barkSource = null!;
    private SoundClip? lastBark;
    private BarkMode barkMode;
    private double barkReady;
    private double nextBark;

    private void SetUpBarks()
    {
        watchClips = [.. Enumerable.Range(1, 9).Select(n => Resources.Load<SoundClip>($"sounds/YardDogBarks/Watch{n}"))];
        rushClips = [.. Enumerable.Range(1, 3).Select(n => Resources.Load<SoundClip>($"sounds/YardDogBarks/Rush{n}"))];
        var falloff = new Curve();
        foreach (var (metres, volume, slope) in barkFalloff) falloff.Add(metres, volume, slope / BarkRange, slope / BarkRange);
        var mouth = new SceneObject("Dog barks", dog.Object) { LocalPosition = Vector3.Up * BarkHeight };
        barkSource = mouth.Add(new Speaker { Far = BarkRange, Falloff = falloff, Group = dog.voice?.Group });
    }

    private BarkMode WantedBarks => phase switch
    {
        Phase.Guarding => GuardBarks(Player is { } boy ? DistanceTo(boy.Position) : float.PositiveInfinity),
        Phase.Calm => BarkMode.Watch,
        Phase.Searching => BarkMode.Search,
        Phase.Chasing => BarkMode.Chase,
        Phase.Pouncing or Phase.Struggling => BarkMode.Attack,
        Phase.Returning => BarkMode.Return,
        _ => BarkMode.Quiet,
    };

    private BarkMode GuardBarks(float distance)
    {
        if (distance < CloseDistance + (barkMode == BarkMode.Close ? ModePlay : 0)) return BarkMode.Close;
        return distance <= guardDistance + (barkMode is BarkMode.Alert or BarkMode.Close ? ModePlay : 0) ? BarkMode.Alert : BarkMode.Watch;
    }

    /// <summary>The seconds between two barks, the chance of a furious one, and how loud they are.</summary>
    private (float Least, float Most, float Rush, float Volume) BarkManner => barkMode switch
    {
        BarkMode.Alert => (3.2f, 6, 0, 0.86f),
        BarkMode.Close => (1.65f, 3.6f, 0.26f, 0.93f),
        BarkMode.Search => (2.1f, 4.2f, 0, 0.9f),
        BarkMode.Chase => (0.75f, 1.65f, 0.75f, 1),
        BarkMode.Attack => (0.55f, 1.35f, 1, 1),
        BarkMode.Return => (6, 11, 0, 0.68f),
        _ => (17, 36, 0, 0.68f),
    };

    private void TickBarks()
    {
        var wanted = WantedBarks;
        if (wanted != barkMode)
            nextBark = Time.Now + wanted switch
            {
                BarkMode.Return => barkDice.Range(4f, 8f),
                BarkMode.Watch => barkDice.Range(9f, 20f),
                _ => barkDice.Range(0.05f, 0.24f),
            };
        barkMode = wanted;
        if (barkMode != BarkMode.Quiet && Time.Now >= nextBark && Time.Now >= barkReady) Bark();
    }

    private void Bark()
    {
        var manner = BarkManner;
        var clips = barkDice.Chance(manner.Rush) ? rushClips : watchClips;
        var index = barkDice.Range(0, clips.Length);
        lastBark = clips[clips[index] == lastBark ? (index + 1) % clips.Length : index];
        barkSource.Clip = lastBark;
        barkSource.Pitch = barkDice.Range(0.94f, 1.04f);
        barkSource.Volume = manner.Volume * dog.barkVolume;
        barkSource.Play();

        var endsAt = Time.Now + (lastBark?.Length ?? 0) / barkSource.Pitch;
        barkReady = endsAt + BreathSeconds;
        nextBark = endsAt + barkDice.Range(manner.Least, manner.Most);
    }

    /// <summary>Degrees by which a bark opens its jaw just now.</summary>
    private float BarkGape()
    {
        const float widest = 26;
        const float gain = 140;
        Span<float> heard = stackalloc float[256];
        var loudest = 0f;
        if (barkSource.IsPlaying)
            foreach (var sample in heard[..barkSource.Hear(heard)]) loudest = MathF.Max(loudest, sample);
        return MathF.Min(widest, gain * loudest);
    }
}
