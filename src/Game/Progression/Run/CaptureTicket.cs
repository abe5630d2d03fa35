namespace Zumel.Progression;

/// <summary>One attempt to catch the boy. Id 0 is no ticket.</summary>
public readonly record struct CaptureTicket(int Id, bool IsFinal);
