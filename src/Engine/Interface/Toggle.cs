/*
 * Flips its Value on a click or on Enter, as long as CanUse holds, and switches the Check graphic
 * on and off to match.
 */
namespace Zumel.Engine;

public class Toggle : Chooser<bool>
{
    /// <summary>Seen while it is on.</summary>
    [Copied] public Graphic? Check { get; set { field = value; Show(); } }

    private protected override Hook OwnHooks => base.OwnHooks | Hook.Submitted;

    private protected override void Respond(Hook hook, Pointer p)
    {
        base.Respond(hook, p);
        if (hook is Hook.PointerClicked or Hook.Submitted && CanUse) Value = !Value;
    }

    private protected override void Show()
    {
        if (Check.Alive) Check.IsEnabled = Value;
    }
}
