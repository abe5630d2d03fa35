using Zumel.Pranks;

namespace Zumel.Leisure;

/// <summary>His voice: one line at a time, louder or softer by what he says and by the wall between him and the boy.</summary>
internal sealed class DadVoice(DadLeisureAI dad)
{
    private const float FullRange = 5, ShoutRange = 66.5f, TalkRange = 66.5f, MutterRange = 55;
    private const float ThroughWall = 0.13f, ShoutThroughWall = 0.85f, AtScreen = 0.065f;
    private const float Close = 20, Muffled = 0.3f;         // m; softer than this there is a wall between
    private const float GainSpeed = 5;                      // per second
    private const float AngryPause = 3, ShoutPause = 2, HelpPause = 4, EmptyPause = 1;

    private Speaker help = null!;                           // what he calls across the yard when he needs the boy
    private VoiceStyle style;
    private bool isSilenced;

    public Speaker Speaker { get; private set; } = null!;
    public SoundClip? LastLine { get; private set; }
    public double NextChatter { get; set; }
    public float Pitch { get; private set; } = 1;

    public bool IsSpeaking => Speaker.IsPlaying;
    public bool IsCalling => help.IsPlaying;

    /// <summary>The voice that moves his lips.</summary>
    public Speaker Heard => IsCalling ? help : Speaker;

    /// <summary>The boy hears every word.</summary>
    public bool IsClose => Heard.IsPlaying && Heard.Volume > Muffled
        && Controller.instance is { } boy && Vector3.Distance(boy.Object.Position, dad.Body.Position) < Close;

    public void SetUp()
    {
        Speaker = NewSpeaker("Голос Вуни");
        help = NewSpeaker("Просьба вуни (2D)");
    }

    private Speaker NewSpeaker(string name)
    {
        var mouth = new SceneObject(name, dad.Object) { LocalPosition = Vector3.Up * 2.6f };
        return mouth.Add(new Speaker { Near = FullRange, Far = ShoutRange, Priority = 32 });
    }

    /// <summary>Says a line of this bank. Without <paramref name="interrupts"/> he waits for a quiet moment.</summary>
    public bool Speak(DadPhraseBank bank, bool interrupts = false, bool isHit = false)
    {
        if (!interrupts && (IsSpeaking || IsCalling || dad.Son.IsSpeaking)) return false;
        if (Pick(bank, isHit) is not { } line)
        {
            NextChatter = Time.Now + EmptyPause;
            return false;
        }
        Say(line, bank.style);
        Rest(line, dad.aggressive ? AngryPause : bank.Pause());
        dad.Son.Heard(bank, line);
        return true;
    }

    /// <summary>Something happened: he says so at once, or curses in general.</summary>
    public void React(DadPhraseBank? bank)
    {
        if (bank is not { clips.Length: > 0 } || !Speak(bank, interrupts: true)) Speak(dad.criticalReactions, interrupts: true);
    }

    public void Shout(SoundClip? line)
    {
        if (line == null)
        {
            Speak(dad.criticalReactions, interrupts: true);
            return;
        }
        Say(line, VoiceStyle.Shout);
        Rest(line, ShoutPause);
    }

    /// <summary>Any line but the last one, if there is another.</summary>
    public SoundClip? Pick(DadPhraseBank bank, bool isHit = false)
    {
        SoundClip? picked = null;
        var count = 0;
        foreach (var line in bank.clips)
            if (line != LastLine && (isHit || line != dad.impactOnlyLine) && Dice.Game.Range(0, ++count) == 0) picked = line;
        return picked ?? (Array.IndexOf(bank.clips, LastLine) >= 0 ? LastLine : null);
    }

    private void Say(SoundClip line, VoiceStyle how)
    {
        help.Stop();
        Speaker.Stop();
        if (isSilenced) return;
        style = Array.IndexOf(dad.extraShouts, line) >= 0 ? VoiceStyle.Shout : how;
        Speaker.Clip = LastLine = line;
        Speaker.Priority = style == VoiceStyle.Shout ? 32 : 80;
        Speaker.Far = style switch { VoiceStyle.Shout => ShoutRange, VoiceStyle.Talk => TalkRange, _ => MutterRange };
        (Speaker.Volume, Speaker.Pitch) = (Gain(), Pitch);
        Speaker.Play();
    }

    /// <summary>Calls the boy for help, louder than anything else he says.</summary>
    public void CallForHelp(DadPhraseBank bank, SoundClip? instead = null)
    {
        if (isSilenced || (Pick(bank) ?? instead) is not { } line) return;
        Speaker.Stop();
        (help.Clip, help.Volume, help.Pitch, LastLine) = (line, dad.voiceLevel, Pitch, line);
        help.Play();
        Rest(line, HelpPause);
    }

    public void EndCall() => help.Stop();

    public void Stop()
    {
        Speaker.Stop();
        help.Stop();
    }

    /// <summary>For an ending: not a word more in this scene.</summary>
    public void Silence()
    {
        isSilenced = true;
        Stop();
    }

    public void Tune(float pitch) => Pitch = Speaker.Pitch = help.Pitch = pitch;

    public void Tick()
    {
        if (IsCalling && IsSpeaking) help.Stop();
        if (IsSpeaking) Speaker.Volume = Maths.Towards(Speaker.Volume, Gain(), GainSpeed * Time.Delta);
    }

    /// <summary>He talks to himself all day, with long pauses.</summary>
    public void Chat()
    {
        if (Time.Now >= NextChatter && !IsSpeaking && Chatter() is { } bank) Speak(bank);
    }

    /// <summary>Nothing when he has nothing to say.</summary>
    private DadPhraseBank? Chatter()
    {
        if (Array.Exists(dad.Visits, v => v.HoldsTongue) || dad.slapSequenceActive) return null;
        if (dad.aggressive) return dad.angrySpeech;
        if (dad.CurrentOutfit == DadOutfit.Winter && dad.Body.CanWalk && dad.Body.agent.Velocity.LengthSquared() > 0.1f) return dad.streetSpeech;
        return Array.Find(dad.activitySpeech, s => s.activity == dad.currentActivity)?.For(dad.Phase);
    }

    /// <summary>A short pause never cuts off a longer one, but anger does.</summary>
    private void Rest(SoundClip line, float pause)
    {
        var next = Time.Now + line.Length / MathF.Max(0.1f, MathF.Abs(Pitch)) + pause;
        NextChatter = dad.aggressive ? next : Math.Max(NextChatter, next);
    }

    private float Gain()
    {
        var gain = dad.voiceLevel * (style switch { VoiceStyle.Shout => 1, VoiceStyle.Talk => 0.95f, _ => 0.8f });
        if (ComputerPrank.Active is not { houseArea: not null } house || Controller.instance is not { } boy) return gain;
        var isInside = house.InHouse(dad.Body.Position);
        if (isInside == house.InHouse(boy.Object.Position)) return gain;
        if (isInside && !dad.aggressive && dad.currentActivity is DadActivityKind.Television or DadActivityKind.LaptopTanks) return gain * AtScreen;
        return gain * (style == VoiceStyle.Shout ? ShoutThroughWall : ThroughWall);
    }
}
