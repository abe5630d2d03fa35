using System.Buffers;
using System.Buffers.Binary;

namespace Zumel.Engine;

/// <summary>
/// A recorded sound. A file is unpacked on a thread of its own when it is first needed, so that no frame waits for it: a long one
/// stretch by stretch, as it is played.
/// </summary>
public class SoundClip : Asset
{
    private const int MostSamples = 40_000_000;         // a longer file is damage
    internal const int Stretch = 1 << 19;               // samples of each channel: 12 seconds, more than a spoken line takes
    private const long MostUnpacked = 12_000_000;       // bytes; a spoken line takes 200 000, a stretch of a song 2 million

    private static readonly List<Unpacking> unpacked = [];      // from files; the one used last stands last

    private readonly string? file;
    private int rate;
    private int channels;
    private int count;
    private Unpacking?[] stretches = [];

    /// <summary>One channel, -1 to 1.</summary>
    public SoundClip(string name, float[] samples, int rate)
    {
        Name = name;
        this.rate = rate;
        channels = 1;
        count = samples.Length;
        stretches = [new(samples)];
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

    /// <summary>So many samples of each channel, the channels in turn; fewer where a stretch ends, and while it is being unpacked.</summary>
    internal ReadOnlySpan<short> Part(int from, int length)
    {
        ReadHead();
        if (from >= count) return default;
        var place = file == null ? 0 : from / Stretch;
        var first = place * Stretch;
        return StretchAt(place, first).Part((from - first) * channels, length * channels);
    }

    /// <summary>It will be heard at once: another core may begin before the first frame asks.</summary>
    internal void UnpackAhead()
    {
        ReadHead();
        if (count > 0) StretchAt(0, 0);
    }

    private Unpacking StretchAt(int place, int first)
    {
        if (stretches[place] is { IsGone: false } known)
        {
            if (unpacked.Remove(known)) unpacked.Add(known);
            return known;
        }
        var stretch = stretches[place] = new(file!, first, Math.Min(Stretch, count - first) * channels);
        unpacked.Add(stretch);
        MakeRoom();
        return stretch;
    }

    /// <summary>Lets go of what was not played for longest. It will be unpacked again when it is needed.</summary>
    private static void MakeRoom()
    {
        var bytes = 0L;
        foreach (var stretch in unpacked) bytes += stretch.Bytes;
        for (var i = 0; i < unpacked.Count - 1 && bytes > MostUnpacked; i++)
        {
            var stretch = unpacked[i];
            if (!stretch.IsDone) continue;
            bytes -= stretch.Bytes;
            stretch.LetGo();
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
            stretches = new Unpacking?[(count - 1) / Stretch + 1];
        }
        catch (Exception e)
        {
            rate = 44100;
            channels = 1;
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
            return rate > 0 && channels is 1 or 2 && count is > 0 and < MostSamples
                ? (rate, channels, (int)count) : throw new InvalidDataException($"It claims {count} samples in {channels} channels at {rate} Hz.");
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(buffer);
        }
    }
}
