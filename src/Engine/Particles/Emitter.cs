namespace Zumel.Engine;

public enum Emitter { Point, Sphere, Shell, Hemisphere, Cone, Box }
