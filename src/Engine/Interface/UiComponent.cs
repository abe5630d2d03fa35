/*
 * Delivers interface events to a component. Answers tells whether a hook matters here, by testing
 * its bit in OwnHooks joined with the overrides in Traits. Tell then runs Respond, the engine's
 * part, before the virtual method of the same name, so an override finds the control's state
 * already changed.
 */
namespace Zumel.Engine;

/// <summary>Something on a canvas. It hears of the pointers over it.</summary>
public abstract class UiComponent : Component
{
    private UiRect? rect;

    public UiRect Rect => rect ??= Object.GetOrAdd<UiRect>();
    public Canvas? Canvas => Above<Canvas>();

    protected virtual void Submitted() { }
    protected virtual void PointerEntered(Pointer p) { }
    protected virtual void PointerDown(Pointer p) { }
    protected virtual void PointerDragged(Pointer p) { }
    protected virtual void PointerUp(Pointer p) { }
    protected virtual void PointerClicked(Pointer p) { }
    protected virtual void PointerLeft(Pointer p) { }

    /// <summary>What the engine's own controls answer to, whatever a subclass overrides.</summary>
    private protected virtual Hook OwnHooks => 0;
    private protected virtual void Respond(Hook hook, Pointer p) { }

    internal bool Answers(Hook hook) => ((OwnHooks | Traits.Overrides) & hook) != 0;

    internal void Tell(Hook hook, Pointer p)
    {
        // An exception from either part is logged and stops here, so the caller goes on; if
        // Respond throws, the virtual method is skipped.
        try
        {
            Respond(hook, p);
            switch (hook)
            {
                case Hook.Submitted: Submitted(); break;
                case Hook.PointerEntered: PointerEntered(p); break;
                case Hook.PointerDown: PointerDown(p); break;
                case Hook.PointerDragged: PointerDragged(p); break;
                case Hook.PointerUp: PointerUp(p); break;
                case Hook.PointerClicked: PointerClicked(p); break;
                case Hook.PointerLeft: PointerLeft(p); break;
            }
        }
        catch (Exception e) { Log.Error($"{hook} failed.", this, e); }
    }
}
