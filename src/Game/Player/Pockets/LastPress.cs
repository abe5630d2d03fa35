namespace Zumel.Inventory;

/// <summary>
/// Whoever presses twice, or taps on when his work is done, means the same thing again. So for a moment a press does nothing else.
/// If the boy has looked elsewhere meanwhile, he means what he sees there.
/// </summary>
internal sealed class LastPress
{
    private const float AgainSeconds = 0.4f;        // sooner he cannot have seen that something else is offered now
    public const float TappingSeconds = 0.7f;       // the same for one who has done it several times
    private const float Elsewhere = 8;              // degrees

    private Vector3? lookedTo;
    private bool isTapping;

    public (object? Thing, string Verb) Done { get; private set; } = (null, "");

    /// <summary>When he last pressed.</summary>
    public double At { get; private set; } = double.NegativeInfinity;

    /// <summary>For whoever takes the key before the pockets: there each press does something else than the one before.</summary>
    public bool IsFresh => Time.Since(At) < AgainSeconds;

    /// <summary>The next press would do something else than the last one, and cannot be meant so.</summary>
    /// <param name="thing">What it would be done to; for a thing to take, its kind.</param>
    public bool IsMeantAgain(object thing, string verb, Vector3 look)
    {
        var isSoon = Time.Since(At) <= (isTapping ? TappingSeconds : AgainSeconds);
        var looksElsewhere = lookedTo is { } way && Rotation.Angle(way, look) > Elsewhere;
        return isSoon && !looksElsewhere && !IsDone(thing, verb);
    }

    /// <summary>He has pressed. Nor does he mean anything else who was refused, perhaps because the last log still flies.</summary>
    /// <param name="look">None when his eye is moved by others.</param>
    public void Note(object? thing = null, string verb = "", Vector3? look = null)
    {
        isTapping = IsDone(thing, verb) && Time.Since(At) < TappingSeconds;
        Done = (thing, verb);
        At = Time.Now;
        lookedTo = look;
    }

    /// <summary>Only now he can see what came of it.</summary>
    public void TakesEffect() => At = Time.Now;

    /// <summary>He has something else in mind.</summary>
    public void Forget() => At = double.NegativeInfinity;

    private bool IsDone(object? thing, string verb) => Equals(Done.Thing, thing) && Done.Verb == verb;
}
