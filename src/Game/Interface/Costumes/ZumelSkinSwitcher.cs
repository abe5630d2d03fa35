namespace Zumel.Interface;

/// <summary>The father's costume.</summary>
public class ZumelSkinSwitcher : Component
{
    public bool IsCostumeSelected { get; internal set; }
}
