namespace Zumel.Leisure;

/// <summary>What the scene gives him for the laptop.</summary>
public partial class DadLeisureAI
{
    public DadLaptop? laptop;
    public TankCue tankHit = new();
    public TankCue tankMiss = new();
    public TankCue tankLost = new();
    public float tankLossChance = 10;                   // per cent
    public DadPhraseBank laptopPlayerReaction = new(VoiceStyle.Shout);
    public float playerNearDistance = 3;                // m
    public float playerReactionCooldown = 15;           // s

    internal LaptopVisit Laptop => field ??= new(this);
    internal TankGame Tanks => field ??= new(this);
}
