namespace Zumel.Sandbox;

/// <summary>One thing that the player can conjure up.</summary>
public sealed class SandboxEntry
{
    public string id = "";
    public string title = "";
    public SandboxKind kind;
    public Sprite? icon;
    public SceneObject? template;
    public bool hotWater;                       // a bucket arrives full and hot
}
