namespace Zumel.Snowballs;

/// <summary>Swings the scoop down to the snow and closes it around a ball.</summary>
public class SnowballMakerMotion : Component
{
    public SceneObject? snowballPreview;
}
