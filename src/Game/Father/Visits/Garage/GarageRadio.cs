/*
 * Plays the clips of dad.garageMusicClips in order on one speaker, which is made at the first
 * start, hangs on the car and is reused while StartGarageMusic moves the index on.
 */
namespace Zumel.Leisure;

/// <summary>His own songs, in turn. One that has begun plays to its end, also when he has left.</summary>
internal sealed class GarageRadio(DadLeisureAI dad)
{
    private const float FullRange = 4;                  // m
    private const float Range = 35;                     // m

    private Speaker? garageMusicSource;
    private int lastGarageMusic = -1;

    public SoundClip? Playing => garageMusicSource is { Alive: true, IsPlaying: true } ? garageMusicSource.Clip : null;

    public void StartGarageMusic()
    {
        var songs = dad.garageMusicClips;
        // The check for an empty list also keeps the remainder below from dividing by zero.
        if (Playing != null || dad.RadioSabotagePlaying || songs.Length == 0) return;
        garageMusicSource ??= new SceneObject("Garage car radio", dad.garageCar!.Object) { LocalPosition = Vector3.Up }
            .Add(new Speaker { Near = FullRange, Far = Range });
        // From -1 the first is song 0; three songs run 0, 1, 2, 0.
        lastGarageMusic = (lastGarageMusic + 1) % songs.Length;
        garageMusicSource.Clip = songs[lastGarageMusic];
        garageMusicSource.Volume = dad.garageMusicVolume;
        garageMusicSource.Play();
    }

    public void Stop() => garageMusicSource.IfAlive?.Stop();
}
