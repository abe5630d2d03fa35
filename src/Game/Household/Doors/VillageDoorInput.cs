namespace Zumel.Interaction;

/// <summary>The key and the tap by which a door is used where the boy has no inventory.</summary>
internal sealed class VillageDoorInput(Shape leaf)
{
    private const float LongestTap = 0.35f;     // s
    private const float Slop = 12;              // pixels that a tap may move
    private const float SlopShare = 0.015f;     // or this share of the screen's smaller side

    private Camera? view;
    private int touchId = -1;
    private Vector2 touchStart;
    private double touchTime;

    public void Drop() => touchId = -1;

    public bool WasUsed(float reach)
    {
        if (Time.Scale <= 0 || Controller.instance is { AcceptsGameplayInput: false })
        {
            Drop();
            return false;
        }
        view = view.IfAlive ?? Camera.Main;
        if (view == null) return false;
        var isTapped = WasTapped(reach);
        return isTapped || Input.IsMouseLocked && Input.WasPressed(Key.E) && IsTarget(view.CenterRay(), reach) && Input.Take(Key.E);
    }

    private bool WasTapped(float reach)
    {
        var slop = MathF.Max(Slop, SlopShare * MathF.Min(Screen.Width, Screen.Height));
        var isThere = false;
        var isTapped = false;
        foreach (var touch in Input.Touches)
        {
            if (touch.Phase == TouchPhase.Began && touchId < 0 && IsOnLeaf(touch.Position, reach))
            {
                touchId = touch.Id;
                touchStart = touch.Position;
                touchTime = Time.RealNow;
            }
            if (touch.Id != touchId) continue;
            var hasMoved = Vector2.Distance(touch.Position, touchStart) > slop;
            var isLost = touch.Phase == TouchPhase.Cancelled || hasMoved || Time.RealSince(touchTime) > LongestTap;
            if (!isLost && touch.Phase == TouchPhase.Ended) isTapped = IsOnLeaf(touch.Position, reach);
            isThere = !isLost && touch.Phase != TouchPhase.Ended;
        }
        if (!isThere) Drop();
        return isTapped;
    }

    private bool IsOnLeaf(Vector2 point, float reach) => !IsControl(point) && IsTarget(view!.RayAt(point), reach);

    private static bool IsControl(Vector2 point) => Ui.IsControlAt(point) || Ui.At(point)?.Above<Joystick>() != null;

    private bool IsTarget(Ray ray, float reach) => Physics.CastRay(ray.From, ray.Direction, reach, out var hit) && hit.Shape == leaf;
}
