namespace Zumel;

/// <summary>Where a mitten takes hold of something: its y axis points to the thumb, its z axis along the fingers.</summary>
public class HandGrip : Component
{
    public bool isLeft;
    public float radius = 0.04f;                // m, of what the fingers close around
    public float curl = -0.2f;                  // 1 stretched, -1 a fist
}
