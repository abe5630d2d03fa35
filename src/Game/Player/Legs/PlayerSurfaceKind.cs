namespace Zumel;

/// <summary>What is underfoot. Wood stands for every hard floor.</summary>
public enum PlayerSurfaceKind { Snow, SnowyPath, ClearedPath, Wood }
