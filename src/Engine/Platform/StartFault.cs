namespace Zumel.Engine;

/// <summary>What a player can mend himself when the game does not start; or that it crashed, and he can send its log.</summary>
public enum StartFault { Other, Graphics, Files, AlreadyRunning, Crashed }
