namespace Zumel.Leisure;

/// <summary>How often and how long he does one kind of thing. A kind that is switched off is never chosen.</summary>
public class DadActivityOptions
{
    public DadActivityKind activity;
    public bool enabled = true;
    public float selectionWeight = 1;
    public float minimumSeconds = 20;
    public float maximumSeconds = 30;
    public float cooldownSeconds = 20;
    public float preparationSeconds = 4;
    public float travelTimeoutSeconds = 100;

    /// <summary>The length of one visit.</summary>
    public float DrawSeconds()
    {
        var least = MathF.Max(1, minimumSeconds);
        return Dice.Game.Range(least, MathF.Max(least, maximumSeconds));
    }
}
