namespace Zumel.World;

/// <summary>Everything that can be carried, as templates "items/" + id, and what of it lies about.</summary>
internal static class ItemObjects
{
    private const int PileWidth = 4;            // things of a pile side by side; the others lie on them
    private const float FastestTip = 5;         // m/s, as a long thing tumbles
    private static readonly Vector3 leastSolid = new(0.12f, 0.05f, 0.12f);     // so that small things can be aimed at and lie still

    [AtStart]
    private static void Define()
    {
        foreach (var kind in ItemKind.All) Resources.Define("items/" + kind.Id, () => Make(kind));
    }

    public static InventoryItem Template(string id) => Resources.Load<SceneObject>("items/" + id)!.Need<InventoryItem>();

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Items");
        foreach (var find in plan.Items)
        {
            if (!ItemKind.Of(find.Id).LiesAbout) continue;
            var pile = new InventoryItem[find.Count];
            for (var i = 0; i < pile.Length; i++)
            {
                pile[i] = Lay(all, find, i).Need<InventoryItem>();
                if (i < PileWidth) continue;
                InventoryItem[] under = [.. pile.Take(i).Where((_, other) => other % PileWidth == i % PileWidth)];
                pile[i].Object.Add(new PiledItem { under = under, layerHeight = ItemKind.Of(find.Id).Size.Y });
            }
        }
    }

    /// <summary>One thing where the plan has it.</summary>
    public static SceneObject Lay(SceneObject parent, Find find, int placeInPile = 0)
    {
        var size = ItemKind.Of(find.Id).Size;
        var item = Template(find.Id).Object.Clone(parent);
        item.Place(find.Position + find.Rotation * InPile(size, placeInPile, find.Count), find.Rotation);
        if (find.Hangs) item.Rotation = Rotation.Look(Vector3.Up, find.Rotation * Vector3.Forward);
        if (find.Leans)
        {
            Lean(item, size.Z);
            item.Add<StandingItem>();
        }
        item.Need<Body>().IsKinematic = true;           // it lies or hangs as it was left, until somebody takes it
        return item;
    }

    /// <summary>Its head stands on the ground, its end rests on the wall.</summary>
    private static void Lean(SceneObject item, float length)
    {
        var away = item.Forward;
        var end = (Vector3.Up - 0.32f * away).Normalized;
        item.Place(item.Position + end * (length / 2), Rotation.Look(-end, away));
    }

    /// <summary>Several lie in layers, side by side.</summary>
    private static Vector3 InPile(Vector3 size, int i, int count) =>
        count == 1 ? default : new((i % PileWidth - (Math.Min(count, PileWidth) - 1) / 2f) * (size.X + 0.02f), i / PileWidth * size.Y, 0);

    private static SceneObject Make(ItemKind kind)
    {
        var item = new SceneObject(kind.Name);
        var look = Look(kind, item);
        var isSnow = kind.Id is ItemIds.Snowball or ItemIds.SnowBoulder;
        var body = item.Add(new Body { Mass = kind.Mass, AngularDamping = 0.5f, IsSmooth = true, GivesWay = !isSnow });
        if (!kind.IsRound) body.MaxAngularSpeed = MathF.Min(body.MaxAngularSpeed, FastestTip / (look.Size.Length() / 2));
        if (kind.Content != null) body.Locks = BodyLock.Turn;     // or a full bucket lands upside down
        if (kind.IsRound) item.Add(new SphereShape { Radius = kind.Size.Y / 2, Center = look.Center });
        else item.Add(new BoxShape { Size = Vector3.Max(look.Size, leastSolid), Center = look.Center });
        item.Add(new InventoryItem
        {
            itemId = kind.Id,
            displayName = kind.Name,
            icon = Icon(kind.Id),
            iconBadge = kind.Badge,
            maxStack = kind.Stack,
            inventoryLimit = kind.Limit,
        });
        if (kind.Hit != Blow.Lightly) item.Add(new ThrownImpactSettings { mass = kind.Mass, knockDown = kind.Hit == Blow.Fells });
        if (kind.Id == ItemIds.Snowball) item.Add(new SnowballProjectile { impactPrefab = SnowObjects.Burst() });
        if (kind.Id == ItemIds.SnowBoulder) item.Add(new SnowballProjectile { impactPrefab = SnowmanObjects.BoulderBurst() });
        if (kind.Id == ItemIds.EmptyBucket) BucketObjects.Equip(item);
        if (kind.Id == ItemIds.RottenPickle) item.Add<RottenCucumberGrounding>();
        return item;
    }

    private static Sprite? Icon(string id) => Resources.LoadAll<Sprite>("icons").Find(i => i.Name == id);

    /// <summary>Its model, which rests on its origin. Vessels are empty.</summary>
    public static Bounds Look(ItemKind kind, SceneObject parent)
    {
        if (kind.Id == ItemIds.SnowBoulder) return SnowmanObjects.Boulder(parent, kind.Size);
        var model = Resources.Load<Model>("models/" + kind.Id) ?? throw new InvalidDataException($"The item '{kind.Id}' has no model.");
        var look = model.Template.Clone(parent);
        look.Name = "Look";
        if (kind.Id == ItemIds.Snowball) look.Below<MeshVisual>(inactiveToo: true)!.Materials = [SnowObjects.PackedSnow];
        if (kind.Content != null) look.Find(kind.Content)!.IsEnabled = false;
        Bounds? all = null;
        foreach (var part in look.AllBelow<MeshVisual>(inactiveToo: true))
        {
            var at = part.Object == look ? Vector3.Zero : part.Object.LocalPosition;
            var bounds = new Bounds(part.Mesh!.Bounds.Center + at, part.Mesh.Bounds.Size);
            if (all is { } before) bounds.Include(before);
            all = bounds;
        }
        return all!.Value;
    }
}
