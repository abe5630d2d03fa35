namespace Zumel.Leisure;

/// <summary>How often and how long he does one kind of thing. A kind that is switched off is never chosen.</summary>
public class DadActivityOptions
{
    public DadActivityKind activity;
    public bool enabled = true;
    public float selectionWeight = 1;
    public float minimumSeconds = 20, maximumSeconds = 30;
    public float cooldownSeconds = 20, preparationSeconds = 4;
    public float travelTimeoutSeconds = 100;

    /// <summary>The length of one visit.</summary>
    public float DrawSeconds()
    {
        var least = MathF.Max(1, minimumSeconds);
        return Dice.Game.Range(least, MathF.Max(least, maximumSeconds));
    }
}
