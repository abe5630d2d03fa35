namespace Zumel.Leisure;

/// <summary>His voice: one line at a time, louder or softer by what he says and by the wall between him and the boy.</summary>
internal sealed class DadVoice(DadLeisureAI dad)
{
    private const float MouthHeight = 2.6f;         // metres
    private const float FullRange = 5;              // metres
    private const float LongestRange = 66.5f;       // metres
    private const float TalkGain = 0.95f;
    private const float MutterGain = 0.8f;
    private const float AtScreenGain = 0.065f;              // through the wall, while a screen holds him
    private const float GainSpeed = 5;                      // per second
    private const float AngryPause = 3;     // seconds
    private const float ShoutPause = 2;     // seconds
    private const float HelpPause = 4;      // seconds
    private const float EmptyPause = 1;     // seconds
    private const int ShoutPriority = 32;
    private const int TalkPriority = 80;

    public Speaker speechSource = null!;
    public SoundClip? lastSpoken;
    public double nextSpeech;                               // no chatter before

    private Speaker helpCall = null!;                       // what he calls across the yard when he needs the boy
    private Speaker? fireworkVoice;                         // rides on the rocket, and goes with it
    private VoiceStyle playingStyle;
    private float sandboxPitch = 1;

    /// <summary>An ending has silenced him for the rest of the scene.</summary>
    public bool endingSpeechStopped { get; private set; }

    public bool IsSpeaking => speechSource.IsPlaying;
    public bool CallingForHelp => helpCall.IsPlaying;

    /// <summary>The voice that moves his lips.</summary>
    public Speaker Heard => fireworkVoice is { Alive: true, IsPlaying: true } ? fireworkVoice : CallingForHelp ? helpCall : speechSource;

    public bool Says(SoundClip? clip) => IsSpeaking && speechSource.Clip == clip;
    public bool SaysOneOf(DadPhraseBank bank) => IsSpeaking && Array.IndexOf(bank.clips, speechSource.Clip) >= 0;

    /// <summary>How long he takes for this line.</summary>
    public float SecondsFor(SoundClip clip) => clip.Length / MathF.Max(0.1f, MathF.Abs(sandboxPitch));

    /// <summary>Before <see cref="SetUp"/>: he speaks through this one.</summary>
    public void Adopt(Speaker voice)
    {
        voice.Stop();
        voice.PlaysAtStart = false;
        voice.Loops = false;
        voice.Space = 1;
        speechSource = voice;
    }

    public void SetUp()
    {
        speechSource ??= NewSpeaker("Голос Вуни");
        helpCall = NewSpeaker("Просьба вуни (2D)");
    }

    private Speaker NewSpeaker(string name)
    {
        var mouth = new SceneObject(name, dad.Object) { LocalPosition = Vector3.Up * MouthHeight };
        return mouth.Add(new Speaker { Near = dad.shoutFullRange, Far = LongestRange, Priority = ShoutPriority });
    }

    /// <summary>Says a line of this bank; false when none began. Without <paramref name="interrupt"/> only in a quiet moment.</summary>
    public bool Speak(DadPhraseBank? bank, bool interrupt = false, bool impact = false)
    {
        if (!interrupt && (IsSpeaking || CallingForHelp || dad.Son.IsSpeaking)) return false;
        if (PickPhrase(bank, impact) is not { } clip)
        {
            nextSpeech = Time.Now + EmptyPause;
            return false;
        }
        Say(clip, StyleFor(bank!, clip), dad.IsAggressive ? AngryPause : bank!.Pause());
        dad.Son.SonHeard(bank!, clip);
        return true;
    }

    /// <summary>Something happened: he says so at once. False when he has no words for it.</summary>
    public bool EventLine(DadPhraseBank? bank) => bank is { clips.Length: > 0 } && Speak(bank, interrupt: true);

    /// <summary>The line for this event, or else he grumbles in general.</summary>
    public bool React(DadPhraseBank? bank) => EventLine(bank) || Speak(dad.criticalReactions, interrupt: true);

    public void Shout(SoundClip? clip)
    {
        if (clip == null) Speak(dad.criticalReactions, interrupt: true);
        else Say(clip, VoiceStyle.Shout, ShoutPause);
    }

    /// <summary>Over and over, until he says something else or is stopped.</summary>
    public void Scream(SoundClip? clip)
    {
        if (clip != null) Say(clip, VoiceStyle.Shout, ShoutPause, loops: true);
    }

    /// <summary>Any line but the last one, if there is another.</summary>
    public SoundClip? PickPhrase(DadPhraseBank? bank, bool impact = false)
    {
        SoundClip? picked = null;
        SoundClip? repeated = null;
        var count = 0;
        foreach (var clip in bank?.clips ?? [])
        {
            if (clip == dad.impactOnlyLine && !impact) continue;
            if (clip == lastSpoken) repeated = clip;
            else if (Dice.Game.Range(0, ++count) == 0) picked = clip;
        }
        return picked ?? repeated;
    }

    public VoiceStyle StyleFor(DadPhraseBank bank, SoundClip clip) =>
        Array.IndexOf(dad.extraShouts, clip) >= 0 || Array.IndexOf(dad.televisionWarnings.clips, clip) >= 0 ? VoiceStyle.Shout : bank.style;

    private void Say(SoundClip clip, VoiceStyle style, float pause, bool loops = false)
    {
        Stop();
        speechSource.Loops = loops;
        lastSpoken = clip;
        speechSource.Clip = clip;
        PlayVoice(style);
        nextSpeech = Time.Now + SecondsFor(clip) + pause;
    }

