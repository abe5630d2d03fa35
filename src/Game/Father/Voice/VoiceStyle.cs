namespace Zumel.Leisure;

public enum VoiceStyle { Mutter, Talk, Shout }
