namespace Zumel.Tests.Soak;

/// <summary>One of the things that can take hold of the father, and how it is brought about.</summary>
internal sealed record Hold(string Name, Func<bool> IsOn)
{
    /// <summary>What the boy does beforehand, while the father is switched off.</summary>
    public Action? Prepare { get; init; }

    /// <summary>Brings the father to where it happens soon. Only the first of a pair may move him.</summary>
    public Action? Place { get; init; }

    /// <summary>Sets it off by means that the game has too. False when it is refused, or the boy is not free to do it.</summary>
    public required Func<bool> Try { get; init; }

    /// <summary>Seconds that <see cref="Try"/> takes.</summary>
    public float Lead { get; init; }
}
