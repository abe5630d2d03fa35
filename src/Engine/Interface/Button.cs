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

    private protected override Hook OwnHooks => base.OwnHooks | Hook.Submitted;

    private protected override void Respond(Hook hook, Pointer p)
    {
        base.Respond(hook, p);
        if (hook is Hook.PointerClicked or Hook.Submitted) Pressed();
    }
}
