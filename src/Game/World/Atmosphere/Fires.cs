namespace Zumel.World;

/// <summary>The light and the sound of fires.</summary>
internal static class Fires
{
    private const float Restless = 0.3f;        // share of the light that comes and goes
    private const float PoolRadius = 1.35f;     // m of floor that a stove lights
    private const float PoolAhead = 0.75f;      // m from its door to the middle of that
    private const float OverFloor = 0.01f;      // m: below the iron plate before a stove, which it would turn pale
    private const float GlowDepth = 0.12f;      // m from the door into the firebox

    public static readonly Color Blaze = Color.Hex("ff8a3c");

    /// <summary>For flames and sparks.</summary>
    public static readonly Material Glowing = new("particle") { Name = "Fire", Blend = Blend.Additive };

    private static readonly Vector3 barrel = new(7.8f, 1.6f, 31.5f);    // just over its rim, on the festive square

    /// <summary>The one fire that nobody has to feed.</summary>
    public static void Build(Scene scene) => Burn(scene.Create("Fires"), "Barrel", barrel, 6, 9);

    public static Light Burn(SceneObject parent, string name, Vector3 place, float intensity, float range) =>
        new SceneObject(name + " fire", parent) { Position = place }.Add(
            new Light { Kind = LightKind.Point, Color = Blaze, Intensity = intensity, Range = range, Flicker = Restless });

    /// <summary>Silent until <see cref="FireSigns.FadeLoop"/> brings it in.</summary>
    public static Speaker Loop(SceneObject place, string sound) =>
        place.Add(new Speaker { Clip = Resources.Load<SoundClip>("sounds/loops/" + sound), Loops = true, Volume = 0, Near = 1.5f, Far = 12 });

    /// <summary>Lets the signs of a fire follow a stove. A baked room takes no live light, so the firelight is painted onto it.</summary>
    public static void Tend(Scene scene, Furnishing stove, Func<bool> isBurning, Func<float> doorOpening)
    {
        var stand = scene.Find(stove.Name)!;
        var slits = stand.Find("Embers")!;
        var door = slits.Parent!.Need<MeshVisual>().Mesh!.Bounds;
        var signs = new SceneObject("Signs of fire", stand) { Position = slits.Parent.PointToWorld(door.Center) };
        var pool = (signs.Position + stand.Forward * PoolAhead) with { Y = stand.Position.Y + OverFloor };
        slits.IsEnabled = false;
        signs.Add(new FireSigns
        {
            isBurning = isBurning,
            doorOpening = doorOpening,
            smoke = Chimneys.Of(signs, stove),
            crackle = Loop(signs, "fire"),
            slits = slits,
            onFloor = Patch(signs, Mesh.Disc(PoolRadius), pool),
            inFirebox = Patch(signs, Mesh.Quad(1.5f * door.Size.X, 1.5f * door.Size.Y), signs.Position - stand.Forward * GlowDepth),
        });
    }

    private static MeshVisual Patch(SceneObject parent, Mesh shape, Vector3 place)
    {
        var light = Glowing.Copy();
        light.TwoSided = true;
        return new SceneObject("Firelight", parent) { Position = place }.Add(
            new MeshVisual { Mesh = shape, Materials = [light], CastsShadow = false, IsEnabled = false });
    }
}
