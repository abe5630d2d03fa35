namespace Zumel.Engine;

public class Toggle : Chooser<bool>
{
    /// <summary>Seen while it is on.</summary>
    [Copied] public Graphic? Check { get; set { field = value; Show(); } }

    private protected override UiHook OwnHooks => base.OwnHooks | UiHook.Submitted;

    private protected override void Respond(UiHook hook, Pointer p)
    {
        base.Respond(hook, p);
        if (hook is UiHook.PointerClicked or UiHook.Submitted && CanUse) Value = !Value;
    }

    private protected override void Show()
    {
        if (Check.Alive) Check.IsEnabled = Value;
    }
}
