namespace Zumel.Sandbox;

/// <summary>The free game, in which nothing counts.</summary>
public class SandboxDirector : Component
{
    public static bool ProtectsPlayer => false;
}
