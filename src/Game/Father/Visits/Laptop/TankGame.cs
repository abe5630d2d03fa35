namespace Zumel.Leisure;

/// <summary>The tank game: once a visit he hits, misses or loses his tank, and has something to say about it.</summary>
internal sealed class TankGame(DadLeisureAI dad)
{
    private const float EarliestCue = 1.2f;         // s into the game
    private const float LatestCue = 4;              // s into the game
    private const float SpareSeconds = 0.35f;       // left over after his reply
    private const float SpeakerVolume = 0.8f;
    private const float VolumeRate = 2;             // a second, as the boy steps through the house door

    private Speaker? tankSpeaker;
    private TankCue? pendingTankCue;
    private SoundClip? tankReply;
    private double tankCueAt;

    public bool playingTanks { get; private set; }

    /// <summary>The event is still to come, or he has not finished his answer.</summary>
    public bool TankExchangeBusy => pendingTankCue != null || Replies;
    public bool Replies => tankReply != null && dad.Voice.Says(tankReply);

    /// <summary>The wall of the house muffles it like his talk.</summary>
    private float VolumeForBoy => SpeakerVolume * (ComputerPrank.IsBoyOutside ? dad.houseVoiceGain : 1);

    /// <summary>Once a frame.</summary>
    public void Tick()
    {
        if (tankSpeaker.Alive) tankSpeaker.Volume = Maths.Towards(tankSpeaker.Volume, VolumeForBoy, VolumeRate * Time.Delta);
    }

    public void BeginTankAudio()
    {
        playingTanks = true;
        var cue = Dice.Game.Chance(dad.tankLossChance / 100) ? dad.tankLost : Dice.Game.Chance(0.5f) ? dad.tankHit : dad.tankMiss;
        pendingTankCue = cue.sound == null ? null : cue;
        if (pendingTankCue == null) return;
        PrepareLaptopSpeaker();
        ScheduleTankCue(pendingTankCue);
    }

    private void PrepareLaptopSpeaker()
    {
        tankSpeaker ??= new SceneObject("Динамик ноутбука", dad.Object).Add(new Speaker { Near = 3, Far = 25, Volume = VolumeForBoy });
        tankSpeaker.Object.Position = (dad.laptop.IfAlive?.Object ?? dad.Voice.speechSource.Object).Position;
    }

    /// <summary>Sooner when the game would be over before he has answered.</summary>
    private void ScheduleTankCue(TankCue cue)
    {
        var longestReply = 0f;
        foreach (var reply in cue.replies.clips) longestReply = MathF.Max(longestReply, reply.Length);
        var budget = dad.SecondsLeft - cue.sound!.Length - longestReply - SpareSeconds;
        tankCueAt = Time.Now + Math.Clamp(budget, 0, Dice.Game.Range(EarliestCue, LatestCue));
    }

    public void TickTankAudio(bool repairing)
    {
        if (repairing)
        {
            HushSpeaker();
            if (Replies) dad.Voice.Stop();
            tankReply = null;
            return;
        }
        if (pendingTankCue is not { } cue || Time.Scale <= 0 || Time.Now < tankCueAt) return;
        if (dad.Voice.IsSpeaking || dad.Voice.CallingForHelp) return;
        if (tankSpeaker!.Clip == null)
        {
            tankSpeaker.Clip = cue.sound;
            if (!dad.Voice.endingSpeechStopped) tankSpeaker.Play();
            dad.laptop.IfAlive?.display.IfAlive?.CutTo(cue.scene);
        }
        if (tankSpeaker.IsPlaying) return;

        if (dad.Voice.Speak(cue.replies)) tankReply = dad.Voice.lastSpoken;
        pendingTankCue = null;
        tankSpeaker.Clip = null;
    }

    /// <summary>A sound of another game.</summary>
    public void PlayOnLaptop(SoundClip clip)
    {
        if (dad.Voice.endingSpeechStopped) return;
        PrepareLaptopSpeaker();
        tankSpeaker!.Clip = clip;
        tankSpeaker.Play();
    }

    /// <summary>An event that is cut short is played again from its beginning.</summary>
    public void HushSpeaker()
    {
        if (!tankSpeaker.Alive) return;
        tankSpeaker.Stop();
        tankSpeaker.Clip = null;
    }

    public void EndTankAudio()
    {
        HushSpeaker();
        if (Replies) dad.Voice.Stop();
        playingTanks = false;
        pendingTankCue = null;
        tankReply = null;
    }
}
