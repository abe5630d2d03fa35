namespace Zumel.Interface;

/// <summary>Whether the player wants to see how long his run takes.</summary>
public static class RunTimerPreference
{
    public const string Key = "zumel.run.showTimer.v1";

    public static Signal Changed { get; } = new();
    public static bool Visible => Prefs.Get(Key, 0) == 1;

    public static void SetVisible(bool visible)
    {
        if (visible == Visible) return;
        Prefs.Set(Key, visible ? 1 : 0);
        Prefs.Save();
        Changed.Call();
    }
}
