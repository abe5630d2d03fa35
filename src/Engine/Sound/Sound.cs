namespace Zumel.Engine;

public static class Sound
{
    public static bool IsPaused { get; set; }
    public static float Volume { get; set; } = 1;
    public static void PlayAt(SoundClip? clip, Vector3 place, float volume = 1) { }
}
