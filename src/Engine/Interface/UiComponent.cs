using System.Reflection;

namespace Zumel.Engine;

/// <summary>What happens to a component of the interface; named as the hooks.</summary>
[Flags]
internal enum UiHook { Submitted = 1, PointerEntered = 2, PointerDown = 4, PointerDragged = 8, PointerUp = 16, PointerClicked = 32, PointerLeft = 64 }

public abstract class UiComponent : Component
{
    private static readonly Dictionary<Type, UiHook> overridden = [];
    private UiRect? rect;

    public UiRect Rect => rect ??= Object.GetOrAdd<UiRect>();
    public Canvas? Canvas => Canvas.Above(this);

    protected virtual void Submitted() { }
    protected virtual void PointerEntered(Pointer p) { }
    protected virtual void PointerDown(Pointer p) { }
    protected virtual void PointerDragged(Pointer p) { }
    protected virtual void PointerUp(Pointer p) { }
    protected virtual void PointerClicked(Pointer p) { }
    protected virtual void PointerLeft(Pointer p) { }

    /// <summary>What the engine's own controls answer to, whatever a subclass overrides.</summary>
    private protected virtual UiHook OwnHooks => 0;
    private protected virtual void Respond(UiHook hook, Pointer p) { }

    internal bool Answers(UiHook hook) => ((OwnHooks | Overridden(GetType())) & hook) != 0;

    internal void Tell(UiHook hook, Pointer p)
    {
        try
        {
            Respond(hook, p);
            switch (hook)
            {
                case UiHook.Submitted: Submitted(); break;
                case UiHook.PointerEntered: PointerEntered(p); break;
                case UiHook.PointerDown: PointerDown(p); break;
                case UiHook.PointerDragged: PointerDragged(p); break;
                case UiHook.PointerUp: PointerUp(p); break;
                case UiHook.PointerClicked: PointerClicked(p); break;
                case UiHook.PointerLeft: PointerLeft(p); break;
            }
        }
        catch (Exception e) { Log.Error($"{hook} failed.", this, e); }
    }

    private static UiHook Overridden(Type type)
    {
        if (overridden.TryGetValue(type, out var known)) return known;
        UiHook hooks = 0;
        foreach (var method in type.GetMethods(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public))
            if (method.DeclaringType != typeof(UiComponent) && method.GetBaseDefinition().DeclaringType == typeof(UiComponent)
                && Enum.TryParse<UiHook>(method.Name, out var hook)) hooks |= hook;
        return overridden[type] = hooks;
    }
}
