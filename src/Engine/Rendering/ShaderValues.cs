namespace Zumel.Engine;

public class ShaderValues
{
    public void Set(string name, float value) { }
    public void Set(string name, Vector4 value) { }
    public void Set(string name, Texture? value) { }
    public void Set(string name, ReadOnlySpan<Vector4> values) { }
    public bool Has(string name) { return default!; }
    public Vector4 Get(string name) { return default!; }
    public void Clear() { }
}
