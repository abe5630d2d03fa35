namespace Zumel.Engine;

public enum LightKind { Sun, Point, Spot }
