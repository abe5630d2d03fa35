/*
 * Follows the mouse or, while there are touches, the fingers, and sends hooks to the objects under
 * them. Hover, Press, Drag and Release keep the state in a Pointer: Press remembers who is
 * pressed, clicked and dragged, and the later steps speak to those objects even when the pointer
 * has moved off. Update then handles the wheel, Escape, typing and Enter, with Ui.Selected as the
 * control that gets the keys. The state is static, so Clear has to empty it when the service
 * stops.
 */
namespace Zumel.Engine;

/// <summary>Turns the mouse and fingers into what happens to the things under them.</summary>
internal static class Pointers
{
    private const float DragDistance = 8;       // canvas units of 720 lines; a press that moves less is still a tap
    private static readonly Pointer mouse = new() { Button = Key.MouseLeft };
    private static readonly List<Pointer> fingers = [];
    private static TextField? written;
    private static bool isMouseAside;           // a finger came after it

    public static void Update()
    {
        if (Input.Touches.Length > 0) FollowFingers();
        else FollowMouse();
        if (Input.Wheel != 0 && !Input.IsMouseLocked) Ui.At(Input.MousePosition)?.Above<ScrollView>()?.Roll(Input.Wheel);

        // Escape is taken only when a list did close; otherwise it stays for others.
        if (Input.WasPressed(Key.Escape) && Dropdown.Leave()) Input.Take(Key.Escape);
        // Compares with the field of the last update, so it must run before written is replaced.
        if (written.IfAlive is { } former && former != Ui.Selected) former.Turn(caret: false);
        written = Ui.Selected as TextField;
        if (written is { Alive: true, IsActive: true }) written.Write(Input.Typed);
        else ArrowKeys.Update();
        // Take comes last in the condition, so Enter is used up only if the selected control
        // answers to it.
        if (Ui.Selected is { Alive: true, IsActive: true } selected && !Input.IsMouseLocked
            && selected.Answers(Hook.Submitted) && (Input.Take(Key.Enter) || Input.Take(Key.PadEnter)))
            selected.Tell(Hook.Submitted, mouse);
    }

    public static void Clear()
    {
        fingers.Clear();
        mouse.Over = null;
        mouse.Pressed = null;
        mouse.Clicking = null;
        mouse.Dragging = null;
        mouse.IsDown = false;
        isMouseAside = false;
        Ui.Selected = null;
        written = null;
        Ui.FollowsKeys = false;
    }

    private static void FollowMouse()
    {
        if (Input.IsMouseLocked)
        {
            // A locked mouse has no place to let go over, so the press ends without a click.
            if (mouse.IsDown) Release(mouse, null, taps: false);
            Hover(mouse, null);
            return;
        }
        Move(mouse, Input.MousePosition);
        if (mouse.Move != default || Input.WasPressed(Key.MouseLeft))
        {
            Ui.FollowsKeys = false;
            isMouseAside = false;
        }
        var graphic = isMouseAside ? null : UiTree.Hit(mouse.Position);
        Hover(mouse, graphic);
        if (!mouse.IsDown && Input.WasPressed(Key.MouseLeft))
        {
            Press(mouse, graphic);
            // Nobody in the world shall answer to a press that met a control.
            if (mouse.Pressed != null || mouse.Clicking != null) Input.Take(Key.MouseLeft);
        }
        else if (mouse.IsDown) Drag(mouse);
        // Not an else: a button pressed and let go within one frame still gets both its press and
        // its release.
        if (mouse.IsDown && !Input.IsHeld(Key.MouseLeft)) Release(mouse, graphic, taps: true);
    }

    /// <summary>Where the mouse was left, nothing is lit until it is used again.</summary>
    private static void FollowFingers()
    {
        Ui.FollowsKeys = false;
        // A mouse that is held stays in play, so its press can go on once the fingers are gone.
        isMouseAside = !mouse.IsDown;
        if (isMouseAside) Hover(mouse, null);
        foreach (var touch in Input.Touches) Follow(touch);
    }

