namespace Zumel;

/// <summary>An on-screen stick: turns the drag of the one finger that holds it into a direction of length 1 at most.</summary>
public class Joystick : UiComponent
{
    public float handleRange = 1;       // how far the handle travels, in halves of the plate
    public float deadZone;
    public AxisOptions axisOptions;
    public bool snapX;
    public bool snapY;
    public UiRect background = null!;
    public UiRect handle = null!;

    protected Vector2 input;
    protected Vector2 dragOffset;
    protected float magnitude;
    private int? pointerId;

    public float HandleRange { get => handleRange; set => handleRange = MathF.Abs(value); }
    public float DeadZone { get => deadZone; set => deadZone = MathF.Abs(value); }
    public AxisOptions AxisOptions { get => axisOptions; set => axisOptions = value; }
    public bool SnapX { get => snapX; set => snapX = value; }
    public bool SnapY { get => snapY; set => snapY = value; }

    public Vector2 Direction => new(Horizontal, Vertical);
    public float Horizontal => snapX ? Snap(input.X, AxisOptions.Horizontal) : input.X;
    public float Vertical => snapY ? Snap(input.Y, AxisOptions.Vertical) : input.Y;

    protected override void FirstFrame()
    {
        HandleRange = handleRange;
        DeadZone = deadZone;
        if (Canvas == null) Log.Error("The Joystick is not placed inside a canvas", this);
        var middle = new Vector2(0.5f);
        background.Pivot = middle;
        handle.AnchorLow = middle;
        handle.AnchorHigh = middle;
        handle.Pivot = middle;
        handle.Position = default;
    }

    protected override void PointerDown(Pointer p)
    {
        if (pointerId != null) return;
        pointerId = p.Id;
        PointerDragged(p);
    }

    protected override void PointerDragged(Pointer p)
    {
        if (p.Id != pointerId || Canvas == null || !background.ToLocal(p.Position, out var at)) return;
        var plate = background.Local;
        var radius = new Vector2(plate.Width, plate.Height) / 2;
        input = (at - plate.Center - dragOffset) / radius;
        if (axisOptions == AxisOptions.Horizontal) input.Y = 0;
        if (axisOptions == AxisOptions.Vertical) input.X = 0;
        magnitude = input.Length();
        HandleInput(magnitude, magnitude > 1e-5f ? input / magnitude : default);
        handle.Position = input * radius * handleRange;
    }

    protected override void PointerUp(Pointer p) { if (p.Id == pointerId) ResetJoystick(); }
    protected override void Disabled() => ResetJoystick();

    protected virtual void HandleInput(float magnitude, Vector2 normalised)
    {
        if (magnitude <= deadZone) input = default;
        else if (magnitude > 1) input = normalised;
    }

    public virtual void ResetJoystick()
    {
        pointerId = null;
        input = default;
        dragOffset = default;
        magnitude = 0;
        handle.Position = default;
    }

    // With both axes snapped the stick knows eight directions.
    private float Snap(float value, AxisOptions axis)
    {
        if (value == 0) return 0;
        if (axisOptions != AxisOptions.Both) return MathF.Sign(value);
        const float HalfSector = 22.5f;         // degrees
        var fromUp = float.RadiansToDegrees(MathF.Abs(MathF.Atan2(input.X, input.Y)));
        var fromLevel = MathF.Abs(fromUp - 90);
        var isFlat = (axis == AxisOptions.Horizontal ? 90 - fromLevel : fromLevel) < HalfSector;
        return isFlat ? 0 : MathF.Sign(value);
    }
}
