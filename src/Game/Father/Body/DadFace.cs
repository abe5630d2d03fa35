namespace Zumel.Leisure;

/// <summary>
/// The one owner of his face. It is built anew every frame from the calm one, layer over layer: what the clip acts, what
/// he feels, what others wish for this frame, and his lips. Nothing is read back, so no look can stick.
/// </summary>
internal sealed class DadFace(DadLeisureAI dad)
{
    private const float SulkyMood = 20;         // below this he looks cross all day
    private const float HappyMood = 80;         // from this on he looks glad
    private const float MoodWeight = 0.45f;     // how much of such a look shows
    private const float FeelingRate = 8;        // per second

    private readonly List<(DadLook Look, float Weight)> wishes = [];
    private SkinnedVisual[] mouthSkins = [];
    private Eyes eyes = new(null);
    private Motion? mouthAnimator;
    private DadLook felt;
    private float feltWeight;
    private float speaking;
    private float eating;

    /// <summary>For this frame only. Later wishes lie over earlier ones.</summary>
    public void Wear(DadLook wish, float weight = 1) => wishes.Add((wish, weight));

    /// <summary>For a spoonful or a bite, in this frame only. The rest of his face stays as it is.</summary>
    public void OpenMouth(float weight) => eating = weight;

    public void Show()
    {
        if (dad.animator is not { } figure) return;
        if (figure != mouthAnimator)
        {
            mouthAnimator = figure;
            mouthSkins = [.. figure.AllBelow<SkinnedVisual>(inactiveToo: true)];
            eyes = new(figure.Get<Skeleton>());
        }

        Feel();
        var look = DadLook.Mix(Acted(figure), felt, feltWeight);
        foreach (var (wish, weight) in wishes) look = DadLook.Mix(look, wish, weight);
        wishes.Clear();

        // While he speaks, nothing else may hold his lips.
        speaking = Maths.Ease(speaking, dad.Mouth.speakingNow ? 1 : 0, 2 * FeelingRate);
        Set("MouthOpen", MathF.Max(dad.Mouth.mouthValue, MathF.Max(eating, look.MouthOpen * (1 - speaking))));
        eating = 0;
        Set("Furious", look.Furious * (1 - speaking));
        Set("Angry", look.Angry);
        Set("Smile", look.Smile);
        Set("Smug", look.Smug);
        Set("Surprised", look.Surprised);
        eyes.Show(dad.Gaze.Watched, look.Surprised / 100, stares: dad.Phase == DadPhase.Slapping && !dad.Slap.HasStruck);
    }

    /// <summary>Switched off, he is left with the calm one.</summary>
    public void Relax()
    {
        feltWeight = 0;
        speaking = 0;
        foreach (var shape in (string[])["MouthOpen", "Furious", "Angry", "Smile", "Smug", "Surprised"]) Set(shape, 0);
    }

    private static DadLook Acted(Motion figure) => new(
        figure.Expression("Angry"), figure.Expression("Furious"), figure.Expression("MouthOpen"),
        figure.Expression("Smile"), figure.Expression("Smug"), figure.Expression("Surprised"));

    /// <summary>One feeling melts into the next; the last one keeps its shape while it fades.</summary>
    private void Feel()
    {
        var (look, weight) = Feeling;
        var share = 1 - MathF.Exp(-FeelingRate * Time.Delta);
        if (weight > 0) felt = DadLook.Mix(felt, look, MathF.Max(share, 1 - feltWeight / weight));
        feltWeight = Maths.Lerp(feltWeight, weight, share);
    }

    private (DadLook Look, float Weight) Feeling => dad.Phase switch
    {
        DadPhase.Slapping when dad.Slap.HasStruck => (DadLook.Proud, 1),
        DadPhase.Slapping or DadPhase.Stomping => (DadLook.Cross, 1),
        DadPhase.Slipping or DadPhase.Knocked => (DadLook.Startled, 1),
        _ when dad.IsAggressive || dad.IsAnnoyed => (DadLook.Cross, 1),
        _ when AtVisit() is { } look => (look, 1),
        _ when dad.Mood.State is { Mood: >= HappyMood } => (DadLook.Glad, MoodWeight),
        _ when dad.Mood.State is { Mood: < SulkyMood } => (DadLook.Cross, MoodWeight),
        _ => default,
    };

    private DadLook? AtVisit()
    {
        foreach (var visit in dad.Visits)
            if (visit.Feeling is { } look) return look;
        return null;
    }

    private void Set(string shape, float weight)
    {
        foreach (var skin in mouthSkins) skin.SetMorph(skin.MorphIndex(shape), weight);
    }
}