    private static void Follow(Touch touch)
    {
        Pointer? finger = null;
        foreach (var known in fingers) if (known.Id == touch.Id + 1) finger = known;
        // One is added because 0 is the mouse; touch 0 becomes pointer 1. Pointers stay in the
        // list and are found again by number.
        if (finger == null) fingers.Add(finger = new() { Id = touch.Id + 1 });

        Move(finger, touch.Position);
        var graphic = UiTree.Hit(touch.Position);
        if (touch.Phase == TouchPhase.Began)
        {
            // Position still held the place of an earlier touch or zero, so the difference is a
            // jump and no movement.
            finger.Move = default;
            Hover(finger, graphic);
            Press(finger, graphic);
            return;
        }
        Hover(finger, graphic);
        Drag(finger);
        if (touch.Phase is not (TouchPhase.Ended or TouchPhase.Cancelled)) return;
        Release(finger, graphic, taps: touch.Phase == TouchPhase.Ended);
        // A lifted finger is over nothing, unlike a mouse, which keeps hovering after its release.
        Hover(finger, null);
    }

    private static void Move(Pointer pointer, Vector2 to)
    {
        pointer.Move = to - pointer.Position;
        pointer.Position = to;
    }

    private static void Hover(Pointer pointer, Graphic? graphic)
    {
        var over = Nearest(graphic, Hook.PointerEntered | Hook.PointerLeft);
        if (pointer.IsDown && over != pointer.Pressed) over = null;         // others wait until it is let go
        if (over == pointer.Over) return;
        var left = pointer.Over;
        // Stored before anyone is told, so that handlers already see the new state.
        pointer.Over = over;
        Tell(left, Hook.PointerLeft, pointer);
        Tell(over, Hook.PointerEntered, pointer);
    }

    private static void Press(Pointer pointer, Graphic? graphic)
    {
        pointer.IsDown = true;
        pointer.IsDrag = false;
        pointer.PressedAt = pointer.Position;
        pointer.Camera = graphic?.Canvas?.Root is { IsInWorld: true } canvas ? canvas.Camera ?? Camera.Main : null;
        // The three can differ: for a button in a scroll view, the button may be pressed and
        // clicked while the view is dragged.
        pointer.Pressed = Nearest(graphic, Hook.PointerDown);
        pointer.Clicking = Nearest(graphic, Hook.PointerClicked);
        pointer.Dragging = Nearest(graphic, Hook.PointerDragged);
        // A press beside the controls gives null and so clears the selection.
        Ui.Selected = graphic?.Above<Control>();
        Tell(pointer.Pressed, Hook.PointerDown, pointer);
    }

    private static void Drag(Pointer pointer)
    {
        if (pointer.Dragging == null || pointer.Move == default) return;
        if (!pointer.IsDrag)
        {
            // Something that is itself both pressed and dragged follows at once; only a pull taken
            // over by another object has to pass the distance first.
            if (pointer.Dragging != pointer.Pressed)
            {
                // 8 units are 8 pixels on a screen 720 high and 16 on one of 1440.
                var distance = DragDistance * Screen.Height / 720;
                if (Vector2.DistanceSquared(pointer.Position, pointer.PressedAt) < distance * distance) return;
                // A list is being pulled: the button under the finger is let go.
                Tell(pointer.Pressed, Hook.PointerUp, pointer);
                // Release will now send PointerUp to the dragged object, which ScrollView needs to
                // end its hold, and the button gets no click.
                pointer.Pressed = pointer.Dragging;
                pointer.Clicking = null;
            }
            pointer.IsDrag = true;
        }
        Tell(pointer.Dragging, Hook.PointerDragged, pointer);
    }

    private static void Release(Pointer pointer, Graphic? graphic, bool taps)
    {
        var pressed = pointer.Pressed;
        var clicking = pointer.Clicking;
        // All is cleared before the hooks go out, so a handler finds the pointer free. The copies
        // above still name the targets.
        pointer.IsDown = false;
        pointer.Pressed = null;
        pointer.Clicking = null;
        pointer.Dragging = null;
        Tell(pressed, Hook.PointerUp, pointer);
        // Counts as a click only if the pointer is let go over the object it was pressed on.
        if (taps && clicking != null && Nearest(graphic, Hook.PointerClicked) == clicking) Tell(clicking, Hook.PointerClicked, pointer);
    }

    /// <summary>The first object from here upwards with a component that answers.</summary>
    private static SceneObject? Nearest(Graphic? graphic, Hook hook)
    {
        for (var at = graphic?.Object; at != null; at = at.Parent)
            foreach (var component in at.Components)
                if (component is UiComponent { IsActive: true } answering && answering.Answers(hook)) return at;
        return null;
    }

    private static void Tell(SceneObject? target, Hook hook, Pointer pointer)
    {
        // The target may have been destroyed since it was remembered, or there may be none.
        if (!target.Alive) return;
        foreach (var component in target.Components)
            if (component is UiComponent { IsActive: true } answering && answering.Answers(hook)) answering.Tell(hook, pointer);
    }
}
