namespace Zumel.Snowman;

/// <summary>The talk with the living snowman. While it is open nobody is caught.</summary>
public class SnowmanDialogue : Component
{
    public static SnowmanDialogue? OpenDialogue { get; private set; }
}
