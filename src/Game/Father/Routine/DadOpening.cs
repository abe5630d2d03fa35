namespace Zumel.Leisure;

/// <summary>The first minute of a run: he is at home, busy with himself, and means the boy no harm unless provoked.</summary>
internal sealed class DadOpening(DadLeisureAI dad)
{
    private const float PeaceSeconds = 60, QuickPeaceSeconds = 30;
    private const float HomeSeconds = 40, QuickHomeSeconds = 3.7f;
    private const float SpotReach = 1;

    public DadActivityStation? initialHomeVisit; // where he is when the run begins
    private double initialHomeUntil;
    public bool openingProvoked;

    public double careRoutineBegan { get; private set; }

    /// <summary>On Hard he has no time to lose.</summary>
    public bool quickOpening { get; private set; }

    public bool InInitialPeace => !dad.forceTestActivity && !openingProvoked && Time.Since(careRoutineBegan) < (quickOpening ? QuickPeaceSeconds : PeaceSeconds);

    /// <summary>Sandbox and Ghost: nobody is chased, and his day takes the time it takes.</summary>
    public static bool FullRoutineMode => GameRunState.Active is { } run
        ? run.IsSandboxRun || run.Difficulty == GameDifficulty.Ghost
        : GameRunContext.PeekDifficulty() == GameDifficulty.Ghost;

    public void PrepareInitialHomeVisit()
    {
        careRoutineBegan = Time.Now;
        if (dad.forceTestActivity || dad.Schedule.requested != null) return;
        quickOpening = !FullRoutineMode && (GameRunState.Active?.Difficulty ?? GameRunContext.PeekDifficulty()) == GameDifficulty.Hard;

        var homes = dad.stations.Where(s => s.activity is DadActivityKind.Television or DadActivityKind.LaptopTanks && dad.Schedule.IsOffered(s)).ToList();
        if (homes.Count == 0) return;
        initialHomeVisit = Dice.Game.Pick(homes);
        initialHomeUntil = careRoutineBegan + (quickOpening ? QuickHomeSeconds : HomeSeconds);
        if ((initialHomeVisit.approach ?? initialHomeVisit.pose) is not { } spot || !Walking.Nearest(spot.Position, SpotReach, out var ground)) return;
        dad.Body.agent.Warp(ground);
        dad.Object.Rotation = spot.Rotation;
        dad.Wardrobe.SetOutfit(DadOutfit.House, preservePose: false);
        dad.Schedule.requested = initialHomeVisit.activity;
    }

    /// <summary>The first rest of the run ends when the opening does; all others last as they would.</summary>
    public float WithInitialHomeRest(DadActivityStation station, float seconds)
    {
        if (station != initialHomeVisit) return seconds;
        initialHomeVisit = null;
        return MathF.Max(0, (float)(initialHomeUntil - Time.Now));
    }
}
