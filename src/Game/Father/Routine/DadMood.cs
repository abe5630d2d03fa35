namespace Zumel.Leisure;

/// <summary>His mood as far as it changes what he does: below 40 he goes after the boy and hurries through his day.</summary>
internal sealed class DadMood(DadLeisureAI dad)
{
    private const float Happy = 80, FaceSeconds = 0.4f;

    private float wrath;
    private DadMoodState? state;
    private DadMoodDirector? director;

    public DadMoodState? State => state ??= dad.Get<DadMoodState>();
    public DadMoodDirector? Director => director ??= dad.Get<DadMoodDirector>();

    /// <summary>He is looking for the boy on his own.</summary>
    public bool IsHunting { get; private set; }

    /// <summary>0 at a mood of 50 and above, 1 at the worst.</summary>
    public float Anger => State is { } held ? Math.Clamp((50 - held.Mood) / 50, 0, 1) : 0;

    public void Tick()
    {
        if (State is not { } held) return;
        IsHunting = !dad.Opening.IsPeaceful
            && held.Mood < (IsHunting ? MathF.Max(dad.huntEnterMood, dad.huntExitMood) : dad.huntEnterMood);
    }

    /// <summary>Anger shows in his face, and so does a very good day.</summary>
    public void Show()
    {
        wrath = Maths.Towards(wrath, dad.aggressive || dad.Phase == DadPhase.Stomping ? 1 : 0, Time.Delta / FaceSeconds);
        if (State is { Mood: >= Happy }) dad.Face.Wear(DadLook.Pleased);
        dad.Face.Wear(DadLook.Cross, wrath);
    }

    /// <summary>Each report is an incident of its own.</summary>
    public void Report(MoodEventKind kind) => Director?.Record(kind, Director.NextIncident(kind.ToString()));
}
