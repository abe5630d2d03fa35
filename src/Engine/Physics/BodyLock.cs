namespace Zumel.Engine;

[Flags]
public enum BodyLock { None = 0, MoveX = 1, MoveY = 2, MoveZ = 4, TurnX = 8, TurnY = 16, TurnZ = 32, Turn = 56, All = 63 }
