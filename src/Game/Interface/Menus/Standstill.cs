namespace Zumel.Interface;

/// <summary>Stops time and sound as long as anybody holds it: a pause, an offer, a lost run.</summary>
public static class Standstill
{
    private static readonly List<object> holders = [];
    private static float pace = 1;              // the time scale to go back to

    public static void Hold(object owner)
    {
        if (holders.Count == 0) pace = Time.Scale;
        if (!holders.Contains(owner)) holders.Add(owner);
        Time.Scale = 0;
        Sound.IsPaused = true;
    }

    public static void Release(object owner)
    {
        if (holders.Remove(owner) && holders.Count == 0)
        {
            Time.Scale = pace;
            Sound.IsPaused = false;
        }
    }

    /// <summary>Whatever held the last scene, the next one begins at its usual pace.</summary>
    [AtStart]
    public static void End()
    {
        holders.Clear();
        Time.Scale = 1;
        Sound.IsPaused = false;
    }
}
