namespace Zumel.Progression;

/// <summary>Gives an achievement to the boy who walks into its volume.</summary>
public class trigAchiv : Component
{
    public int id;
    public string tag1 = "Player";

    protected override void TriggerEntered(Shape other)
    {
        if (!other.Object.HasTag(tag1)) return;
        AchievementProgressManager.RecordAchievement(id);
        AchievementSystem.Instance?.Unlock(id);
    }
}
