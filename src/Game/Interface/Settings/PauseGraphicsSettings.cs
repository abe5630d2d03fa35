namespace Zumel.Interface;

/// <summary>Keeps the picture at the chosen quality, and in the end puts back what it found. The menu hands it on to the pause.</summary>
public sealed class PauseGraphicsSettings(PauseMenuProfiles configuration) : IDisposable
{
    private static PauseGraphicsSettings? transfer;

    private readonly PauseMenuProfiles configuration = configuration;
    private readonly QualitySettings previousPipeline = Quality.Current;
    private readonly bool previousLowGeometry = FarViewQuality.IsLow;

    public int SelectedIndex { get; private set; }
    public QualitySettings? ActivePipeline => configuration.profiles[SelectedIndex].pipeline;

    /// <summary>The one that was handed on, or else a new one.</summary>
    public static PauseGraphicsSettings ForGame(PauseMenuProfiles profiles)
    {
        var handed = transfer;
        transfer = null;
        if (handed?.configuration == profiles) return handed;
        handed?.Dispose();
        return new(profiles);
    }

    public void TransferToGame() => transfer = this;

    public void ApplySaved() => Apply(Prefs.Get(PauseMenu.QualityPreference, configuration.defaultProfile), save: false);

    public void Apply(int index, bool save)
    {
        SelectedIndex = Math.Clamp(index, 0, configuration.profiles.Length - 1);
        var profile = configuration.profiles[SelectedIndex];
        FarViewQuality.SetLow(SelectedIndex == 0);
        Quality.Current = (ActivePipeline ?? Quality.Current) with
        {
            DetailBias = profile.lodBias,
            TextureLimit = profile.textureMipmapLimit,
            SharpTextures = profile.anisotropicFiltering,
            Effects = profile.postProcessing,
        };
        FrameRateSettings.ApplySaved();
        if (!save) return;
        Prefs.Set(PauseMenu.QualityPreference, SelectedIndex);
        Prefs.Save();
    }

    /// <summary>Marks the chosen one on a settings page, and says what it is good for.</summary>
    public void Show(Label[] choices, Label description)
    {
        for (var i = 0; i < choices.Length; i++) WinterMenuLayout.SelectChoice(choices[i].Above<Button>(), choices[i], i == SelectedIndex);
        description.Text = configuration.profiles[SelectedIndex].description;
    }

    public void Dispose()
    {
        FarViewQuality.SetLow(previousLowGeometry);
        Quality.Current = previousPipeline;
        FrameRateSettings.ApplySaved();
    }
}
