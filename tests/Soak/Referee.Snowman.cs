/*
 * Sets time limits on spells, on the father's knockout and on the pause between descents of the
 * hill.
 */
namespace Zumel.Tests.Soak;

internal sealed partial class Referee
{
    private const float LongestCast = 2;        // s
    private const float LongestKnockout = 13;   // s, with his flight
    private const float LongestRound = 150;     // s without a descent

    private SleddingLoop? hill;
    private int descents;

    private static bool IsTalking => SnowmanDialogue.OpenDialogue.Alive;
    /// <summary>
    /// Without a receiver in the scene nothing counts as being cast.
    /// </summary>
    private static bool IsCasting => Scenes.Find<SnowmanSpellReceiver>() is { Available: false };

    private void LookAtSnowmanAndHill()
    {
        Never("A spell does not end", IsCasting, LongestCast);
        Never("A knockout does not end", dad.Is(DadBusy.SnowmanKnockout), LongestKnockout);
        hill = hill.IfAlive ?? Scenes.Find<SleddingLoop>()!;
        // Compare before storing the new count: going from 3 to 4 makes this false for one look,
        // then true again.
        Never("The hill stands still", hill.CompletedDescents == descents, LongestRound);
        descents = hill.CompletedDescents;
    }
}
