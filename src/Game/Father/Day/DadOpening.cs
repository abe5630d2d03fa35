namespace Zumel.Leisure;

/// <summary>The first minute of a run: he is at home, busy with himself, and means the boy no harm unless provoked.</summary>
internal sealed class DadOpening(DadLeisureAI dad)
{
    private const float OpeningMealMinimumDelay = 40;       // s
    private const float QuickTelevisionSeconds = 3.7f;
    private const float QuickLaptopSeconds = 1.1f;
    private const float PeaceSeconds = 60;
    private const float QuickPeaceSeconds = 30;
    private const float SpotReach = 1;                      // m from his first place to the walking map

    private bool openingMealInitialized;
    private double initialHomeUntil;

    public double careRoutineBegan;

    /// <summary>On Hard he has no time to lose.</summary>
    public bool quickOpening;

    /// <summary>A prank has ended the peace.</summary>
    public bool openingProvoked;

    /// <summary>Where he is when the run begins, until he has come to rest there.</summary>
    public DadActivityStation? initialHomeVisit;

    public bool InInitialPeace => !dad.forceTestActivity && !openingProvoked && Time.Since(careRoutineBegan) < PeaceLasts;

    private float PeaceLasts => !openingMealInitialized ? OpeningMealMinimumDelay : quickOpening ? QuickPeaceSeconds : PeaceSeconds;

    /// <summary>Sandbox and Ghost: nobody is chased, and his day takes the time it takes.</summary>
    public static bool FullRoutineMode => GameRunState.Active is { IsSandboxRun: true } || Difficulty == GameDifficulty.Ghost;

    private static GameDifficulty Difficulty => GameRunState.Active?.Difficulty ?? GameRunContext.PeekDifficulty();

    /// <summary>He is found indoors, before the television or the laptop.</summary>
    public void PrepareInitialHomeVisit()
    {
        if (dad.forceTestActivity || dad.Schedule.requested != null) return;
        openingMealInitialized = true;
        quickOpening = !FullRoutineMode && Difficulty == GameDifficulty.Hard;

        var homes = Array.FindAll(dad.stations, IsHome);
        if (homes.Length == 0) return;
        var home = Dice.Game.Pick(homes);
        var spot = home.approach.IfAlive ?? home.pose.IfAlive;
        if (spot == null || !Walking.Nearest(spot.Position, SpotReach, out var ground)) return;

        dad.Body.agent.Warp(ground);
        dad.Object.Rotation = spot.Rotation;
        dad.Wardrobe.SetOutfit(DadOutfit.House, preservePose: false);
        initialHomeVisit = home;
        initialHomeUntil = careRoutineBegan + SecondsAt(home);
        dad.Schedule.ChooseNext(home.activity);
    }

    private bool IsHome(DadActivityStation station) =>
        station is { Alive: true, activity: DadActivityKind.Television or DadActivityKind.LaptopTanks, CanPlanVisit: true }
        && dad.settings.Get(station.activity) is { enabled: true };

    private float SecondsAt(DadActivityStation home) =>
        !quickOpening ? MathF.Max(OpeningMealMinimumDelay, dad.initialHomeMinimumSeconds)
        : home.activity == DadActivityKind.LaptopTanks ? QuickLaptopSeconds : QuickTelevisionSeconds;

    /// <summary>The first rest of the run ends when the opening does; all others last as they would.</summary>
    public float WithInitialHomeRest(DadActivityStation station, float seconds)
    {
        if (station != initialHomeVisit) return seconds;
        initialHomeVisit = null;
        return MathF.Max(0, (float)(initialHomeUntil - Time.Now));
    }
}
