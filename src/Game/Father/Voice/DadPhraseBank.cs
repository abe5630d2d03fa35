namespace Zumel.Leisure;

/// <summary>Recorded lines for one occasion, how they are said, and the silence after one.</summary>
public class DadPhraseBank
{
    public SoundClip[] clips = [];
    public float minimumPause = 8;                      // seconds
    public float maximumPause = 16;                     // seconds
    public VoiceStyle style = VoiceStyle.Talk;

    public DadPhraseBank() { }
    public DadPhraseBank(VoiceStyle style) => this.style = style;

    public float Pause() => Dice.Game.Range(MathF.Max(0, minimumPause), MathF.Max(minimumPause, maximumPause));
}
