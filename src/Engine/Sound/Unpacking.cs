using NVorbis;

namespace Zumel.Engine;

/// <summary>The samples of a file, as another thread unpacks them from first to last: a song begins long before its end is there.</summary>
internal sealed class Unpacking
{
    private const int Batch = 8192;             // samples at a time

    private readonly short[] samples;           // the channels in turn
    private readonly object progress = new();
    private volatile int ready;

    /// <summary>Of samples that are there already.</summary>
    public Unpacking(float[] made) => (samples, ready) = (Array.ConvertAll(made, Pack), made.Length);

    public Unpacking(string file, int count)
    {
        samples = new short[count];
        Task.Run(() => Unpack(file));
    }

    public bool IsDone => ready == samples.Length;

    /// <summary>As much of this part as is there. A driven game waits for all of it, or it would not be the same each time.</summary>
    public ReadOnlySpan<short> Part(int from, int count)
    {
        var end = Math.Min(from + count, samples.Length);
        if (GameLoop.IsDriven && ready < end)
            lock (progress)
                while (ready < end) Monitor.Wait(progress);
        end = Math.Min(end, ready);
        return from < end ? samples.AsSpan(from..end) : default;
    }

    private void Unpack(string file)
    {
        try
        {
            using var reader = new VorbisReader(file);
            var batch = new float[Batch * reader.Channels];
            while (!IsDone && reader.ReadSamples(batch, 0, Math.Min(batch.Length, samples.Length - ready)) is > 0 and var count)
            {
                var into = samples.AsSpan(ready, count);
                for (var i = 0; i < count; i++) into[i] = Pack(batch[i]);
                Reach(ready + count);
            }
        }
        catch (Exception e) { App.Post(() => Log.Error($"The sound \"{file}\" is damaged: {e.Message}")); }
        Reach(samples.Length);                  // what is missing stays silent
    }

    private void Reach(int count)
    {
        lock (progress)
        {
            ready = count;
            Monitor.PulseAll(progress);
        }
    }

    private static short Pack(float sample) => (short)(Math.Clamp(sample, -1, 1) * short.MaxValue);
}
