namespace Zumel.Engine;

/// <summary>
/// One playing of a clip. It keeps its own time, so it ends at the right moment also when it is too faint to be heard
/// or when the game makes no sound at all.
/// </summary>
internal sealed class Voice(Speaker speaker, SoundClip clip, float volume, bool isMain)
{
    private const float AtTheEar = 0.5f;        // metres: nearer than this, a side cannot be told

    public readonly Speaker Speaker = speaker;
    public readonly SoundClip Clip = clip;
    public double At;                           // seconds in the clip
    public bool IsHeld;
    public bool IsOver;

    // As it reaches the ear.
    public float Loudness;
    public float Pitch = 1;
    public Vector3 Side;                        // x right, y up, z forward

    public Source? Source;                      // where it is played, if anywhere

    public bool Loops => isMain && Speaker.Loops;
    public bool IsSilenced => IsHeld || Sound.IsPaused && !Speaker.IgnoresPause;

    public void Listen(float seconds)
    {
        var way = Speaker.Object.Position - (Ear.Place?.Position ?? default);
        var metres = way.Length();
        Loudness = volume * Speaker.VolumeAt(metres) * Sound.Volume;
        Pitch = Speaker.PitchAt(metres, seconds);
        var side = Ear.Place?.DirectionToLocal(way.Normalized) ?? way.Normalized;
        Side = Vector3.Lerp(Vector3.UnitZ, side, Speaker.Space * Math.Min(metres / AtTheEar, 1));
    }

    public void Advance(float seconds)
    {
        if (At == 0 && Source != null && Clip.Length > 0 && Clip.Part(0, 1).IsEmpty) return;    // still being unpacked: nobody misses the beginning
        At += seconds * Pitch;
        if (At < Clip.Length) return;
        if (Loops && Clip.Length > 0) At %= Clip.Length;
        else IsOver = true;
    }
}
