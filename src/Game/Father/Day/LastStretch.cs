namespace Zumel.Leisure;

/// <summary>Close to the top a favour or two more will do. The boy is told one that he can do right now.</summary>
internal sealed class LastStretch(DadLeisureAI dad)
{
    private const float ToldEvery = 30;         // s
    private const float ReadingSeconds = 7;

    private BathClimate? bath;
    private BrazierCooking? brazier;

    /// <summary>For a while, again and again.</summary>
    public string Told => GameRunState.Active is { ElapsedSeconds: var seconds } && seconds % ToldEvery < ReadingSeconds ? Advice : "";

    /// <summary>Empty while his mood is lower, or he waits for what he has called for.</summary>
    public string Advice
    {
        get
        {
            var isNear = dad.Mood.State is { Stage: DadMoodState.BestStage } && GameRunState.Active is { IsSandboxRun: false };
            if (!isNear || dad.KeepingCarePromise || dad.Mood.Director is not { } director) return "";
            if (director.CanFinishByPath) return "Настроение почти наверху! Расчисти ещё дорожку!";
            if (dad.CareSoup is { Servings: 0, IsCooking: false } pot)
                return pot.IngredientsReady ? "Настроение почти наверху! Растопи печь под борщом!" : "Настроение почти наверху! Свари ему борщ!";
            bath ??= Scenes.Find<BathClimate>();
            if (bath is { CycleState: BathCycleState.Preparing or BathCycleState.Cooled }) return "Настроение почти наверху! Истопи ему баню!";
            brazier ??= Scenes.Find<BrazierCooking>();
            if (brazier is { HasCookedSkewers: false, IsBurning: false }) return "Настроение почти наверху! Пожарь ему шашлык!";
            var isAllReady = dad.CareSoup is { Servings: > 0 } && bath is { CycleState: BathCycleState.Ready } && brazier is { HasCookedSkewers: true };
            return isAllReady ? "Настроение почти наверху! Всё готово, он скоро придёт!" : "";       // the boy is at it
        }
    }
}
