namespace Zumel.Escape;

/// <summary>The driver's side is the car's own +x.</summary>
public enum CarEntrySide { Driver, Passenger }
