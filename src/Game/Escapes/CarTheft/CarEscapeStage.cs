namespace Zumel.Escape;

/// <summary>How far the boy has got with his father's car.</summary>
public enum CarEscapeStage { Parked, Boarding, Driving, Intercepted, Resetting, Escaped, Seated }
