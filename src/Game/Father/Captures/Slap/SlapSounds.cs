namespace Zumel.Leisure;

/// <summary>What he has to say before the slap, the smack itself, and the boy coming down.</summary>
internal sealed class SlapSounds(DadLeisureAI dad)
{
    // The smack of a scene that brings none: a thump and some noise, gone in an eighth of a second.
    private const int Rate = 22050;             // samples a second
    private const int Samples = 2756;
    private const int NoiseSeed = 317;
    private const float Attack = 0.0015f;       // seconds
    private const float Decay = 55;             // per second
    private const float ThumpHertz = 115;
    private const float ThumpLevel = 0.35f;
    private const float NoiseLevel = 0.42f;

    private SoundClip? lastSlapPhrase;
    private SoundClip? generatedSlap;
    private Speaker? slapAudio;

    /// <summary>Never the same twice while he knows another. Null when he has nothing to say.</summary>
    public SoundClip? StartSlapPhrase()
    {
        dad.Voice.Stop();
        if (dad.Is(DadBusy.BeltCapture) && dad.Voice.EventLine(dad.eventsVoice.belt)) return dad.Voice.lastSpoken;
        if (dad.Is(DadBusy.ToolPunishment) && dad.Voice.EventLine(dad.eventsVoice.wrongTool)) return dad.Voice.lastSpoken;
        if (dad.slapPhrases.Length == 0) return null;
        var others = Array.FindAll(dad.slapPhrases, phrase => phrase != lastSlapPhrase);
        lastSlapPhrase = Dice.Game.Pick(others.Length > 0 ? others : dad.slapPhrases);
        dad.Voice.Shout(lastSlapPhrase);
        return lastSlapPhrase;
    }

    public void PlaySlapSound() => Play(dad.slapImpactSound ?? (generatedSlap ??= Smack("Dad slap impact")));

    public void PlayLanding() => Play(dad.slapLandingSound);

    private void Play(SoundClip? clip)
    {
        slapAudio ??= dad.Object.Add(new Speaker { Space = 0 });
        if (clip != null) slapAudio.PlayOnce(clip, dad.slapVolume);
    }

    public static SoundClip Smack(string name)
    {
        var samples = new float[Samples];
        var noise = new Dice(NoiseSeed);
        for (var i = 0; i < samples.Length; i++)
        {
            var time = (float)i / Rate;
            var loudness = MathF.Exp(-Decay * time) * MathF.Min(time / Attack, 1);
            samples[i] = loudness * (ThumpLevel * MathF.Sin(MathF.Tau * ThumpHertz * time) + NoiseLevel * noise.Range(-1f, 1f));
        }
        return new(name, samples, Rate);
    }
}
