namespace Zumel.Engine;

public class Button : Control
{
    [Copied] public Signal Clicked { get; internal set; } = new();

    public void Click()
    {
        if (IsActive && CanUse) Clicked.Call();
    }

    /// <summary>A tap, or Enter while it is selected.</summary>
    protected virtual void Pressed() => Click();

    private protected override UiHook OwnHooks => base.OwnHooks | UiHook.Submitted;

    private protected override void Respond(UiHook hook, Pointer p)
    {
        base.Respond(hook, p);
        if (hook is UiHook.PointerClicked or UiHook.Submitted) Pressed();
    }
}
