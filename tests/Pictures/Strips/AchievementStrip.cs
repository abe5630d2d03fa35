namespace Zumel.Tests.Pictures;

/// <summary>Two cards, one after the other, beside the HUD.</summary>
internal sealed class AchievementStrip : Strip
{
    protected override void Play()
    {
        Begin();
        RunTimerPreference.SetVisible(true);
        AchievementProgressManager.RecordFlag("snow_hit");
        AchievementProgressManager.RecordFlag("dog_attack");
        Game.Seconds(0.1f);
        Shoot(4, apart: 1.2f);
    }
}
