namespace Zumel.Engine;

/// <summary>Fades and switches everything below it; groups within groups add up.</summary>
public class UiGroup : UiComponent
{
    [Copied] public float Alpha { get; set; } = 1;
    [Copied] public bool IsUsable { get; set; } = true;
    [Copied] public bool CatchesPointer { get; set; } = true;
}
