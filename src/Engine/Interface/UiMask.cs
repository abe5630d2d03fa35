namespace Zumel.Engine;

/// <summary>Clips everything below it to its rectangle.</summary>
public class UiMask : UiComponent
{
    internal override void Attach() => Ui.Rebuild();
    internal override void Detach() => Ui.Rebuild();
}
