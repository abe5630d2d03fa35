using Zumel.Rendering;

namespace Zumel.Interface;

/// <summary>Which of the four qualities the game is drawn in; chosen in the menu and in the pause.</summary>
public static class PauseGraphicsSettings
{
    private const string QualityPreference = "zumel.graphics.profile.v1";

    public static int SelectedIndex { get; private set; } = PauseMenuProfiles.defaultProfile;

    public static void ApplySaved() => Apply(Prefs.Get(QualityPreference, PauseMenuProfiles.defaultProfile), save: false);

    public static void Apply(int index, bool save)
    {
        SelectedIndex = Math.Clamp(index, 0, PauseMenuProfiles.profiles.Length - 1);
        FarViewQuality.SetLow(SelectedIndex == 0);
        Quality.Current = PauseMenuProfiles.profiles[SelectedIndex].settings;
        FrameRateSettings.ApplySaved();
        if (!save) return;
        Prefs.Set(QualityPreference, SelectedIndex);
        Prefs.Save();
    }
}