    /// <summary>Plays the clip that <see cref="speechSource"/> holds.</summary>
    public void PlayVoice(VoiceStyle style)
    {
        if (endingSpeechStopped) return;
        playingStyle = style;
        speechSource.Priority = style == VoiceStyle.Shout ? ShoutPriority : TalkPriority;
        speechSource.Near = style == VoiceStyle.Shout ? dad.shoutFullRange : FullRange;
        speechSource.Far = style switch
        {
            VoiceStyle.Shout => LongestRange,
            VoiceStyle.Talk => MathF.Min(dad.conversationRange, LongestRange),
            _ => dad.mutterRange,
        };
        speechSource.Volume = VoiceGain();
        speechSource.Pitch = sandboxPitch;
        speechSource.Play();
    }

    public float VoiceGain()
    {
        var gain = dad.voiceLevel * playingStyle switch { VoiceStyle.Shout => 1, VoiceStyle.Talk => TalkGain, _ => MutterGain };
        if (ComputerPrank.Active is not { houseArea: not null } house || Controller.instance is not { } boy) return gain;
        var isInside = house.InHouse(dad.Object.Position);
        if (isInside == house.InHouse(boy.Object.Position)) return gain;

        var isAtScreen = dad.CurrentActivity is DadActivityKind.Television or DadActivityKind.LaptopTanks;
        if (isInside && isAtScreen && !dad.IsAggressive && !dad.IsSlapping) return gain * AtScreenGain;
        return gain * (playingStyle == VoiceStyle.Shout ? dad.houseShoutGain : dad.houseVoiceGain);
    }

    /// <summary>Calls the boy for help; no wall holds this back.</summary>
    public void CallForHelp(DadPhraseBank? bank, SoundClip? fallback = null)
    {
        if (endingSpeechStopped || !dad.IsActive || (PickPhrase(bank) ?? fallback) is not { } clip) return;
        dad.Tanks.HushSpeaker();
        speechSource.Stop();
        lastSpoken = clip;
        helpCall.Clip = clip;
        helpCall.Volume = dad.voiceLevel;
        helpCall.Pitch = sandboxPitch;
        helpCall.Play();
        nextSpeech = Time.Now + SecondsFor(clip) + HelpPause;
    }

    public void EndHelpCall() => helpCall.Stop();

    /// <summary>One line that lasts the whole flight. Without one he screams <paramref name="instead"/> over and over.</summary>
    public void ScreamFrom(SceneObject rocket, SoundClip? instead)
    {
        var line = PickPhrase(dad.eventsVoice.flight);
        fireworkVoice = new SceneObject("Ракета — крик", rocket).Add(new Speaker
        {
            Clip = line ?? instead,
            Loops = line == null,
            Pitch = sandboxPitch,
            Doppler = 0.15f,
            Priority = ShoutPriority,
            Near = dad.shoutFullRange,
            Far = LongestRange,
            Volume = dad.voiceLevel,
        });
        if (!endingSpeechStopped) fireworkVoice.Play();
    }

    /// <summary>Silences him, even in the middle of a word.</summary>
    public void Stop()
    {
        speechSource.Stop();
        helpCall.Stop();
        fireworkVoice.IfAlive?.Stop();
    }

    public void StopGameplaySpeech()
    {
        endingSpeechStopped = true;
        Stop();
        dad.Tanks.HushSpeaker();
        dad.Mouth.ReleaseSpeech();
    }

    public void SetSandboxVoicePitch(float pitch)
    {
        sandboxPitch = pitch;
        speechSource.Pitch = pitch;
        helpCall.Pitch = pitch;
        fireworkVoice.IfAlive?.Pitch = pitch;
    }

    /// <summary>He says nothing to himself for exactly this long.</summary>
    public void ChatAgainIn(float seconds) => nextSpeech = Time.Now + seconds;

    /// <summary>He says something to himself after this long at the latest.</summary>
    public void ChatWithin(float seconds) => nextSpeech = Math.Min(nextSpeech, Time.Now + seconds);

    /// <summary>He talks to himself all day, with long pauses.</summary>
    public void Chat()
    {
        if (Time.Now < nextSpeech || IsSpeaking || dad.Tanks.TankExchangeBusy) return;
        if (dad.Phase is DadPhase.Slapping or DadPhase.Slipping or DadPhase.Panting) return;
        if (CurrentSpeechBank() is { } bank) Speak(bank);
    }

    /// <summary>What fits this moment; nothing when he has nothing to say.</summary>
    public DadPhraseBank? CurrentSpeechBank()
    {
        const float walking = 0.1f;                         // (m/s) squared
        if (dad.IsAggressive) return dad.angrySpeech;
        foreach (var visit in dad.Visits) if (visit.HoldsTongue) return null;
        var isWalking = dad.Body.CanWalk && dad.Body.agent.Velocity.LengthSquared() > walking;
        if (dad.CurrentOutfit == DadOutfit.Winter && isWalking) return dad.streetSpeech;
        if (dad.Schedule.VisitOf(dad.CurrentActivity)?.OwnChatter is { clips.Length: > 0 } own) return own;
        return dad.SpeechFor(dad.CurrentActivity)?.For(dad.Phase);
    }

    /// <summary>A boy who steps through the house door hears him louder or softer in the middle of a line.</summary>
    public void Tick()
    {
        if (!IsSpeaking) return;
        EndHelpCall();
        speechSource.Volume = Maths.Towards(speechSource.Volume, VoiceGain(), GainSpeed * Time.Delta);
    }
}
