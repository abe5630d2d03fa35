namespace Zumel.Pranks;

/// <summary>The cushion itself. Sat on, it goes flat, and stays so until the boy takes it back.</summary>
public class WhoopeeCushion : InventoryUseTarget
{
    private const float FlattenSeconds = 0.25f;
    private static readonly Vector3 flat = new(1.035f, 0.22f, 1.035f);      // of its full size

    public SceneObject? visual;

    private Vector3 inflatedScale = Vector3.One;
    private double pressedAt = -1;

    public WhoopeeCushionSeat? Seat { get; private set; }
    public bool Spent => pressedAt >= 0;

    public override bool Available => IsActive && Seat is { Alive: true, Occupied: false };
    public override string ActionLabel => "Взять";

    protected override void Created() => inflatedScale = visual.IfAlive?.LocalScale ?? Vector3.One;

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        return Seat.Alive && Seat.TryTake(inventory, out message);
    }

    public void Place(WhoopeeCushionSeat seat)
    {
        ResetAfterPickup();
        Seat = seat;
    }

    public bool Press()
    {
        if (!Seat.Alive || Spent) return false;
        pressedAt = Time.Now;
        return true;
    }

    public void ResetAfterPickup()
    {
        Seat = null;
        pressedAt = -1;
        visual.IfAlive?.LocalScale = inflatedScale;
    }

    protected override void LateFrame()
    {
        if (!Spent) return;
        visual.IfAlive?.LocalScale = inflatedScale * Vector3.Lerp(Vector3.One, flat, Maths.Smooth(Time.Since(pressedAt) / FlattenSeconds));
    }
}
