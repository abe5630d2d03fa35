namespace Zumel.Leisure;

/// <summary>What the boy thinks aloud about. A later one outranks an earlier one.</summary>
public enum SonCue { None, Grumble, Prank, Start, Near, Boot, Escape, Hide, Slap, Reply }
