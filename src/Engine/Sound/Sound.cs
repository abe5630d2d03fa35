namespace Zumel.Engine;

/// <summary>All sound together.</summary>
public static class Sound
{
    public static bool IsPaused { get; set; }
    public static float Volume { get; set; } = 1;

    /// <summary>Plays a sound that nobody needs to look after.</summary>
    public static void PlayAt(SoundClip? clip, Vector3 place, float volume = 1)
    {
        if (clip == null) return;
        var made = Scenes.Active.Create(clip.Name);
        made.Position = place;
        made.Add(new Speaker { Clip = clip, Volume = volume }).Play();
        made.Destroy(clip.Length);
    }
}
