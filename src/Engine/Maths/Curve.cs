namespace Zumel.Engine;

public class Curve
{
    public Curve(params (float Time, float Value)[] points) { }
    public void Add(float time, float value, float slopeIn, float slopeOut) { }
    public float At(float time) { return default!; }
}
