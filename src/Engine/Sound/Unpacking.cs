using NVorbis;

namespace Zumel.Engine;

/// <summary>A stretch of a file's samples, as another thread unpacks them from first to last: it can be played long before its end is there.</summary>
internal sealed class Unpacking
{
    private const int Batch = 8192;             // samples at a time
    private const int Long = 1 << 18;           // samples

    private static short[]? spare;              // of a long one that has gone: else a song would make the collector run again and again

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

    /// <summary>Of a file, from this one of each channel on.</summary>
    public Unpacking(string file, int first, int count)
    {
        length = count;
        Task.Run(() => Unpack(file, first));
    }

    public bool IsDone => ready == length;
    public bool IsGone { get; private set; }
    public long Bytes => (long)length * sizeof(short);

    public void LetGo()
    {
        IsGone = true;
        if (length >= Long) spare = samples;
        samples = [];
    }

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

    private void Unpack(string file, int first)
    {
        var used = length >= Long ? Interlocked.Exchange(ref spare, null) : null;
        samples = used?.Length >= length ? used : new short[length];        // here, for it would take a good part of a frame
        try
        {
            using var reader = new VorbisReader(file);
            var batch = new float[Batch * reader.Channels];
            if (first > 0) Find(first, reader, batch);
            while (!IsDone && reader.ReadSamples(batch, 0, Math.Min(batch.Length, length - ready)) is > 0 and var count)
            {
                var into = samples.AsSpan(ready, count);
                for (var i = 0; i < count; i++) into[i] = Pack(batch[i]);
                Reach(ready + count);
            }
        }
        catch (Exception e) { App.Post(() => Log.Error($"The sound \"{file}\" is damaged: {e.Message}")); }
        if (IsDone) return;
        samples.AsSpan(ready..length).Clear();  // what is missing stays silent
        Reach(length);
    }

    /// <summary>The reader finds no way into the last page of some files. Then it has to go through all that lies before.</summary>
    private static void Find(int first, VorbisReader reader, float[] batch)
    {
        try
        {
            reader.SeekTo(first);
        }
        catch (InvalidDataException)
        {
            reader.SeekTo(0);
            for (var left = first * reader.Channels; left > 0;)
            {
                var count = reader.ReadSamples(batch, 0, Math.Min(batch.Length, left));
                if (count == 0) throw;
                left -= count;
            }
        }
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
