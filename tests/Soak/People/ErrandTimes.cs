namespace Zumel.Tests.Soak;

/// <summary>The seconds that an errand takes from one place, and those that the father allows.</summary>
internal sealed record ErrandTimes(string Errand, string From, float Limit, float Script, float Person, float Newcomer)
{
    public override string ToString() => $"{Errand} from {From}: script {Script:0} s, person {Person:0} s, newcomer {Newcomer:0} s of {Limit:0} s";
}
