using Zumel.Inventory;
using Zumel.Snowballs;
using Zumel.Winter;

namespace Zumel.World;

/// <summary>What the boy sees in his hands, one view for each kind of thing.</summary>
internal static class HeldObjects
{
    public static void Build(SceneObject eye, SceneObject boy)
    {
        var pivot = new SceneObject("Held item motion pivot (editable)", eye);
        pivot.Add<HeldItemMotion>();
        foreach (var kind in ItemKind.All)
            if (kind.Id == "snow_shovel") Shovel(pivot);
            else View(pivot, kind);
        boy.Need<SnowballThrowMotion>().ballView = pivot.Child("Held snowball");
        boy.Need<SnowballEquipment>().makerView = Scoop(pivot.Child("Held snowball_maker")!);

        var arms = Resources.Load<SceneObject>("models/boy_hands")!.Clone(eye);
        arms.LocalPosition = new(0, -2.15f, -0.12f);
        foreach (var visual in arms.AllBelow<Visual>(inactiveToo: true)) visual.CastsShadow = false;
        boy.Add(new BoyHands { skeleton = arms.Below<Skeleton>(inactiveToo: true)!, inventory = boy.Need<PlayerInventory>() });
    }

    private static void View(SceneObject pivot, ItemKind kind)
    {
        var view = new SceneObject("Held " + kind.Id, pivot) { IsEnabled = false };
        var look = new SceneObject("Thing", view);
        var bounds = ItemObjects.Look(kind, look);
        foreach (var visual in look.AllBelow<Visual>(inactiveToo: true)) visual.CastsShadow = false;
        view.Add(new InventoryHeldView { itemIds = Ids(kind), visualInstance = look });

        var (size, middle) = (bounds.Size, bounds.Center);
        switch (kind.Hold)
        {
            case Hold.Palm:         // it lies on the open hand
                Pose(view, new(0.3f, -0.34f - size.Y / 2, 0.82f), new(4, -8, 0));
                look.LocalPosition = new Vector3(0, size.Y / 2, 0) - middle;
                look.LocalRotation = Quaternion.Identity;
                Grip(view, new(0, 0, 0), Rotation.Look(Vector3.Forward, Vector3.Right), 0, 0.5f);
                break;
            case Hold.Fist:         // held by its middle, upright
            case Hold.Tool:         // held by the end of its handle, its head up and ahead
                Pose(view, new(0.34f, -0.36f, 0.78f), new(0, 0, 0));
                var share = kind.Hold == Hold.Tool ? -0.32f : 0;
                look.LocalRotation = Rotation.Euler(kind.Hold == Hold.Tool ? -62 : -78, -10, 0);
                look.LocalPosition = look.LocalRotation * -(middle + new Vector3(0, 0, share * size.Z));
                Grip(view, default, look.LocalRotation * Rotation.Euler(90, 0, 0), MathF.Min(size.X, size.Y) / 2, -0.3f);
                break;
            case Hold.Handle:       // hangs from the fist
                Pose(view, new(0.36f, -0.5f, 0.9f), new(0, 0, 0));
                look.LocalPosition = -middle - new Vector3(0, size.Y / 2 + 0.12f, 0);
                Grip(view, default, Rotation.Look(Vector3.Forward, -Vector3.Right), 0.02f, -0.5f);
                break;
        }
    }

