using NVorbis;

namespace Zumel.Engine;

/// <summary>The samples of a file, as another thread unpacks them from first to last: a song begins long before its end is there.</summary>
internal sealed class Unpacking
{
    private const int Batch = 8192;             // samples at a time

    private readonly object progress = new();
    private readonly int length;
    private short[] samples = [];               // the channels in turn; there as soon as any are ready
    private volatile int ready;

    /// <summary>Of samples that are there already.</summary>
    public Unpacking(float[] made)
    {
        samples = Array.ConvertAll(made, Pack);
        length = made.Length;
        ready = made.Length;
    }

    public Unpacking(string file, int count)
    {
        length = count;
        Task.Run(() => Unpack(file));
    }

    public bool IsDone => ready == length;

    /// <summary>As much of this part as is there. A driven game waits for all of it, or it would not be the same each time.</summary>
    public ReadOnlySpan<short> Part(int from, int count)
    {
        var end = Math.Min(from + count, length);
        if (GameLoop.IsDriven && ready < end)
            lock (progress)
                while (ready < end) Monitor.Wait(progress);
        end = Math.Min(end, ready);
        return from < end ? samples.AsSpan(from..end) : default;
    }

    private void Unpack(string file)
    {
        samples = new short[length];            // here, for a song's would take a good part of a frame
        try
        {
            using var reader = new VorbisReader(file);
            var batch = new float[Batch * reader.Channels];
            while (!IsDone && reader.ReadSamples(batch, 0, Math.Min(batch.Length, length - ready)) is > 0 and var count)
            {
                var into = samples.AsSpan(ready, count);
                for (var i = 0; i < count; i++) into[i] = Pack(batch[i]);
                Reach(ready + count);
            }
        }
        catch (Exception e) { App.Post(() => Log.Error($"The sound \"{file}\" is damaged: {e.Message}")); }
        Reach(length);                  // what is missing stays silent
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
