namespace Zumel.Progression;

/// <summary>What a difficulty changes. A new one is the Normal game.</summary>
public sealed class DifficultyProfile
{
    public bool ignorePlayer;
    public bool preventGateRepair;
    public DifficultyNumber lives = new(3, false);
    public DifficultyNumber initialMood = new(40, true);
    public DifficultyNumber calmSpeed = new(0.62f, false);
    public DifficultyNumber angrySpeed = new(0.96f, false);     // shares of the father's top speed
    public DifficultyNumber chaseDuration = new();
    public DifficultyNumber sightRange = new();
    public DifficultyNumber recognitionDelay = new();
    public DifficultyNumber moodPenalty = new();
    public DifficultyNumber moodReward = new();
    public DifficultyNumber reactionWindow = new();
    public DifficultyNumber activityCooldown = new();       // factor
    public DifficultyNumber gateRepairChance = new(0.75f, false);

    public static DifficultyProfile Recommended(GameDifficulty difficulty) => difficulty switch
    {
        GameDifficulty.Ghost => new() { ignorePlayer = true, preventGateRepair = true },
        GameDifficulty.Easy => new()
        {
            lives = new(4, true),
            calmSpeed = new(0.5f, true),
            angrySpeed = new(0.85f, true),
            chaseDuration = new(0.7f, true),
            sightRange = new(0.8f, true),
            recognitionDelay = new(3, true),
            moodPenalty = new(0.9f, true),
            reactionWindow = new(1.5f, true),
            activityCooldown = new(1.3f, true),
            gateRepairChance = new(0.25f, true),
        },
        GameDifficulty.Hard => new()
        {
            lives = new(2, true),
            calmSpeed = new(0.7f, true),
            angrySpeed = new(0.99f, true),
            chaseDuration = new(1.3f, true),
            sightRange = new(1.15f, true),
            moodPenalty = new(1.3f, true),
            reactionWindow = new(0.8f, true),
            activityCooldown = new(0.85f, true),
            gateRepairChance = new(0.9f, true),
        },
        _ => new(),
    };
}
