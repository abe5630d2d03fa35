namespace Zumel;

/// <summary>The iron door of the kitchen stove. It also decides what a look at the stove means: door, firebox, pot or burner.</summary>
public class StoveFireboxDoor : Component
{
    public const float Range = 4.3f;            // m from which the stove is used

    private const float LoadingShare = 0.65f;   // of the way open
    private const float AroundPot = 0.21f;      // m of the hob that count as the pot, or as the burner

    // In the stove's own metres.
    private const float HobHeight = 1.23f;
    private static readonly Bounds mouth = new(new(0.09f, 0.68f, 0.9f), new(1.4f, 0.9f, 1.2f));

    public SceneObject? hinge;
    public Shape? leaf;
    public Shape? fireboxBack;
    public float openAngle = 105;
    public float degreesPerSecond = 220;
    public SoundClip? openClip;
    public SoundClip? closeClip;

    private Quaternion closedRotation;
    private float angle;
    private bool open;
    private LegacyDoorUseTarget? hand;
    private HouseStoveTarget? fuel;
    private BorschtCooking? pot;
    private BucketBoilingStation? burner;

    public bool IsOpen => open;
    public float OpenFraction => MathF.Abs(angle / openAngle);
    public bool CanLoadFirewood => open && OpenFraction >= LoadingShare;

    protected override void Created()
    {
        if (hinge == null || leaf == null || fireboxBack == null)
        {
            IsEnabled = false;
            return;
        }
        closedRotation = hinge.LocalRotation;
        hand = new LegacyDoorUseTarget();
        hand.Bind(this);
        Object.Add(hand);
    }

    protected override void FirstFrame()
    {
        var stove = Get<HouseHeating>();
        fuel = fireboxBack!.Get<HouseStoveTarget>();
        pot = Scenes.FindAll<BorschtCooking>(inactiveToo: true).Find(found => found.heating == stove);
        burner = Scenes.FindAll<BucketBoilingStation>(inactiveToo: true).Find(found => found.stove == stove);
    }

    public void Toggle()
    {
        open = !open;
        if (open) Sound.PlayAt(openClip, hinge!.Position);
    }

    protected override void Frame()
    {
        var next = Maths.Towards(angle, open ? openAngle : 0, degreesPerSecond * Time.Delta);
        if (next == angle) return;
        angle = next;
        hinge!.LocalRotation = closedRotation * Rotation.About(Vector3.Up, angle);
        if (angle == 0) Sound.PlayAt(closeClip, hinge.Position);
    }

    /// <summary>What he means who looks along <paramref name="ray"/> at <paramref name="hit"/>. Another thing's target stays as it is.</summary>
    public InventoryUseTarget? Focus(Ray ray, Shape? hit, float distance, InventoryItem? held, InventoryUseTarget? direct)
    {
        var isAnothers = direct != null && direct != hand && direct != fuel;
        if (!IsActive || hit == null || distance > Range || isAnothers) return direct;
        var feeds = open && held?.ItemId == ItemIds.Firewood;
        var door = feeds && !CanLoadFirewood ? null : hand;     // pressing on for his first log, he would shut it again
        if (hit == leaf) return door;
        if (!hit.Object.IsBelow(Object)) return direct;

        var point = ray.From + ray.Direction * distance;
        var local = Object.PointToLocal(point);
        if (local.Y > HobHeight && IsBeside(pot, point)) return pot;
        if (local.Y > HobHeight && IsBeside(burner, point)) return burner;
        if (hit == fireboxBack || mouth.Contains(local)) return feeds && CanLoadFirewood && fuel != null ? fuel : door;
        return direct == hand ? null : direct;
    }

    private static bool IsBeside(InventoryUseTarget? target, Vector3 point) =>
        target is { Alive: true, Available: true } && target.Get<BoxShape>() is { IsEnabled: true, Bounds: var box }
        && new Bounds(box.Center, box.Size + new Vector3(2 * AroundPot)).Contains(point);
}
