namespace Zumel.Sandbox;

/// <summary>A fighter of the free game.</summary>
public class SandboxActor : Component
{
    public void HitByThrow() { }
}
