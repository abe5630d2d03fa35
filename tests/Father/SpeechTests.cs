namespace Zumel.Tests;

public sealed class SpeechTests : FatherTests
{
    /// <summary>Sitting quietly, so that only the test makes him speak.</summary>
    private void SitInSilence()
    {
        Begin();
        Mood.SetMood(60);
        PutBoy(new(-20, 0.1f, -60));
        RestAt(DadActivityKind.LaptopTanks);
        Game.Until(() => !Dad.Voice.IsSpeaking, within: 10);
    }

    [Fact]
    public void He_never_says_the_same_twice_in_a_row()
    {
        SitInSilence();
        var bank = Dad.streetSpeech;
        SoundClip? last = null;
        for (var i = 0; i < 40; i++)
        {
            Assert.True(Dad.Voice.Speak(bank, interrupt: true));
            Assert.NotSame(last, last = Dad.Voice.lastSpoken);
        }
        var single = new DadPhraseBank { clips = [last!] };
        Assert.True(Dad.Voice.Speak(single, interrupt: true));
    }

    [Fact]
    public void Nor_does_he_chew_twice_alike_whatever_else_is_heard_between()
    {
        SitInSilence();
        SoundClip? last = null;
        for (var i = 0; i < 20; i++)
        {
            Dad.Foley.Play("chew");
            Assert.NotSame(last, last = SoundService.Voices[^1].Clip);
            Dad.Foley.Play("slurp");
        }
    }

    [Fact]
    public void Walls_swallow_his_muttering_but_not_his_shouts()
    {
        SitInSilence();
        float Volume(VoiceStyle style, Vector3 boy)
        {
            PutBoy(boy);
            Dad.Voice.Speak(new DadPhraseBank(style) { clips = Dad.streetSpeech.clips }, interrupt: true);
            return Dad.Voice.speechSource.Volume;
        }
        var (near, outside) = (Dad.Body.Position + Vector3.Up * 0.1f + Vector3.Forward * 2, new Vector3(-20, 0.1f, -20));
        Assert.Equal(0.065f, Volume(VoiceStyle.Mutter, outside) / Volume(VoiceStyle.Mutter, near), 0.001f);      // deep in his game
        PutFatherInTheYard(new(-1.9f, 0.72f, -8.4f));
        Dad.RequestActivity(DadActivityKind.Toilet);
        Game.Until(() => Dad.CurrentActivity == DadActivityKind.Toilet, within: 5);
        near = Dad.Body.Position + new Vector3(2, 0.1f, 0);
        Assert.Equal(0.13f, Volume(VoiceStyle.Mutter, outside) / Volume(VoiceStyle.Mutter, near), 0.001f);
        Assert.Equal(0.85f, Volume(VoiceStyle.Shout, outside) / Volume(VoiceStyle.Shout, near), 0.001f);
    }

    [Fact]
    public void The_boy_answers_in_his_head_when_his_father_is_done()
    {
        SitInSilence();
        Dad.Voice.Speak(new DadPhraseBank { clips = [Dad.sonLines!.tanksQuestion!] }, interrupt: true);
        Game.Until(() => !Dad.Voice.IsSpeaking, within: 5);
        var ended = Time.Now;
        Game.Until(() => Dad.Son.IsSpeaking, within: 1);
        Assert.Equal(0.35f, Time.Since(ended), 0.05f);
        Assert.False(Dad.Voice.Speak(Dad.streetSpeech));

        Game.Until(() => !Dad.Son.IsSpeaking, within: 5);
        Dad.sonLines.boot.chance = 1;
        bool Thinks(SonCue cue)
        {
            Dad.Son.OfferSon(cue, Dad.sonLines.gameReply);
            return Dad.Son.pendingCue == cue;
        }
        Game.Seconds(9.5f);
        Assert.False(Thinks(SonCue.Reply));
        Game.Seconds(1);
        Assert.False(Thinks(SonCue.Boot));              // without being asked he thinks aloud twice a minute at most
        Assert.True(Thinks(SonCue.Reply));
    }

    [Fact]
    public void An_ending_silences_him_for_good()
    {
        SitInSilence();
        Dad.Voice.Speak(Dad.streetSpeech, interrupt: true);
        Dad.StopGameplaySpeech();
        Dad.ReceiveSnowball(Boy.Object);
        Dad.CallForHelp(CareTaskKind.Towel);
        for (var i = 0; i < 100; i++)
        {
            Game.Frames(2);
            Assert.False(Dad.Voice.IsSpeaking || Dad.CallingForHelp || Dad.Mouth.mouthValue > 99);
        }
    }

