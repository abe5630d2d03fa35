namespace Zumel;

/// <summary>Where a mitten takes hold of something: its y axis points to the thumb, its z axis along the fingers.</summary>
public class HandGrip : Component
{
    public enum Pose { Fist, Cup, Open }

    public bool isLeft;
    public Pose pose;
    public float radius;                        // m from here to the palm
}
