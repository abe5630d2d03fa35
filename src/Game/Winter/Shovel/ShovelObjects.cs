namespace Zumel.World;

/// <summary>The snow shovel in the boy's hands. In its own space it stands upright, its edge below.</summary>
internal static class ShovelObjects
{
    public const string HeapName = "Snow heap";
    private const float EdgeBelow = 0.95f;      // m from the origin to the cutting edge
    private const float ModelEdge = 1.055f;     // and in the model
    private const float Width = 0.72f;          // m of the blade
    private const float Scale = 0.8f;
    private const float ShaftAbove = 0.09f;     // m above the ground, in the model
    private static readonly Vector3 load = new(0, -0.7f, 0.03f);

    public static void Build(SceneObject pivot)
    {
        // Before his eyes: the blade ahead and low, the handle at his right hip.
        var edge = new Vector3(0.3f, -0.02f, 1.72f);
        var shaft = new Vector3(0.2f, -0.42f, -0.88f).Normalized;
        var shovel = new SceneObject("Held " + ItemIds.SnowShovel, pivot) { IsEnabled = false, LocalScale = new(Scale) };
        shovel.LocalRotation = Rotation.Look(new Vector3(-0.12f, 1, 0).Along(shaft), shaft);
        shovel.LocalPosition = edge + shaft * (EdgeBelow * Scale);

        var look = Resources.Load<SceneObject>("models/" + ItemIds.SnowShovel)!.Clone(shovel);
        look.LocalPosition = new(0, ModelEdge - EdgeBelow, 0);
        look.LocalRotation = Rotation.Euler(90, 0, 0);
        shovel.Add(new InventoryHeldView { itemIds = [ItemIds.SnowShovel], visualInstance = shovel });

        HeldObjects.Fist(shovel, new(0, 0.42f, ShaftAbove), -Vector3.Up);
        HeldObjects.Fist(shovel, new(0, 0.02f, ShaftAbove), -Vector3.Up, isLeft: true);

        Heap(shovel);
        shovel.Add(new ShovelBladeContact { edgeLeft = Point(shovel, -Width / 2), edgeRight = Point(shovel, Width / 2) });
        shovel.Add(new ShovelSnowChunks
        {
            bladeMesh = CarryingFace(shovel),
            loadCenter = load,
            loadArea = new(0.5f, 0.26f),
            chunkCount = 12,
            chunkSize = new(0.1f, 0.17f),
            chunkPrefab = Lump(),
            carriedMaterial = HeldObjects.InHand(SnowObjects.PackedSnow),
            chunkShapes = [.. Enumerable.Range(0, 4).Select(LumpShape)],
        });
    }

    private static SceneObject Point(SceneObject shovel, float aside) =>
        new("Cutting edge", shovel) { LocalPosition = new(aside, -EdgeBelow, 0) };

    /// <summary>A ridge of lumps along the edge, highest in the middle.</summary>
    private static void Heap(SceneObject shovel)
    {
        const int lumps = 7;
        var heap = new SceneObject(HeapName, shovel) { IsEnabled = false, LocalPosition = new(0, -EdgeBelow, 0) };
        for (var i = 0; i < lumps; i++)
        {
            var across = i / (lumps - 1f) - 0.5f;
            var size = 0.34f - 0.5f * across * across;
            var lump = new SceneObject("Lump", heap) { LocalPosition = new(across * Width, 0.05f + 0.04f * (i % 2), 0.03f) };
            lump.LocalScale = size * new Vector3(0.9f, 1.25f, 0.7f);
            lump.Add(new MeshVisual { Mesh = LumpShape(i), Materials = [SnowObjects.PackedSnow] });
        }
    }

    /// <summary>Unseen: where lumps come to lie.</summary>
    private static MeshVisual CarryingFace(SceneObject shovel)
    {
        var along = ShovelSnowChunks.Tangent * 0.25f;
        var aside = new Vector3(Width / 2 - 0.04f, 0, 0);
        Vector3[] corners = [load - aside - along, load - aside + along, load + aside + along, load + aside - along];
        return new SceneObject("Carrying face", shovel).Add(new MeshVisual
        {
            IsHidden = true,
            Mesh = new Mesh { Name = "Carrying face", Points = corners, Faces = [[0, 2, 1, 0, 3, 2]] },
        });
    }

    private static SceneObject Lump()
    {
        var lump = new SceneObject("Snow lump") { Layer = Physics.PassedLayer };     // in flight it would take his aim off the snow
        new SceneObject("Look", lump).Add(new MeshVisual { Mesh = LumpShape(0), Materials = [SnowObjects.PackedSnow], CastsShadow = false });
        lump.Add(new SphereShape { Radius = 0.4f });
        return lump;
    }

    /// <summary>Before his eyes, so finely rounded.</summary>
    private static Mesh LumpShape(int seed) => SnowObjects.LumpShape(seed, rows: 12);
}
