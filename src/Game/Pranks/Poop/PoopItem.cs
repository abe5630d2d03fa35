namespace Zumel.Pranks;

/// <summary>The find from the outhouse.</summary>
public class PoopItem : Component
{
    public void Burst(Vector3 point, Vector3 normal) { }
    public void Land(Body body, Vector3 point, Vector3 normal) { }
}
