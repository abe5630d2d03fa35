namespace Zumel.Engine;

public abstract class Control : UiComponent
{
    public bool IsUsable { get; set; } = true;
    public bool CanUse { get; internal set; }
    public Graphic? Target { get; set; } = default!;
    public Tints? Tints { get; set; } = default!;
}
