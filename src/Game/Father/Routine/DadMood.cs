namespace Zumel.Leisure;

/// <summary>His mood as far as it changes what he does: below 40 he goes after the boy and hurries through his day.</summary>
internal sealed class DadMood(DadLeisureAI dad)
{
    private const float Happy = 80, FaceRate = 8;

    private DadLook shown;
    private DadMoodState? state;
    private DadMoodDirector? director;

    public DadMoodState? State => state ??= dad.Get<DadMoodState>();
    public DadMoodDirector? Director => director ??= dad.Get<DadMoodDirector>();

    /// <summary>He is looking for the boy on his own.</summary>
    public bool careMoodHunting { get; private set; }

    public void Tick()
    {
        if (State is not { } held) return;
        careMoodHunting = !dad.Opening.InInitialPeace
            && held.Mood < (careMoodHunting ? MathF.Max(dad.huntEnterMood, dad.huntExitMood) : dad.huntEnterMood);
    }

    /// <summary>What he feels shows in his face.</summary>
    public void Show()
    {
        shown = DadLook.Mix(shown, Feeling, 1 - MathF.Exp(-FaceRate * Time.Delta));
        dad.Face.Wear(shown);
    }

    private DadLook Feeling => dad.Phase switch
    {
        DadPhase.Slapping when dad.Slap.HasStruck => DadLook.Proud,
        DadPhase.Slapping or DadPhase.Stomping => DadLook.Cross,
        DadPhase.Slipping or DadPhase.Knocked => DadLook.Startled,
        _ when dad.aggressive || dad.IsAnnoyed => DadLook.Cross,
        _ when State is { Mood: >= Happy } => DadLook.Pleased,
        _ => default,
    };
}
