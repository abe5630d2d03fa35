namespace Zumel.Leisure;

/// <summary>Close to the top a favour or two more will do. The boy is told what they can be.</summary>
internal sealed class LastStretch(DadLeisureAI dad)
{
    private const float ToldEvery = 30;         // s
    private const float ReadingSeconds = 7;

    /// <summary>For a while, again and again.</summary>
    public string Told => GameRunState.Active is { ElapsedSeconds: var seconds } && seconds % ToldEvery < ReadingSeconds ? Advice : "";

    /// <summary>Empty while his mood is lower, or he waits for what he has called for.</summary>
    public string Advice
    {
        get
        {
            var isNear = dad.Mood.State is { Stage: DadMoodState.BestStage } && GameRunState.Active is { IsSandboxRun: false };
            if (!isNear || dad.KeepingCarePromise || dad.Mood.Director is not { } director) return "";
            return director.CanFinishByPath
                ? "Настроение почти наверху! Расчисти ещё дорожку!"
                : "Настроение почти наверху! Готовь, топи баню или выполни просьбу вуни!";
        }
    }
}
