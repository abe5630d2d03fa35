namespace Zumel.Leisure;

/// <summary>The first minute of a run: he is at home, busy with himself, and means the boy no harm unless provoked.</summary>
internal sealed class DadOpening(DadLeisureAI dad)
{
    private const float PeaceSeconds = 60, QuickPeaceSeconds = 30;
    private const float HomeSeconds = 40, QuickHomeSeconds = 3.7f;
    private const float SpotReach = 1;

    private DadActivityStation? home;               // where he is when the run begins
    private double homeUntil;
    private bool isProvoked;

    public double Began { get; private set; }

    /// <summary>On Hard he has no time to lose.</summary>
    public bool IsQuick { get; private set; }

    public bool IsPeaceful => !dad.forceTestActivity && !isProvoked && Time.Since(Began) < (IsQuick ? QuickPeaceSeconds : PeaceSeconds);

    /// <summary>Sandbox and Ghost: nobody is chased, and his day takes the time it takes.</summary>
    public static bool IsFullRoutine => GameRunState.Active is { } run
        ? run.IsSandboxRun || run.Difficulty == GameDifficulty.Ghost
        : GameRunContext.PeekDifficulty() == GameDifficulty.Ghost;

    public void Begin()
    {
        Began = Time.Now;
        if (dad.forceTestActivity || dad.Schedule.Requested != null) return;
        IsQuick = !IsFullRoutine && (GameRunState.Active?.Difficulty ?? GameRunContext.PeekDifficulty()) == GameDifficulty.Hard;

        var homes = dad.stations.Where(s => s.activity is DadActivityKind.Television or DadActivityKind.LaptopTanks && dad.Schedule.IsOffered(s)).ToList();
        if (homes.Count == 0) return;
        home = Dice.Game.Pick(homes);
        homeUntil = Began + (IsQuick ? QuickHomeSeconds : HomeSeconds);
        if ((home.approach ?? home.pose) is not { } spot || !Walking.Nearest(spot.Position, SpotReach, out var ground)) return;
        dad.Body.Walker.Warp(ground);
        dad.Object.Rotation = spot.Rotation;
        dad.Wardrobe.Wear(DadOutfit.House, keepsPose: false);
        dad.Schedule.Request(home.activity);
    }

    public bool IsHome(DadActivityStation station) => station == home;

    /// <summary>The first rest of the run ends when the opening does; all others last as they would.</summary>
    public float RestSeconds(DadActivityStation station, float seconds)
    {
        if (station != home) return seconds;
        home = null;
        return MathF.Max(0, (float)(homeUntil - Time.Now));
    }

    public void Provoke() => isProvoked = true;
}
