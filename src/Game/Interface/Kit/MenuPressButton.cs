/*
 * Turns a pointer press or a key submit into an animation, a click sound and a delayed action.
 * PointerDown, PointerUp and Cross start the animations, PointerClicked and Submitted queue the
 * action, and Frame drives both through Advance, which calls Click once the time has come and no
 * animation is running. Pending and blockedUntil keep a second press out meanwhile. Losing focus
 * or being disabled drops everything through CancelPress. The touch area is refitted in each
 * frame, and MenuHitGraphic asks OwnsTouch which button of a group gets a touch.
 */
namespace Zumel.Interface;

/// <summary>
/// The button of all menus: it gives way under the finger, clicks, and acts when it has come back up.
/// It lives in real time, so it also works in a pause.
/// </summary>
public class MenuPressButton : Button
{
    private const float PressedScale = 0.97f;
    private const float SmallestSide = 56;      // density-independent pixels: the size of a fingertip
    private const float LeftMargin = 52;        // an icon may stand left of the text

    public UiRect? visual;                      // what shrinks; the child "Button Visual" when there is none
    public Graphic[] foreground = [];           // what takes the colours; everything in the visual when empty
    public MenuPressButton[] group = [];        // neighbours that share the touches between them
    public Color idleColor = Color.White;
    public Color pressedColor = Color.Hex("d9c9a8");
    public float pressSeconds = 0.1f;
    public float releaseSeconds = 0.12f;
    public float repeatDelay = 0.35f;

    private Vector3 restScale = Vector3.One;
    private Vector3 fromScale;
    private Vector3 toScale;
    private Color fromColor;
    private Color toColor;
    private Color currentColor = Color.White;
    private float elapsed;
    private float duration;
    private double pendingAt;
    private double blockedUntil;
    /// <summary>
    /// Id of the pointer that holds the button down; null when none does, and then other pointers'
    /// events are ignored.
    /// </summary>
    private int? pointer;
    /// <summary>
    /// Links a release to the click that follows it: PointerUp sets it and PointerClicked uses it
    /// up.
    /// </summary>
    private int? releasedPointer;
    private bool initialized;
    private bool held;
    private bool inside;
    private bool animating;
    private bool pending;
    private bool submitted;
    private bool exactBounds;

    public UiRect? Visual => visual;
    public bool ActionPending => pending;

    private bool Refuses => !IsActive || !CanUse || pending || Time.RealNow < blockedUntil;

    public void Configure(UiRect content, Graphic[] graphics, MenuPressButton[] peers)
    {
        visual = content;
        foreground = graphics;
        group = peers;
        Initialize();
        FitTouchArea();
    }

    /// <summary>For closely packed buttons: touches count only on the button itself.</summary>
    public void UseExactBounds()
    {
        exactBounds = true;
        if (Target.Alive) Target.PointerMargin = default;
    }

    public void SetRestColor(Color value)
    {
        idleColor = value;
        // The release animation reads idleColor when it starts.
        if (held) return;                       // releasing the button does this
        if (animating) toColor = value;
        else Paint(value);
    }

    protected override void Enabled()
    {
        if (!initialized) Initialize();
        else ResetVisual();
        FitTouchArea();
    }

    protected override void Disabled() => CancelPress();
    protected override void FocusChanged(bool focused) { if (!focused) CancelPress(); }

    protected override void Frame()
    {
        FitTouchArea();
        Advance(Time.RealDelta);
    }

    private void Initialize()
    {
        visual ??= Object.Child("Button Visual")?.Get<UiRect>();
        if (!visual.Alive) return;
        // The scale is taken only the first time, since Configure may run again while the visual
        // is shrunk by a press.
        if (!initialized) restScale = visual.Object.LocalScale;
        if (foreground.Length == 0) foreground = [.. visual.AllBelow<Graphic>(inactiveToo: true)];
        initialized = true;
        ResetVisual();
    }

    private void ResetVisual()
    {
        if (!visual.Alive) return;
        visual.Object.LocalScale = restScale;
        Paint(idleColor);
    }

    private void Paint(Color color)
    {
        currentColor = color;
        foreach (var graphic in foreground) if (graphic.Alive) graphic.Color = color;
    }

    private void Animate(bool down)
    {
        if (!initialized) Initialize();
        if (!visual.Alive) return;
        // Starts from the present scale and colour, so a press turned round halfway does not jump.
        fromScale = visual.Object.LocalScale;
        toScale = down ? restScale * PressedScale : restScale;
        fromColor = currentColor;
        toColor = down ? pressedColor : idleColor;
        elapsed = 0;
        duration = down ? pressSeconds : releaseSeconds;
        animating = true;
    }

