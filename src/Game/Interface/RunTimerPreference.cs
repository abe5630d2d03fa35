namespace Zumel;

/// <summary>Whether the clock of the run is shown.</summary>
public static class RunTimerPreference
{
    private const string Key = "zumel.run.showTimer.v1";
    public static bool Visible => Prefs.Get(Key, 0) == 1;
}