    [Fact]
    public void The_line_for_a_hit_is_kept_for_hits()
    {
        Begin();
        bool Comes(bool impact) => Enumerable.Range(0, 200).Any(_ => Dad.Voice.PickPhrase(Dad.criticalReactions, impact) == Dad.impactOnlyLine);
        Assert.True(Comes(impact: true) && !Comes(impact: false));
    }

    [Fact]
    public void Of_two_thoughts_the_weightier_waits_and_a_chase_has_room_for_two()
    {
        SitInSilence();
        var (son, lines) = (Dad.Son, Dad.sonLines!);
        (Dad.Voice.nextSpeech, Dad.activityTimeLeft, lines.pause) = (double.MaxValue, 100, default);
        Dad.Tanks.EndTankAudio();
        (lines.start.chance, lines.near.chance, lines.boot.chance, lines.slap.chance) = (0, 1, 1, 1);
        SonCue After(SonCue cue)
        {
            son.OfferSon(cue, lines.gameReply);
            return son.pendingCue;
        }
        Assert.Equal([SonCue.Boot, SonCue.Boot, SonCue.Reply, SonCue.Slap], new[] { SonCue.Boot, SonCue.Near, SonCue.Reply, SonCue.Slap }.Select(After).ToList());

        son.SonPursuit(begin: true);
        for (var i = 0; i < lines.limit; i++)
        {
            Assert.Equal(SonCue.Slap, After(SonCue.Slap));
            Game.Until(() => son.IsSpeaking, within: 1);
            Game.Until(() => !son.IsSpeaking, within: 5);
            Game.Frames(2);
        }
        Assert.Equal(SonCue.None, After(SonCue.Slap));
    }

    [Fact]
    public void What_he_says_all_day_is_varied_seldom_and_often_without_words()
    {
        Begin();
        var worded = File.ReadLines(Path.Combine(Resources.Folder, "sounds/subtitles.csv"))
            .Where(row => row.StartsWith("father/")).Select(row => Path.GetFileName(row.Split(',')[0])).ToHashSet();
        DadPhraseBank[] Around(DadActivityKind kind) => Dad.SpeechFor(kind) is { } s ? [s.approach, s.wardrobe, s.entering, s.active, s.leaving] : [];
        DadPhraseBank[][] occasions = [Around(DadActivityKind.Television), Around(DadActivityKind.LaptopTanks), [Dad.streetSpeech], [Dad.angrySpeech]];
        foreach (var banks in occasions)
        {
            var clips = banks.SelectMany(bank => bank.clips).ToList();
            Assert.True(banks.Max(bank => bank.clips.Length) >= 12, clips[0].Name);
            Assert.InRange((float)clips.Count(clip => !worded.Contains(clip.Name)) / clips.Count, 0.33f, 0.38f);
            Assert.All(banks, bank => Assert.Equal((20, 40), (bank.minimumPause, bank.maximumPause)));
        }
    }

    [Fact]
    public void His_lips_move_with_each_word_and_no_look_outlasts_its_cause()
    {
        Begin(GameDifficulty.Ghost);
        Mood.SetMood(60);
        Dad.CancelActivityFlow();
        Dad.CleanupActivity();
        Dad.Voice.Stop();
        Dad.Voice.Speak(new() { clips = [Dad.sonLines!.tanksQuestion!] }, interrupt: true);
        var (openings, wasOpen) = (0, false);
        for (; Dad.Voice.IsSpeaking; Game.Frames())
        {
            Dad.Face.Wear(new(Angry: 100, Furious: 60, MouthOpen: 25));
            var isOpen = Shape("MouthOpen") > (wasOpen ? 30 : 60);
            if (isOpen && !wasOpen) openings++;
            wasOpen = isOpen;
        }
        Assert.InRange(openings, 5, 12);            // six words, ten syllables
        Assert.Equal(100, Shape("Angry"));

        Dad.Voice.nextSpeech = double.MaxValue;
        Game.Seconds(0.5f);
        Assert.All(new[] { "MouthOpen", "Angry", "Furious", "Smile", "Smug", "Surprised" }, shape => Assert.InRange(Shape(shape), 0, 0.5f));

        float Shape(string name) => Dad.animator!.AllBelow<SkinnedVisual>().Max(skin => skin.GetMorph(skin.MorphIndex(name)));
    }
}
