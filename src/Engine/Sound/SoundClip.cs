using System.Buffers;
using System.Buffers.Binary;

namespace Zumel.Engine;

/// <summary>A recorded sound. A file is unpacked on a thread of its own when it is first needed, so that no frame waits for it.</summary>
public class SoundClip : Asset
{
    private const long MostUnpacked = 40_000_000;       // bytes; a spoken line takes 200 000, a song 10 million

    private static readonly List<SoundClip> unpacked = [];      // the one used last stands last

    private readonly string? file;
    private int rate;
    private int channels;
    private int count;
    private Unpacking? samples;

    /// <summary>One channel, -1 to 1.</summary>
    public SoundClip(string name, float[] samples, int rate)
    {
        Name = name;
        this.rate = rate;
        channels = 1;
        count = samples.Length;
        this.samples = new(samples);
    }

    private SoundClip(string file)
    {
        Name = Path.GetFileNameWithoutExtension(file);
        this.file = file;
    }

    internal static SoundClip Open(string file) => new(file);

    public float Length => (float)SampleCount / Math.Max(Rate, 1);
    public int Rate { get { ReadHead(); return rate; } }
    public int Channels { get { ReadHead(); return channels; } }

    /// <summary>Of one channel.</summary>
    public int SampleCount { get { ReadHead(); return count; } }

    /// <summary>Fills in samples of the first channel and tells how many there were; none that are still being unpacked.</summary>
    public int Read(int from, Span<float> into)
    {
        if (from < 0) return 0;
        var part = Part(from, into.Length);
        var found = part.Length / channels;
        for (var i = 0; i < found; i++) into[i] = part[i * channels] / 32768f;
        return found;
    }

    /// <summary>So many samples of each channel, the channels in turn; fewer at its end, and while it is being unpacked.</summary>
    internal ReadOnlySpan<short> Part(int from, int length)
    {
        ReadHead();
        if (samples == null)
        {
            samples = new(file!, count * channels);
            unpacked.Add(this);
            MakeRoom();
        }
        return samples.Part(from * channels, length * channels);
    }

    private long Bytes => (long)count * channels * sizeof(short);

    /// <summary>It was started: it stays longer than others.</summary>
    internal void Touch()
    {
        if (unpacked.Remove(this)) unpacked.Add(this);
    }

    /// <summary>Lets go of what was not played for longest. It will be unpacked again when it is needed.</summary>
    private static void MakeRoom()
    {
        var bytes = 0L;
        foreach (var clip in unpacked) bytes += clip.Bytes;
        for (var i = 0; i < unpacked.Count - 1 && bytes > MostUnpacked; i++)
        {
            var clip = unpacked[i];
            if (!clip.samples!.IsDone || SoundService.IsPlaying(clip)) continue;
            bytes -= clip.Bytes;
            clip.samples = null;
            unpacked.RemoveAt(i--);
        }
    }

    private void ReadHead()
    {
        if (rate != 0 || file == null) return;
        try
        {
            using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read, bufferSize: 0);
            (rate, channels, count) = HeadOf(stream);
        }
        catch (Exception e)
        {
            rate = 44100;
            channels = 1;
            samples = new([]);
            Log.Error($"The sound \"{file}\" cannot be read: {e.Message}");
        }
    }

    /// <summary>What the first and the last page of the file tell: a reader for the whole would cost half a frame.</summary>
    private static (int Rate, int Channels, int Count) HeadOf(Stream stream)
    {
        const int longestPage = 65_307, channelsAt = 39, rateAt = 40, positionAt = 6;
        var buffer = ArrayPool<byte>.Shared.Rent(longestPage);
        try
        {
            var first = buffer.AsSpan(0, 58);
            stream.ReadExactly(first);
            if (!first[29..35].SequenceEqual("vorbis"u8)) throw new InvalidDataException("It is no Ogg Vorbis file.");
            var rate = BinaryPrimitives.ReadInt32LittleEndian(first[rateAt..]);
            var channels = (int)first[channelsAt];

            stream.Position = Math.Max(0, stream.Length - longestPage);
            var end = buffer.AsSpan(0, stream.ReadAtLeast(buffer.AsSpan(0, longestPage), longestPage, throwOnEndOfStream: false));
            var count = BinaryPrimitives.ReadInt64LittleEndian(end[(end.LastIndexOf("OggS"u8) + positionAt)..]);
            return rate > 0 && channels is 1 or 2 && count is > 0 and < MostUnpacked
                ? (rate, channels, (int)count) : throw new InvalidDataException($"It claims {count} samples in {channels} channels at {rate} Hz.");
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(buffer);
        }
    }
}
