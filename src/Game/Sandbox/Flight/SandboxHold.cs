namespace Zumel.Sandbox;

/// <summary>Tells whether a finger rests on its button.</summary>
public class SandboxHold : UiComponent
{
    public bool Held { get; private set; }

    protected override void PointerDown(Pointer p) => Held = true;
    protected override void PointerUp(Pointer p) => Held = false;
    protected override void Disabled() => Held = false;
}
