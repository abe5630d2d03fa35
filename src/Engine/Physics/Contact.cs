namespace Zumel.Engine;

public readonly record struct Contact(Shape Mine, Shape Other, Vector3 Velocity, Items<(Vector3 Point, Vector3 Normal)> Points);
