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
        Assert.Equal(0.13f, Volume(VoiceStyle.Mutter, outside) / Volume(VoiceStyle.Mutter, Dad.Body.Position + Vector3.Up * 0.1f), 0.001f);
        Assert.Equal(0.85f, Volume(VoiceStyle.Shout, outside) / Volume(VoiceStyle.Shout, Dad.Body.Position + Vector3.Up * 0.1f), 0.001f);
    }

    [Fact]
    public void The_boy_answers_in_his_head_when_his_father_is_done()
    {
        SitInSilence();
        Dad.Voice.Speak(new DadPhraseBank { clips = [Dad.sonLines!.tanksQuestion!] }, interrupt: true);
        Game.Until(() => !Dad.Voice.IsSpeaking, within: 5);
        Assert.False(Dad.Son.IsSpeaking);
        Game.Until(() => Dad.Son.IsSpeaking, within: 1);
        Assert.False(Dad.Voice.Speak(Dad.streetSpeech));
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
}
