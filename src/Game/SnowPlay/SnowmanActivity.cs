namespace Zumel.Snowman;

/// <summary>The boy at work on his snowman.</summary>
public class SnowmanActivity : Component
{
    public bool ThrowBall() => false;
}
