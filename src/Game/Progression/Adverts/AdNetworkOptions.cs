namespace Zumel.Progression;

/// <summary>How an advertising network is started.</summary>
public sealed record AdNetworkOptions(string ApplicationKey, bool IsTest, bool MutesWithCalls, bool LoadsAhead);
