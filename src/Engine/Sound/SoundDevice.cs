using static Zumel.Engine.OpenAl;

namespace Zumel.Engine;

/// <summary>
/// The loudspeakers. Without a sound card, and in driven games, the sound is still computed, frame by frame, and can be read.
/// </summary>
internal static unsafe class SoundDevice
{
    public const int Sources = 32;
    private const int Rate = 44100;
    private const float SecondsBetweenLooks = 1;
    private const float FilterReference = 5000;     // Hz: there OpenAL's filter is measured

    private static nint device, context;
    private static uint[] sources = [], filters = [];
    private static readonly Dictionary<SoundClip, uint> buffers = [];
    private static float[] heard = [];
    private static int heardCount;
    private static float restOfFrame, sinceLook;

    private static delegate* unmanaged[Cdecl]<nint, float*, int, void> render;      // null: a real device plays by itself
    private static delegate* unmanaged[Cdecl]<uint, int, float, void> setFilter;

    public static bool IsOpen => context != 0;

    /// <summary>The sound of the last frame, left and right in turn.</summary>
    public static ReadOnlySpan<float> Heard => heard.AsSpan(0, heardCount);

    public static void Open(bool isDriven)
    {
        try
        {
            device = isDriven ? 0 : alcOpenDevice(null);
            if (device == 0) OpenLoopback();
            else
            {
                var attributes = stackalloc[] { Limiter, 1, 0 };
                context = alcCreateContext(device, attributes);
            }
            if (context == 0 || !alcMakeContextCurrent(context)) throw new InvalidOperationException("OpenAL gives no context.");
            alDistanceModel(0);                     // distance is our own matter
            MakeSources();
        }
        catch (Exception e)
        {
            Log.Warn($"There will be no sound: {e.Message}");
            Close();
        }
    }

    private static void OpenLoopback()
    {
        var open = (delegate* unmanaged[Cdecl]<byte*, nint>)alcGetProcAddress(0, "alcLoopbackOpenDeviceSOFT");
        device = open(null);
        render = (delegate* unmanaged[Cdecl]<nint, float*, int, void>)alcGetProcAddress(device, "alcRenderSamplesSOFT");
        var attributes = stackalloc[] { Channels, StereoOutput, SampleType, Floats, Frequency, Rate, Hrtf, 0, Limiter, 1, 0 };
        context = alcCreateContext(device, attributes);
    }

    private static void MakeSources()
    {
        (sources, filters) = (new uint[Sources], new uint[Sources]);
        fixed (uint* first = sources) alGenSources(Sources, first);

        var make = (delegate* unmanaged[Cdecl]<int, uint*, void>)alGetProcAddress("alGenFilters");
        var setKind = (delegate* unmanaged[Cdecl]<uint, int, int, void>)alGetProcAddress("alFilteri");
        setFilter = (delegate* unmanaged[Cdecl]<uint, int, float, void>)alGetProcAddress("alFilterf");
        fixed (uint* first = filters) make(Sources, first);
        foreach (var filter in filters) setKind(filter, FilterType, LowPass);
        foreach (var source in sources) alSourcei(source, Relative, 1);
    }

    public static void Close()
    {
        if (context != 0)
        {
            alcMakeContextCurrent(0);
            alcDestroyContext(context);
        }
        if (device != 0) alcCloseDevice(device);
        (device, context, heardCount) = (0, 0, 0);
        render = null;
        buffers.Clear();
    }

    /// <summary>Headphones were pulled out: the sound goes on elsewhere.</summary>
    private static void Reconnect(float seconds)
    {
        sinceLook += seconds;
        if (sinceLook < SecondsBetweenLooks) return;
        sinceLook = 0;
        alcGetIntegerv(device, Connected, 1, out var isConnected);
        if (isConnected != 0) return;
        var reopen = (delegate* unmanaged[Cdecl]<nint, byte*, int*, byte>)alcGetProcAddress(device, "alcReopenDeviceSOFT");
        if (reopen != null) reopen(device, null, null);
    }

    /// <summary>Computes the sound of a frame, if no card does it.</summary>
    public static void Render(float seconds)
    {
        if (!IsOpen) return;
        if (render == null)
        {
            Reconnect(seconds);
            return;
        }
        restOfFrame += seconds * Rate;
        var count = (int)restOfFrame;
        restOfFrame -= count;
        if (heard.Length < count * 2) heard = new float[count * 2];
        heardCount = count * 2;
        fixed (float* samples = heard) render(device, samples, count);
    }

    public static void Start(int source, SoundClip clip, ReadOnlySpan<short> samples, bool loops, int from)
    {
        if (!buffers.TryGetValue(clip, out var buffer))
        {
            alGenBuffers(1, &buffer);
            fixed (short* first = samples) alBufferData(buffer, clip.Channels == 1 ? Mono : Stereo, first, samples.Length * 2, clip.Rate);
            buffers.Add(clip, buffer);
        }
        alSourcei(sources[source], AttachedBuffer, (int)buffer);
        alSourcei(sources[source], Looping, loops ? 1 : 0);
        alSourcei(sources[source], SampleOffset, from);
        alSourcePlay(sources[source]);
    }

    public static void Forget(SoundClip clip)
    {
        if (buffers.Remove(clip, out var buffer)) alDeleteBuffers(1, &buffer);
    }

    /// <summary>Gives a source the sound that its voice has at the ear now.</summary>
    public static void Shape(int source, Voice voice)
    {
        var (id, lowPass) = (sources[source], voice.Speaker.LowPass);
        alSourcef(id, Gain, voice.Loudness);
        alSourcef(id, Pitch, Math.Max(voice.Pitch, 0.01f));
        alSource3f(id, Position, voice.Side.X, voice.Side.Y, -voice.Side.Z);
        if (lowPass > 0) setFilter(filters[source], LowPassHigh, 1 / MathF.Sqrt(1 + MathF.Pow(FilterReference / lowPass, 4)));
        alSourcei(id, DirectFilter, lowPass > 0 ? (int)filters[source] : 0);
    }

    public static void Hold(int source, bool hold)
    {
        if (hold) alSourcePause(sources[source]);
        else alSourcePlay(sources[source]);
    }

    public static void Stop(int source)
    {
        alSourceStop(sources[source]);
        alSourcei(sources[source], AttachedBuffer, 0);
    }
}
