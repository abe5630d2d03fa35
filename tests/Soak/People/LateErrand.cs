namespace Zumel.Tests.Soak;

/// <summary>What became of a person who went on with his errand when the time was up.</summary>
internal sealed record LateErrand(string Errand, string From, bool IsTaken, bool IsSlapped, float Seconds)
{
    public override string ToString() => $"{Errand} from {From}: {(IsTaken ? "taken" : "not taken")}{(IsSlapped ? ", slapped" : "")} after {Seconds:0} s";
}
