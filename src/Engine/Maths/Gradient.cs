namespace Zumel.Engine;

public class Gradient
{
    public Gradient(params (float Time, Color Color)[] points) { }
    public Color At(float time) { return default!; }
}
