namespace Zumel.Leisure;

/// <summary>His mood as far as it changes what he does: below 40 he goes after the boy and hurries through his day.</summary>
internal sealed class DadMood(DadLeisureAI dad)
{
    private DadMoodState? pursuitMood;
    private DadMoodDirector? moodDirector;

    public DadMoodState? State => pursuitMood ??= dad.Get<DadMoodState>();
    public DadMoodDirector? Director => moodDirector ??= dad.Get<DadMoodDirector>();

    /// <summary>He is looking for the boy on his own.</summary>
    public bool careMoodHunting { get; private set; }

    public void UpdateCareMoodState()
    {
        if (State is not { } held) return;
        var threshold = careMoodHunting ? MathF.Max(dad.huntEnterMood, dad.huntExitMood) : dad.huntEnterMood;
        var keepsCalm = dad.Opening.InInitialPeace || !careMoodHunting && dad.KeepingCarePromise;
        careMoodHunting = !keepsCalm && held.Mood < threshold;
    }
}
