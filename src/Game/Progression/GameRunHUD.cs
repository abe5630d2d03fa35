namespace Zumel.Progression;

/// <summary>The row of hearts.</summary>
[Order(200)]
public sealed class GameRunHUD : Component
{
    public void ReleaseDefeat() { }
}
