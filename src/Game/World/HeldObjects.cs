using Zumel.Snowballs;

namespace Zumel.World;

/// <summary>What the boy sees in his hands, one view for each kind of thing.</summary>
internal static class HeldObjects
{
    private const float LeastSeen = 0.19f;      // m from the middle of the fist to the tip of what it holds

    public static void Build(SceneObject eye, SceneObject boy)
    {
        var pivot = new SceneObject("Held item motion pivot (editable)", eye);
        pivot.Add<HeldItemMotion>();
        foreach (var kind in ItemKind.All)
            if (kind.Id == "snow_shovel") ShovelObjects.Build(pivot);
            else View(pivot, kind);
        boy.Need<SnowballThrowMotion>().ballView = pivot.Child("Held snowball");
        boy.Need<SnowballEquipment>().makerView = Scoop(pivot.Child("Held snowball_maker")!);

        var arms = Resources.Load<SceneObject>("models/boy_hands")!.Clone(eye);
        arms.LocalPosition = new(0, -2.15f, -0.12f);
        foreach (var visual in eye.AllBelow<Visual>(inactiveToo: true)) TakeInHand(visual);
        boy.Add(new BoyHands { skeleton = arms.Below<Skeleton>(inactiveToo: true)!, inventory = boy.Need<PlayerInventory>() });
    }

    private static void TakeInHand(Visual visual)
    {
        visual.CastsShadow = false;
        visual.Materials = [.. visual.Materials.Select(material =>
        {
            var copy = material.Copy();
            copy.IsInHand = true;
            return copy;
        })];
    }

    private static void View(SceneObject pivot, ItemKind kind)
    {
        var view = new SceneObject("Held " + kind.Id, pivot) { IsEnabled = false };
        var look = new SceneObject("Thing", view);
        var bounds = ItemObjects.Look(kind, look);
        var water = kind.Id == "well_bucket_empty" ? Water(look) : null;
        view.Add(new InventoryHeldView { itemIds = Ids(kind), visualInstance = look, waterSurface = water });

        var (size, middle) = (bounds.Size, bounds.Center);
        switch (kind.Hold)
        {
            case Hold.Palm:         // it lies on the open hand
                Pose(view, new(0.3f, -0.27f - size.Y / 2, 0.84f), new(4, -8, 0));
                look.LocalPosition = new Vector3(0, size.Y / 2, 0) - middle;
                var isWide = size.X > 0.2f;     // and lies on the cuff too
                Grip(view, default, Rotation.Look(Vector3.Forward, Vector3.Right), isWide ? 0.045f : 0.015f, isWide ? 0.9f : 0.4f);
                break;
            case Hold.Fist:         // held by its middle, upright
            case Hold.Tool:         // held by the end of its handle, its head up and ahead
                Pose(view, new(0.34f, -0.34f, 0.78f), default);
                var end = kind.Hold == Hold.Fist ? 0 : size.Z < 0.35f ? -0.5f : -0.32f;
                look.LocalRotation = Rotation.Euler(kind.Hold == Hold.Tool ? -62 : -78, -10, 0);
                var handle = Section(look, middle.Z + MathF.Max(end, -0.4f) * size.Z) ?? bounds;
                var hold = MathF.Min(end * size.Z, size.Z / 2 - LeastSeen);
                look.LocalPosition = look.LocalRotation * -(handle.Center with { Z = middle.Z + hold });
                Grip(view, default, look.LocalRotation * Rotation.Euler(90, 0, 0), MathF.Min(handle.Size.X, handle.Size.Y) / 2, -0.3f);
                break;
            case Hold.Pistol:       // upright, its nose ahead
                Pose(view, new(0.32f, -0.34f, 0.8f), new(-6, -12, 0));
                look.LocalPosition = new(-middle.X, -0.3f * size.Y, 0.12f * size.Z);
                Grip(view, default, Quaternion.Identity, 0.03f, -0.3f);
                break;
            case Hold.BothHands:    // hugged; a large thing is shown smaller than it is, or it would hide the world
                var shown = MathF.Min(size.X, 0.62f);
                var scale = shown / size.X;
                Pose(view, new(0.05f, -0.385f - size.Y * scale / 4, 1.05f), default);
                look.LocalScale = new(scale);
                look.LocalPosition = -middle * scale;
                Grip(view, new(shown * 0.47f, 0.05f, -0.05f), Rotation.Euler(-10, -25, 0), 0, 0.7f);
                Grip(view, new(-shown * 0.47f, 0.05f, -0.05f), Rotation.Euler(-10, 25, 0), 0, 0.7f, isLeft: true);
                break;
            case Hold.Handle:       // hangs from the fist
                Pose(view, new(0.44f, -0.3f, 1.1f), default);
                look.LocalPosition = -middle - new Vector3(0, size.Y / 2 - 0.02f, 0);
                look.LocalRotation = Rotation.Euler(0, 20, 0);
                Grip(view, new(0.07f, -0.02f, -0.02f), Rotation.Look(new(-0.5f, 0, 1), new(-1, 0, -0.5f)), 0.02f, -0.5f);
                break;
        }
    }

    /// <summary>How thick a thing is at this place of its length, and where.</summary>
    private static Bounds? Section(SceneObject look, float z)
    {
        Bounds? all = null;
        foreach (var part in look.AllBelow<MeshVisual>(inactiveToo: true))
        {
            var (points, at) = (part.Mesh!.Points, part.Object.LocalPosition);
            foreach (var faces in part.Mesh.Faces)
                for (var i = 0; i < faces.Length; i++)
                {
                    var (a, b) = (at + points[faces[i]], at + points[faces[i % 3 == 2 ? i - 2 : i + 1]]);
                    if (a.Z < z == b.Z < z) continue;
                    var cut = Vector3.Lerp(a, b, (z - a.Z) / (b.Z - a.Z));
                    var section = all ?? new(cut, default);
                    section.Include(cut);
                    all = section;
                }
        }
        return all;
    }

    /// <summary>The snowball tongs: two halves that open about their joint, and the ball that forms between them.</summary>
    private static SnowballMakerMotion Scoop(SceneObject view)
    {
        Pose(view, new(0.34f, -0.36f, 0.74f), new(-38, -8, 0));
        var thing = view.Child("Thing")!;
        (thing.LocalPosition, thing.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        var grip = view.Child("Grip")!;
        (grip.LocalPosition, grip.LocalRotation) = (new(0, 0, -0.08f), Rotation.Look(-Vector3.Up, Vector3.Forward));

        var ball = new SceneObject("Formed snowball", thing) { IsEnabled = false, LocalPosition = new(0, 0, 0.36f), LocalScale = new(0.15f) };
        ball.Add(new MeshVisual { Mesh = Mesh.Sphere(0.5f), Materials = [Snow], CastsShadow = false });
        return view.Add(new SnowballMakerMotion { snowballPreview = ball });
    }

    /// <summary>How high a full bucket is filled.</summary>
    private static SceneObject Water(SceneObject bucket)
    {
        var water = new SceneObject("Water surface", bucket) { IsEnabled = false, LocalPosition = new(0, 0.36f, 0) };
        water.Add(new MeshVisual { Mesh = Mesh.Disc(0.215f), Materials = [new Material { Name = "Water", Color = Color.Hex("6fa3c4"), Smoothness = 0.9f }] });
        return water;
    }

    private static Material Snow => new("snow") { Name = "Snow", Color = Color.Hex("eef4fb") };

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
