namespace Zumel.Engine;

public enum Blend { Solid, CutOut, Transparent, Additive }
