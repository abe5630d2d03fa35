namespace Zumel.Inventory;

/// <summary>
/// Whoever presses twice, or taps on when his work is done, means the same thing again. So for a moment a press that would do
/// anything else does nothing: the second one neither shuts the door that the first has opened, nor takes the other spanner.
/// If the boy has looked elsewhere or chosen another pocket meanwhile, he means what he sees now.
/// </summary>
internal sealed class LastPress
{
    private const float AgainSeconds = 0.4f;        // sooner he cannot have seen that something else is offered now
    public const float TappingSeconds = 0.7f;       // the same for one who has done it twice or more
    private const float Elsewhere = 8;              // degrees

    private Vector3? lookedTo;
    private bool isTapping;

    /// <summary>What he pressed for: a thing and a verb, as the door and "open". Of a thing to take only its kind counts.</summary>
    public (object? Thing, string Verb) Meant { get; private set; } = (null, "");

    /// <summary>When he last pressed, or saw what came of it.</summary>
    public double At { get; private set; } = double.NegativeInfinity;

    /// <summary>
    /// Whether the next press may do this. Whoever takes the E key asks it, and if so tells <see cref="Note"/>; else the press is lost.
    /// </summary>
    /// <param name="look">None when his eye is moved by others.</param>
    public bool Allows((object? Thing, string Verb) deed, Vector3? look = null)
    {
        var isSoon = Time.Since(At) <= (isTapping ? TappingSeconds : AgainSeconds);
        var looksElsewhere = lookedTo is { } before && look is { } now && Rotation.Angle(before, now) > Elsewhere;
        return !isSoon || looksElsewhere || deed.Equals(Meant);
    }

    /// <summary>He has pressed for this. He means it also where he was refused, perhaps because the last log still flies.</summary>
    public void Note((object? Thing, string Verb) deed, Vector3? look = null)
    {
        isTapping = deed.Equals(Meant) && Time.Since(At) < TappingSeconds;
        Meant = deed;
        At = Time.Now;
        lookedTo = look;
    }

    /// <summary>His work has taken its time: only now he can see what came of the press.</summary>
    public void TakesEffect() => At = Time.Now;

    /// <summary>He has something else in mind.</summary>
    public void Forget() => At = double.NegativeInfinity;
}
