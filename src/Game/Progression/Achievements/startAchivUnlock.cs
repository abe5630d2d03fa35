namespace Zumel.Progression;

/// <summary>Gives an achievement as soon as its object is switched on.</summary>
public class startAchivUnlock : Component
{
    public int id;

    protected override void FirstFrame()
    {
        AchievementProgressManager.RecordAchievement(id);
        AchievementSystem.Instance?.Unlock(id);
    }
}
