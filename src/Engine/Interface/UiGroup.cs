namespace Zumel.Engine;

public class UiGroup : UiComponent
{
    public float Alpha { get; set; } = 1;
    public bool IsUsable { get; set; } = true;
    public bool CatchesPointer { get; set; } = true;
}
