namespace Zumel.Tests.Soak;

/// <summary>The seconds that an errand takes from one place, and those that the father allows.</summary>
internal sealed record ErrandTimes(string Errand, string From, float Limit, float Script, float Person, float Newcomer);
