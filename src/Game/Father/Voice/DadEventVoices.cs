namespace Zumel.Leisure;

/// <summary>What he says when something happens to him.</summary>
public class DadEventVoices
{
    // Calls for help, and thanks.
    public DadPhraseBank askRemote = new(), askVirus = new(), askTowel = new(), askPaper = new(), thanksRemote = new(),
        thanksVirus = new(), thanksTowel = new(), thanksPaper = new(), thanksTool = new();
    // Errands that went wrong.
    public DadPhraseBank refused = new(), late = new();
    public DadPhraseBank wrongTool = new(VoiceStyle.Shout);
    // Outhouse and rocket.
    public DadPhraseBank seatOff = new(), flight = new();
    public DadPhraseBank frozen = new(VoiceStyle.Shout), seatRun = new(VoiceStyle.Shout), landed = new(VoiceStyle.Shout);
    // Bath.
    public DadPhraseBank cold = new(), snowDive = new();
    public DadPhraseBank burn = new(VoiceStyle.Shout);
    // Food.
    public DadPhraseBank pot = new(), pickle = new();
    public DadPhraseBank noSoup = new(VoiceStyle.Shout), badSoup = new(VoiceStyle.Shout), rush = new(VoiceStyle.Shout),
        noMeat = new(VoiceStyle.Shout), burntMeat = new(VoiceStyle.Shout);
    // Dog.
    public DadPhraseBank dogRun = new(VoiceStyle.Shout), dogFight = new(VoiceStyle.Shout);
    public DadPhraseBank dogWalk = new(VoiceStyle.Mutter);
    // Hits and snow.
    public DadPhraseBank water = new(VoiceStyle.Shout), slip = new(VoiceStyle.Shout), path = new(VoiceStyle.Shout),
        gate = new(VoiceStyle.Shout), rolling = new(VoiceStyle.Shout), snowHit = new(VoiceStyle.Shout), snowRun = new(VoiceStyle.Shout);
    public DadPhraseBank noise = new(VoiceStyle.Mutter);
    // Laptop, car, hiding.
    public DadPhraseBank pelduga = new(), wardrobe = new(), snowCalm = new(), catchBreath = new();
    public DadPhraseBank caught = new(VoiceStyle.Shout), deleted = new(VoiceStyle.Shout), music = new(VoiceStyle.Shout),
        block = new(VoiceStyle.Shout), yank = new(VoiceStyle.Shout);
}
