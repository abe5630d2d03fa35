namespace Zumel.Pranks;

/// <summary>The hole of the outhouse, which never runs out. It has no shape to hit: he must look down into it.</summary>
public class ToiletPoopSource : InventoryUseTarget
{
    private const float LeastSteepness = 0.12f;     // downward share of his look
    private const float BehindRim = 0.06f;          // m that the opening may lie behind what he looks at
    private const float Narrowest = 0.01f;          // m

    private static readonly List<ToiletPoopSource> sources = [];

    public InventoryItem? definition;
    public Vector2 openingRadii = new(0.224f, 0.27f);       // m along its x and z

    public override float InteractionDistance => 3;
    public override AimTurn AimTurn => AimTurn.Outhouse;
    public override bool Available => IsActive && definition.Alive;
    public override string ActionLabel => "";
    public override string GetInteractionVerb(PlayerInventory inventory) => "Взять";

    protected override void Enabled()
    {
        base.Enabled();
        sources.Add(this);
    }

    protected override void Disabled()
    {
        sources.Remove(this);
        base.Disabled();
    }

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        if (!Available || inventory is not { Alive: true, CanControl: true }) return false;
        if (!inventory.TryGrantStack(definition!, 1, int.MaxValue))
        {
            message = PlayerInventory.NoRoom;
            return false;
        }
        inventory.SelectItem(definition!.itemId);
        return true;
    }

    /// <summary>Who holds a full bucket over it means the seat, and takes nothing while he pours.</summary>
    public override InventoryUseTarget? ClaimAim(PlayerInventory inventory, Shape? hit, float distance, InventoryUseTarget? found)
    {
        if (!TryAim(hit, distance, inventory.View, out var source)) return found;
        var isPouring = inventory.Get<WaterBucketPour>() is { IsPouring: true };
        return isPouring || WaterBucketPour.CanPourOn(found, inventory) ? found : source;
    }

    /// <summary>The nearest opening under the middle of the screen that <paramref name="nearest"/> does not cover.</summary>
    public static bool TryAim(Shape? nearest, float distance, Camera? view, out ToiletPoopSource? target)
    {
        target = null;
        if (!view.Alive) return false;
        var best = nearest != null ? distance + BehindRim : float.PositiveInfinity;
        foreach (var source in sources)
        {
            if (!source.Available || source.DistanceAlong(view.CenterRay()) is not { } away || away > best) continue;
            target = source;
            best = away;
        }
        return target != null;
    }

    private float? DistanceAlong(Ray ray)
    {
        var steepness = -Vector3.Dot(ray.Direction, Object.Up);
        if (steepness < LeastSteepness) return null;
        var away = Vector3.Dot(ray.From - Object.Position, Object.Up) / steepness;
        if (away <= 0 || away > InteractionDistance) return null;
        var met = Object.PointToLocal(ray.From + ray.Direction * away);
        return (new Vector2(met.X, met.Z) / Vector2.Max(openingRadii, new(Narrowest))).LengthSquared() <= 1 ? away : null;
    }
}