    /// <summary>The snowball tongs: two halves that open about their joint, and the ball that forms between them.</summary>
    private static SnowballMakerMotion Scoop(SceneObject view)
    {
        Pose(view, new(0.34f, -0.36f, 0.74f), new(-38, -8, 0));
        var thing = view.Child("Thing")!;
        (thing.LocalPosition, thing.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        if (thing.Find("UpperHalf") == null)
        {
            thing.Child("Look")!.Destroy();
            Half("UpperHalf", 1);
            Half("LowerHalf", -1);
        }
        var grip = view.Child("Grip")!;
        (grip.LocalPosition, grip.LocalRotation) = (new(0, 0, -0.08f), Rotation.Look(-Vector3.Up, Vector3.Forward));

        var ball = new SceneObject("Formed snowball", thing) { IsEnabled = false, LocalPosition = new(0, 0, 0.36f), LocalScale = new(0.15f) };
        ball.Add(new MeshVisual { Mesh = Mesh.Sphere(0.5f), Materials = [Snow], CastsShadow = false });
        return view.Add(new SnowballMakerMotion { snowballPreview = ball });

        void Half(string name, int side)
        {
            var half = new SceneObject(name, thing) { LocalPosition = new(0, 0, 0.16f) };
            Part(half, Mesh.Sphere(0.5f), new(0, side * 0.045f, 0.2f), new(0.2f, 0.1f, 0.2f), "d8433a");
            Part(half, Mesh.Box(Vector3.One), new(0, side * -0.025f, -0.17f), new(0.035f, 0.03f, 0.34f), "f0ead8");
        }
    }

    /// <summary>Its shaft is the y axis, the blade at the lower end carries on its front. The yard's snow swings it.</summary>
    private static void Shovel(SceneObject pivot)
    {
        var shovel = new SceneObject("Held snow_shovel", pivot) { IsEnabled = false, LocalPosition = new(0.3f, -0.3f, 1), LocalScale = new(0.85f) };
        shovel.LocalRotation = Rotation.Euler(-56, -14, -12);
        Part(shovel, Mesh.Box(Vector3.One), new(0, 0, 0), new(0.05f, 1.5f, 0.05f), "b4713a");
        Part(shovel, Mesh.Box(Vector3.One), new(0, 0.77f, 0), new(0.24f, 0.06f, 0.06f), "b4713a");
        var blade = new SceneObject("Blade", shovel) { LocalPosition = new(0, -0.98f, 0.02f), LocalRotation = Rotation.Euler(10, 0, 0) };
        var sheet = blade.Add(new MeshVisual
        {
            Mesh = Mesh.Box(new(0.66f, 0.52f, 0.035f)), Materials = [new Material { Color = Color.Hex("3f7fb5") }], CastsShadow = false,
        });
        Part(blade, Mesh.Box(Vector3.One), new(0, -0.27f, 0), new(0.66f, 0.05f, 0.045f), "c9d3da");

        shovel.Add(new InventoryHeldView { itemIds = ["snow_shovel"], externallyDriven = true, visualInstance = shovel });
        shovel.Add(new ShovelBladeContact { edgeLeft = Corner(-0.33f), edgeRight = Corner(0.33f) });
        shovel.Add(new ShovelSnowChunks { bladeMesh = sheet, loadCenter = default, chunkPrefab = SnowLump() });
        Grip(shovel, new(0, 0.5f, 0), Rotation.Look(-Vector3.Right, -Vector3.Up), 0.03f, -0.4f);
        Grip(shovel, new(0, -0.12f, 0), Rotation.Look(Vector3.Right, -Vector3.Up), 0.03f, -0.4f, isLeft: true);

        SceneObject Corner(float x) => new("Edge", blade) { LocalPosition = new(x, -0.29f, 0) };
    }

    private static SceneObject SnowLump()
    {
        var lump = new SceneObject("Snow lump");
        lump.Add(new MeshVisual { Mesh = Mesh.Sphere(0.5f), Materials = [Snow], CastsShadow = false });
        lump.Add(new SphereShape { Radius = 0.5f });
        return lump;
    }

    private static Material Snow => new("snow") { Name = "Snow", Color = Color.Hex("eef4fb") };

    private static void Part(SceneObject parent, Mesh mesh, Vector3 place, Vector3 size, string color)
    {
        var part = new SceneObject("Part", parent) { LocalPosition = place, LocalScale = size };
        part.Add(new MeshVisual { Mesh = mesh, Materials = [new Material { Color = Color.Hex(color) }], CastsShadow = false });
    }

    private static string[] Ids(ItemKind kind) => kind.Id switch
    {
        "well_bucket_empty" => ["well_bucket_empty", "well_bucket_water"],
        "dog_bowl" => ["dog_bowl", "dog_borscht"],
        _ => [kind.Id],
    };

    private static void Pose(SceneObject view, Vector3 position, Vector3 angles) =>
        (view.LocalPosition, view.LocalRotation) = (position, Rotation.Euler(angles.X, angles.Y, angles.Z));

    private static void Grip(SceneObject view, Vector3 at, Quaternion turn, float radius, float curl, bool isLeft = false)
    {
        var marker = new SceneObject("Grip", view);
        (marker.LocalPosition, marker.LocalRotation) = (at, turn);
        marker.Add(new HandGrip { radius = radius, curl = curl, isLeft = isLeft });
    }
}
