namespace Zumel.Engine;

/// <summary>What a player can mend himself when the game does not start.</summary>
public enum StartFault { Other, Graphics, Files, AlreadyRunning }
