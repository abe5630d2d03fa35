namespace Zumel.Leisure;

/// <summary>The steps from the hot bench to his coat.</summary>
internal enum BurnPhase { None, Escape, RunUp, Dive, Roll, Settle, GetUp, Dress }
