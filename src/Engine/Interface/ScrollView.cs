namespace Zumel.Engine;

/// <summary>Shows a part of something larger. It is pulled, or moved with the wheel.</summary>
public class ScrollView : UiComponent
{
    private const float Friction = 5;           // share of the speed lost each second, as a rate
    internal static readonly List<ScrollView> Live = [];

    private Vector2 speed;                      // of the content, in units each second
    private bool isHeld;

    /// <summary>The window; its own rectangle when there is none.</summary>
    [Copied] public UiRect? View { get; set; }
    [Copied] public UiRect? Content { get; set; }

    /// <summary>Covers the share of its parent's height that is seen of the content; hidden when that is all.</summary>
    [Copied] public UiRect? Thumb { get; set; }
    [Copied] public float WheelStep { get; set; } = 35;
    [Copied] public Signal<Vector2> Scrolled { get; internal set; } = new();

    private UiRect Window => View ?? Rect;

    private Vector2 Spare
    {
        get
        {
            if (!Content.Alive) return default;
            var view = Window.Local;
            var content = Content.Local;
            return new(MathF.Max(0, content.Width - view.Width), MathF.Max(0, content.Height - view.Height));
        }
    }

    /// <summary>0..1 from the lower left; 1 is the top, also when everything fits.</summary>
    public Vector2 Place
    {
        get
        {
            if (!Content.Alive) return new(0, 1);
            var view = Window.Local;
            var content = Content.Local;
            var spare = Spare;
            var corner = Corner(content);
            return new(spare.X > 0 ? Math.Clamp((view.X - corner.X) / spare.X, 0, 1) : 0,
                spare.Y > 0 ? Math.Clamp((view.Y - corner.Y) / spare.Y, 0, 1) : 1);
        }
        set
        {
            if (!Content.Alive) return;
            var view = Window.Local;
            var content = Content.Local;
            var spare = Spare;
            var wanted = new Vector2(view.X - Math.Clamp(value.X, 0, 1) * spare.X, spare.Y > 0
                ? view.Y - Math.Clamp(value.Y, 0, 1) * spare.Y : view.Y + view.Height - content.Height);
            var move = wanted - Corner(content);
            if (move.LengthSquared() < 1e-4f) return;
            Content.Position += move;
            Scrolled.Call(Place);
        }
    }

    /// <summary>The lower left corner of the content, in the units of the window.</summary>
    private Vector2 Corner(Rect content)
    {
        var at = Vector2.Transform(new(content.X, content.Y), Content!.ToParent);
        for (var outer = Content.Parent; outer != null && outer != Window; outer = outer.Parent) at = Vector2.Transform(at, outer.ToParent);
        return at;
    }

    /// <summary>Stops it where it is.</summary>
    public void Halt() => speed = default;

    internal void Roll(float wheel)
    {
        Halt();
        Move(new(0, -wheel * WheelStep));
    }

    /// <summary>Moves no further than needed to show this part of the content.</summary>
    internal void Reveal(UiRect part)
    {
        var view = Window.Screen;
        var area = part.Screen;
        var below = view.Y - area.Y;
        var above = area.Y + area.Height - view.Y - view.Height;
        Move(new(0, (MathF.Max(0, below) - MathF.Max(0, above)) / Window.PixelsPerUnit.Y));
    }

    private void ShowThumb()
    {
        if (!Thumb.Alive || !Content.Alive) return;
        var hidden = Spare.Y / MathF.Max(1, Content.Local.Height);
        Thumb.Object.IsEnabled = Spare.Y >= 1;
        Thumb.AnchorLow = Thumb.AnchorLow with { Y = Place.Y * hidden };
        Thumb.AnchorHigh = Thumb.AnchorHigh with { Y = Thumb.AnchorLow.Y + 1 - hidden };
    }

    internal void Glide(float seconds)
    {
        ShowThumb();
        if (isHeld || speed == default || seconds <= 0) return;
        Move(speed * seconds);
        speed *= MathF.Exp(-Friction * seconds);
        if (speed.LengthSquared() < 4) Halt();
    }

    private void Move(Vector2 by)
    {
        var spare = Spare;
        var before = Place;
        Place = new(spare.X > 0 ? before.X - by.X / spare.X : before.X, spare.Y > 0 ? before.Y - by.Y / spare.Y : before.Y);
    }

    private protected override Hook OwnHooks => Hook.PointerDown | Hook.PointerDragged | Hook.PointerUp;

    private protected override void Respond(Hook hook, Pointer p)
    {
        switch (hook)
        {
            case Hook.PointerDown:
                Halt();
                isHeld = true;
                break;
            case Hook.PointerDragged:
                isHeld = true;
                var move = p.Move / (Canvas?.Scale ?? 1);
                Move(move);
                if (Time.RealDelta > 0) speed = Vector2.Lerp(speed, move / Time.RealDelta, 0.5f);
                break;
            case Hook.PointerUp: isHeld = false; break;
        }
    }

    internal override void Attach() => Live.Add(this);

    internal override void Detach()
    {
        Live.Remove(this);
        Halt();
        isHeld = false;
    }
}
