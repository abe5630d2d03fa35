using static Zumel.Engine.OpenAl;

namespace Zumel.Engine;

/// <summary>One of the device's players. It is handed its clip in pieces, about a second ahead of what is heard.</summary>
internal sealed unsafe class Source
{
    private const int Pieces = 6;               // in the ring
    private const int PieceLength = 8192;       // samples of each channel
    private const float FilterReference = 5000;             // Hz: there OpenAL's filter is measured

    private readonly uint id;
    private readonly uint filter;
    private readonly uint[] buffers = new uint[Pieces];     // used in a ring
    private int nextBuffer;
    private int waiting;                        // how many the device has not given back
    private int nextSample;
    private bool hasWrapped;

    public Source()
    {
        fixed (uint* source = &id) alGenSources(1, source);
        fixed (uint* first = buffers) alGenBuffers(Pieces, first);
        fixed (uint* made = &filter) alGenFilters(1, made);
        alFilteri(filter, FilterType, LowPass);
        alSourcei(id, Relative, 1);
    }

    public void Begin(Voice voice)
    {
        Stop();
        nextSample = (int)(voice.At * voice.Clip.Rate);
        hasWrapped = false;
    }

    /// <summary>Every frame.</summary>
    public void Play(Voice voice)
    {
        Shape(voice);
        if (voice.IsSilenced)
        {
            alSourcePause(id);
            return;
        }
        // Asked before it is fed: one that runs dry in between would play its old pieces again.
        alGetSourcei(id, SourceState, out var state);
        Feed(voice);
        if (state != Playing && waiting > 0) alSourcePlay(id);
    }

    /// <summary>The voice has reached its end. A sound card is a moment behind, and plays what is left.</summary>
    public void RingOut()
    {
        if (hasWrapped) Stop();
    }

    public void Stop()
    {
        alSourceRewind(id);
        alSourcei(id, AttachedBuffer, 0);
        waiting = 0;
    }

    /// <summary>The sound that the voice has at the ear now.</summary>
    private void Shape(Voice voice)
    {
        var lowPass = voice.Speaker.LowPass;
        alSourcef(id, Gain, voice.Loudness);
        alSourcef(id, Pitch, Math.Max(voice.Pitch, 0.01f));
        alSource3f(id, Position, voice.Side.X, voice.Side.Y, -voice.Side.Z);
        if (lowPass > 0) alFilterf(filter, LowPassHigh, 1 / MathF.Sqrt(1 + MathF.Pow(FilterReference / lowPass, 4)));
        alSourcei(id, DirectFilter, lowPass > 0 ? (int)filter : 0);
    }

    private void Feed(Voice voice)
    {
        var clip = voice.Clip;
        var done = 0;
        if (waiting > 0) alGetSourcei(id, BuffersProcessed, out done);
        var returned = stackalloc uint[Pieces];
        if (done > 0) alSourceUnqueueBuffers(id, done, returned);

        for (waiting -= done; waiting < Pieces; waiting++)
        {
            if (nextSample >= clip.SampleCount && voice.Loops)
            {
                nextSample = 0;
                hasWrapped = true;
            }
            var piece = clip.Part(nextSample, PieceLength);
            if (piece.IsEmpty) return;
            nextSample += piece.Length / clip.Channels;

            var buffer = buffers[nextBuffer];
            nextBuffer = (nextBuffer + 1) % Pieces;
            fixed (short* first = piece) alBufferData(buffer, clip.Channels == 1 ? Mono : Stereo, first, piece.Length * sizeof(short), clip.Rate);
            alSourceQueueBuffers(id, 1, &buffer);
        }
    }
}
