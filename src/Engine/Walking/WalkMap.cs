namespace Zumel.Engine;

public class WalkMap : Asset
{
    public static WalkMap Bake(Bounds area, float radius = 0.42f, float height = 3.1f) { return default!; }
}
