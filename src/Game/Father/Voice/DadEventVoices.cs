namespace Zumel.Leisure;

/// <summary>What he says when something happens to him.</summary>
public class DadEventVoices
{
    // Errands
    public DadPhraseBank askRemote = new();
    public DadPhraseBank askTowel = new();
    public DadPhraseBank askPaper = new();
    public DadPhraseBank thanksRemote = new();
    public DadPhraseBank thanksTowel = new();
    public DadPhraseBank thanksPaper = new();
    public DadPhraseBank refused = new();
    public DadPhraseBank late = new();

    // Virus
    public DadPhraseBank askVirus = new();
    public DadPhraseBank thanksVirus = new();

    // Garage help
    public DadPhraseBank thanksTool = new();
    public DadPhraseBank wrongTool = new(VoiceStyle.Shout);

    // Borscht
    public DadPhraseBank noSoup = new(VoiceStyle.Shout);

    // Shashlik
    public DadPhraseBank noMeat = new(VoiceStyle.Shout);
    public DadPhraseBank burntMeat = new(VoiceStyle.Shout);

    // Bath
    public DadPhraseBank cold = new();

    // Hits and chase
    public DadPhraseBank water = new(VoiceStyle.Shout);
    public DadPhraseBank slip = new(VoiceStyle.Shout);
    public DadPhraseBank snowHit = new(VoiceStyle.Shout);
    public DadPhraseBank snowRun = new(VoiceStyle.Shout);
    public DadPhraseBank snowCalm = new();
    public DadPhraseBank catchBreath = new();

    // Paths and snowman
    public DadPhraseBank path = new(VoiceStyle.Shout);
    public DadPhraseBank rolling = new(VoiceStyle.Shout);

    // Wardrobe search
    public DadPhraseBank wardrobe = new();

    // Belt
    public DadPhraseBank belt = new(VoiceStyle.Shout);

    // Computer
    public DadPhraseBank pelduga = new();
    public DadPhraseBank caught = new(VoiceStyle.Shout);
    public DadPhraseBank deleted = new(VoiceStyle.Shout);

    // Car radio
    public DadPhraseBank music = new(VoiceStyle.Shout);

    // Frozen seat
    public DadPhraseBank frozen = new(VoiceStyle.Shout);
    public DadPhraseBank seatRun = new(VoiceStyle.Shout);
    public DadPhraseBank seatOff = new();

    // Spoiled soup
    public DadPhraseBank badSoup = new(VoiceStyle.Shout);
    public DadPhraseBank pot = new();

    // Pickle
    public DadPhraseBank pickle = new();
    public DadPhraseBank rush = new(VoiceStyle.Shout);

    // Bath burn
    public DadPhraseBank burn = new(VoiceStyle.Shout);
    public DadPhraseBank snowDive = new();

    // Dog
    public DadPhraseBank dogRun = new(VoiceStyle.Shout);
    public DadPhraseBank dogFight = new(VoiceStyle.Shout);
    public DadPhraseBank dogWalk = new(VoiceStyle.Mutter);

    // Rocket
    public DadPhraseBank flight = new();
    public DadPhraseBank landed = new(VoiceStyle.Shout);

    // Car theft
    public DadPhraseBank block = new(VoiceStyle.Shout);
    public DadPhraseBank yank = new(VoiceStyle.Shout);

    // Back gate
    public DadPhraseBank gate = new(VoiceStyle.Shout);
    public DadPhraseBank noise = new(VoiceStyle.Mutter);
}