    private void Advance(float delta)
    {
        if (animating && visual.Alive)
        {
            elapsed += delta;
            // The floor of 0.001 avoids a division by zero when a duration is set to 0.
            var t = Math.Clamp(elapsed / MathF.Max(duration, 0.001f), 0, 1);
            var share = Maths.Smooth(t);
            visual.Object.LocalScale = Vector3.Lerp(fromScale, toScale, share);
            Paint(Color.Lerp(fromColor, toColor, share));
            if (t >= 1)
            {
                animating = false;
                // Key presses have no release event, so the way back up starts here. The
                // assignment clears the flag and passes false as the direction, so this happens
                // once.
                if (submitted) Animate(submitted = false);
            }
        }
        // Both conditions are needed: on a slow frame the time may be up while the button is still
        // moving.
        if (!pending || Time.RealNow < pendingAt || animating) return;
        // Cleared before the call, so that the action finds ActionPending false and cannot be run
        // again by the next frame.
        pending = false;
        Click();
    }

    protected override void PointerDown(Pointer p)
    {
        if (pointer != null || Refuses) return;
        pointer = p.Id;
        releasedPointer = null;
        held = true;
        inside = true;
        Animate(down: true);
        MenuClickAudio.Play(this);
    }

    protected override void PointerUp(Pointer p)
    {
        if (pointer != p.Id) return;
        releasedPointer = pointer;
        pointer = null;
        held = false;
        Animate(down: false);
    }

    protected override void PointerEntered(Pointer p) => Cross(p, true);
    protected override void PointerLeft(Pointer p) => Cross(p, false);

    private void Cross(Pointer p, bool inwards)
    {
        // After the release pointer is null, so inside keeps what it was when the finger was
        // lifted.
        if (pointer != p.Id) return;
        inside = inwards;
        if (held) Animate(down: inwards);
    }

    protected override void PointerClicked(Pointer p)
    {
        // Needs PointerUp to have come first, and ignores a release outside the button.
        if (releasedPointer != p.Id || !inside) return;
        releasedPointer = null;
        if (!Refuses) QueueAction(releaseSeconds);
    }

    protected override void Submitted()
    {
        if (Refuses) return;
        Animate(down: true);
        MenuClickAudio.Play(this);
        submitted = true;
        // The key press has to go down and up: 0.1 + 0.12 = 0.22 s, against 0.12 s after a tap,
        // which is already down.
        QueueAction(pressSeconds + releaseSeconds);
    }

    // Taps and Enter are answered above, when the button has come back up.
    protected override void Pressed() { }

    private void QueueAction(float delay)
    {
        pending = true;
        pendingAt = Time.RealNow + delay;
        // Counted from the queueing, not from the action: a tap acts after 0.12 s, and the button
        // refuses for another 0.23 s.
        blockedUntil = Time.RealNow + repeatDelay;
    }

    private void CancelPress()
    {
        // blockedUntil is left alone, so disabling and enabling the button does not shorten the
        // repeat delay.
        submitted = false;
        held = false;
        inside = false;
        animating = false;
        pending = false;
        pointer = null;
        releasedPointer = null;
        if (initialized) ResetVisual();
    }

    /// <summary>Lets the area that takes touches reach the size of a fingertip.</summary>
    public void FitTouchArea()
    {
        if (exactBounds || Target is not MenuHitGraphic hit || !hit.Alive || Canvas == null) return;
        var perUnit = Rect.PixelsPerUnit;
        if (perUnit.X < 0.0001f || perUnit.Y < 0.0001f) return;
        var area = Rect.Local;
        // In pixels, then turned into local units below. At density 2 and 2 pixels per unit, 112
        // pixels are 56 units, so a button of 200 x 40 gets 8 above and below, 0 on the right and
        // 52 on the left.
        var side = SmallestSide * MathF.Max(0.5f, Screen.Density);
        var x = MathF.Max(0, (side / perUnit.X - area.Width) / 2);
        var y = MathF.Max(0, (side / perUnit.Y - area.Height) / 2);
        hit.PointerMargin = new(MathF.Max(x, LeftMargin), y, x, y);
    }

    /// <summary>Whether a touch belongs to this button and not to a nearer one of its group.</summary>
    public bool OwnsTouch(Vector2 screen)
    {
        if (exactBounds) return true;
        // Squared pixels suffice for comparing. A peer wins only if it is nearer by more than
        // 0.01, so on a tie neither button gives the touch away. Peers that cannot act or do not
        // reach the point are passed over, or the touch would be lost.
        var own = Vector2.DistanceSquared(screen, Rect.Screen.Center);
        foreach (var peer in group)
            if (peer.Alive && peer != this && peer.IsActive && peer.CanUse && peer.Target is MenuHitGraphic && peer.Reaches(screen)
                && Vector2.DistanceSquared(screen, peer.Rect.Screen.Center) + 0.01f < own) return false;
        return true;
    }

    private bool Reaches(Vector2 screen)
    {
        if (!Rect.ToLocal(screen, out var at)) return false;
        var area = Rect.Local;
        // The margin runs left, low y, right, high y. OwnsTouch has already checked that there is
        // a Target.
        var margin = Target!.PointerMargin;
        return at.X >= area.X - margin.X && at.X <= area.X + area.Width + margin.Z
            && at.Y >= area.Y - margin.Y && at.Y <= area.Y + area.Height + margin.W;
    }
}
