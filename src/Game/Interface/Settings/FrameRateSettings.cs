namespace Zumel.Interface;

/// <summary>How many pictures a second the player wants at most.</summary>
public static class FrameRateSettings
{
    public const string Preference = "zumel.graphics.fps.v1";
    public const int Default = 60;

    public static Signal Changed { get; } = new();
    public static int Selected => Validate(Prefs.Get(Preference, Default));
    public static int Validate(int fps) => fps is 30 or 60 or 120 ? fps : Default;

    public static void Select(int fps)
    {
        Prefs.Set(Preference, Validate(fps));
        Prefs.Save();
        ApplySaved();
        Changed.Call();
    }

    public static void ApplySaved() => Quality.Current = Quality.Current with { FrameRate = Selected, VSync = false };
}
