namespace Zumel.Snowballs;

/// <summary>Winds up, throws and brings the next snowball up.</summary>
public class SnowballThrowMotion : Component
{
    public SceneObject? ballView;
}
