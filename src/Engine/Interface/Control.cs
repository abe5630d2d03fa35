namespace Zumel.Engine;

/// <summary>Something to press. Its graphic shows what would happen.</summary>
public abstract class Control : UiComponent
{
    internal static readonly List<Control> Live = [];

    private bool isOver;
    private bool isPressed;

    [Copied] public bool IsUsable { get; set; } = true;

    /// <summary>No group above forbids it either.</summary>
    public bool CanUse
    {
        get
        {
            if (!IsUsable) return false;
            for (var at = Object; at != null; at = at.Parent)
                if (at.Get<UiGroup>() is { IsEnabled: true, IsUsable: false }) return false;
            return true;
        }
    }

    /// <summary>What takes the tints; the graphic beside it when there is none.</summary>
    [Copied] public Graphic? Target { get; set; }
    [Copied] public Tints? Tints { get; set; }

    private protected override Hook OwnHooks =>
        Hook.PointerEntered | Hook.PointerLeft | Hook.PointerDown | Hook.PointerUp | Hook.PointerClicked;

    private protected override void Respond(Hook hook, Pointer p)
    {
        switch (hook)
        {
            case Hook.PointerEntered: isOver = true; break;
            case Hook.PointerLeft: isOver = false; break;
            case Hook.PointerDown: isPressed = true; break;
            case Hook.PointerUp: isPressed = false; break;
        }
    }

    internal override void Attach()
    {
        Live.Add(this);
        Fade(1e9f);
    }

    internal override void Detach()
    {
        Live.Remove(this);
        isOver = isPressed = false;
    }

    /// <summary>An arrow key while it is selected; true when it has a use of its own for it.</summary>
    internal virtual bool Nudge(Vector2 way) => false;

    internal virtual void Fade(float seconds)
    {
        if (Tints == null || (Target ?? Get<Graphic>()) is not { } graphic) return;
        var isMeant = Ui.FollowsKeys ? Ui.Selected == this : isOver;
        var now = graphic.Tint;
        var to = !CanUse ? Tints.Off : isPressed && isOver ? Tints.Pressed : isMeant ? Tints.Over : Tints.Normal;
        var share = Tints.Seconds > 0 ? MathF.Min(1, seconds * 3 / Tints.Seconds) : 1;
        graphic.Tint = Color.Lerp(now, to, share);
    }
}
