namespace Zumel.Sandbox;

// Fills and empties the field, and shares out opponents.
public partial class SandboxDirector
{
    private const int SpotsTried = 36;              // for each object
    private const float ItemSpacing = 0.7f;         // m
    private const float FighterGap = 0.5f;          // m between two fighters of a batch
    private const float ItemLift = 0.04f;           // m above the ground
    private const float UsualPlayerHeight = 2;      // m

    /// <summary>From each target to the one fighter who attacks it.</summary>
    private readonly Dictionary<SandboxActor, SandboxActor> reservations = [];

    /// <summary>Places a batch where the player looks, and tells how many found room.</summary>
    public int Spawn(SandboxEntry? entry, int count)
    {
        LastRequirement = "";
        if (!SessionActive || Catalog is not { } catalog || entry?.template is not { } template || View is not { } view) return 0;

        var isItem = entry.kind == SandboxKind.Item;
        var free = isItem ? catalog.maximumItems - items.Count : catalog.maximumActors - actors.Count;
        if (free <= 0)
        {
            LastRequirement = "Нет места для новых объектов";
            Changed.Call();
            return 0;
        }

        var ground = new SpawnGround(view.Object, Player!.Object);
        var size = SizeOf(entry);
        var radius = isItem ? 0 : template.Need<SandboxActor>().radius * size;
        var batch = Math.Min(Math.Clamp(count, 1, catalog.maximumBatch), free);
        var placed = 0;
        for (var i = 0; i < batch; i++)
        {
            if (FirstSpot(from: i) is not { } spot) continue;
            var thing = template.Clone(objects);
            thing.Name = entry.title + " (песочница)";
            thing.Place(spot, Rotation.Look(-ground.Facing));
            if (isItem) AddItem(thing, entry);
            else AddFighter(thing.Need<SandboxActor>(), entry.kind, size);
            placed++;
        }

        if (placed == 0) LastRequirement = "Нет свободного места";
        ActorChanged();
        return placed;

        Vector3? FirstSpot(int from)
        {
            if (isItem) return First(from, k => ground.ForItem(ground.Spiral(k, ItemSpacing), template));
            return FirstForFighter(from, true, true) ?? FirstForFighter(from, false, true) ?? FirstForFighter(from, false, false);
        }

        Vector3? FirstForFighter(int from, bool inSight, bool inReach) =>
            First(from, k => ground.ForFighter(ground.Spiral(k, 2 * radius + FighterGap), radius, actors, inSight, inReach));

        static Vector3? First(int from, Func<int, Vector3?> spotAt) =>
            Enumerable.Range(from, SpotsTried).Select(spotAt).FirstOrDefault(spot => spot != null);
    }

    private float SizeOf(SandboxEntry entry)
    {
        if (entry.kind != SandboxKind.Snowman) return entry.kind == SandboxKind.Dad ? DadScale : 1;
        var boyHeight = Inventory.IfAlive?.Get<SnowmanActivity>()?.PlayerHeight ?? UsualPlayerHeight;
        return SnowmanSpellReceiver.ScaleForDiameter(entry.template!, SnowmanActivity.ReadyHeightRatio * boyHeight);
    }

    private void AddFighter(SandboxActor actor, SandboxKind kind, float size)
    {
        actors.Add(actor);
        actor.Initialize(this, kind, size);
        if (kind == SandboxKind.Dad) Dress(actor);
    }

    private void AddItem(SceneObject thing, SandboxEntry entry)
    {
        if (thing.Get<InventoryItem>() is { } item)
        {
            item.EnsureSnowSupport();
            item.PickupLocked = false;
            item.SetQuantity(1);
        }
        if (thing.Get<WaterBucketItem>() is { } bucket)
        {
            if (entry.id == WaterBucketItem.WaterId || entry.hotWater) bucket.SetFilled(true);
            if (entry.hotWater) bucket.Heat();
        }

        var seen = thing.AllBelow<Visual>().FindAll(visual => visual is not Particles);
        if (seen.Count > 0) thing.Position += Vector3.Up * (thing.Position.Y + ItemLift - seen.Min(visual => visual.Bounds.Min.Y));
        if (thing.Get<Body>() is { } body)
        {
            body.IsKinematic = false;
            body.HasGravity = true;
            body.Position = thing.Position;
        }
        items.Add(thing);
    }

    /// <summary>Removes all that was spawned, wherever it has got to.</summary>
    public void Clear()
    {
        ChasePlayer = false;
        BattleRunning = false;
        reservations.Clear();
        foreach (var actor in actors) actor.Object.Destroy();
        foreach (var item in items) item.Destroy();
        actors.Clear();
        items.Clear();
        foreach (var rest in objects.Children.ToArray()) rest.Destroy();

        LastRequirement = "";
        Changed.Call();
    }

    /// <summary>The nearest opponent whom nobody else attacks.</summary>
    public SandboxActor? AcquireTarget(SandboxActor attacker)
    {
        ReleaseTarget(attacker);
        SandboxActor? nearest = null;
        var least = float.PositiveInfinity;
        foreach (var other in actors)
        {
            if (!other.CanBeTargeted || other.Kind == attacker.Kind || attacker.PassesOver(other)) continue;
            if (reservations.TryGetValue(other, out var rival) && rival.Alive) continue;

            var distance = Vector3.DistanceSquared(other.Object.Position, attacker.Object.Position);
            if (distance >= least) continue;
            least = distance;
            nearest = other;
        }
        if (nearest != null) reservations[nearest] = attacker;
        return nearest;
    }

    public void ReleaseTarget(SandboxActor attacker)
    {
        foreach (var (target, holder) in reservations)
            if (holder == attacker || !holder.Alive || !target.Alive) reservations.Remove(target);
    }
}
