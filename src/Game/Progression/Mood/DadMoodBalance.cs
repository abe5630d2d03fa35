using static Zumel.Progression.MoodEventKind;
using static Zumel.Progression.MoodFamily;

namespace Zumel.Progression;

/// <summary>All numbers of the father's mood.</summary>
public sealed class DadMoodBalance : Asset
{
    private static readonly HashSet<MoodEventKind> pranks = [.. Defaults().Where(rule => rule.isPrank).Select(rule => rule.kind)];

    public float expulsionMoodThreshold = 5;
    public float bestMoodThreshold = 95;
    public bool requireActionSeriesForEndings;
    public int minimumPrankActions = 8;
    public int minimumCareActions = 8;
    public int minimumPrankFamilies = 4;
    public int minimumCareFamilies = 4;
    public float maximumPenaltyPerAction = 12;
    public float maximumRewardPerAction = 8;
    public float careChainWindow = 180;
    public float careChainBonus = 3;
    public float maximumChainBonus = 6;     // mood
    public float irritationRecoveryPerSecond = 3;
    public float careRewardRecoverySeconds = 90;
    public int peacefulPathBlocksPerReward = 8;
    public float prankAngerBoundary = 40;
    public float contentSnowballPenalty = 10;
    public float contentPrankPenalty = 25;
    public float angrySnowballPenalty = 4;
    public float angryPrankPenalty = 10;
    public float angryRepeatFloor = 0.6f;
    public MoodRule[] rules = Defaults();

    public MoodRule? Find(MoodEventKind kind) =>
        Array.Find(rules, rule => rule?.kind == kind) ?? (kind == CarMusicReplaced ? new(kind, CarMusicPrank, -10, 20, 55) : null);

    /// <summary>Whether the boy did it on purpose.</summary>
    public static bool IsPrank(MoodEventKind kind) => pranks.Contains(kind);

    public static MoodRule[] Defaults()
    {
        return
        [
            Prank(CarMusicReplaced, CarMusicPrank, -10, 20, 55),
            Prank(MoodEventKind.FireworkRide, FireworkPrank, -10, 25, 70, repeats: [1, 0]),
            Care(ToiletPaperDelivered, ToiletCare, 8, 18, 8),
            Care(RemoteDelivered, TelevisionCare, 8, 18, 8),
            Care(ComputerRepaired, ComputerCare, 10, 20, 10),
            Care(TowelDelivered, BathErrandCare, 8, 18, 8),
            new(ShashlikBurnt, CookingNeglect, -6, 12, 35),
            new(TelevisionObstructed, TelevisionPrank, -3, 12, 25),
            Prank(MoodEventKind.WhoopeeCushion, TelevisionPrank, -7, 12, 45),
            Prank(GateEscapeAttempt, GateEscape, -8, 16, 40),
            Prank(ProjectileHit, Projectiles, -4, 8, 25),
            Prank(WaterSplash, Projectiles, -4, 8, 30),
            Prank(IceSlip, Ice, -6, 10, 30),
            new(BathOverheated, BathPrank, -12, 14, 70),
            new(BathCold, MissedCare, 0, 8, 0),
            new(TaskMissed, MissedCare, 0, 8, 0),
            new(BorschtNotReady, MissedCare, 0, 8, 0),
            new(ShashlikNotReady, MissedCare, 0, 8, 0),
            new(UnclearedSnowWalk, SnowNeglect, -2, 6, 8),
            Prank(DogAttack, Dog, -10, 12, 60),
            Prank(MoodEventKind.FrozenToiletSeat, ToiletPrank, -10, 12, 60),
            Prank(PoopHit, PoopPrank, -5, 5, 80, repeats: [1, 0, 0, 0, 0]),
            Prank(SpoiledBorscht, FoodPrank, -9, 12, 70),
            Prank(RottenPickleBorscht, FoodPrank, -6, 12, 35),
            Prank(ComputerTanksDeleted, MoodFamily.ComputerPrank, -10, 20, 50, repeats: [1, 0]),
            Prank(ComputerPeldugaInstalled, MoodFamily.ComputerPrank, -20, 20, 85, repeats: [1, 0]),
            Care(BathEnjoyed, BathCare, 6, 14),
            Care(BorschtEaten, BorschtCare, 12, 24, 12),
            Care(ShashlikEaten, ShashlikCare, 6, 14),
            new(PathsCleared, PathCare, 6, 10, 0),
            Care(GarageToolHelp, GarageCare, 10, 20, 10),
            new(GarageToolMissed, MissedCare, -4, 8, 12),
        ];

        // What the boy does on purpose. Only the sign and the anger count: how far his mood falls is in DadMoodDirector.PrankPenalty.
        static MoodRule Prank(MoodEventKind kind, MoodFamily family, float change, float budget, float anger, float[]? repeats = null)
        {
            var rule = new MoodRule(kind, family, change, budget, anger) { isPrank = true };
            if (repeats != null) rule.repeatWeights = repeats;
            return rule;
        }

        static MoodRule Care(MoodEventKind kind, MoodFamily family, float change, float budget, float cap = 0) =>
            new(kind, family, change, budget, 0) { maximumPerAction = cap, repeatWeights = [1, 0.65f, 0.4f, 0.25f, 0.1f] };
    }
}
