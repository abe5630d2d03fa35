namespace Zumel.Winter;

// What a slab falls into, at once.
public partial class SnowBlockFracture
{
    private const float LumpsEachSquareMetre = 7;
    private const int FewestLumps = 3;          // of a slab
    private const int MostLumps = 8;
    private const float SmallestLump = 0.09f;   // m
    private const float LargestLump = 0.3f;
    private const float WithinSlab = 0.8f;      // share of its width over which they are strewn
    private const float Scatter = 1.3f;         // of their distance from its middle, by which they drift apart each second

    /// <summary>Flies with its slab. Places are in the slab's space.</summary>
    private readonly record struct Lump(SceneObject Object, Vector3 Start, Vector3 Drift, Vector3 Size);

    private void BreakUp(Batch batch, SceneObject fragment, Bounds slab, Mesh[] shapes, Material material)
    {
        if (shapes.Length == 0) return;
        var dice = Dice.Game;
        var count = Math.Clamp((int)(slab.Size.X * slab.Size.Z * LumpsEachSquareMetre), FewestLumps, MostLumps);
        for (var i = 0; i < count; i++)
        {
            var away = new Vector3(dice.Range(-0.5f, 0.5f), dice.Range(-0.5f, 0.5f), dice.Range(-0.5f, 0.5f)) * slab.Size * WithinSlab;
            var small = dice.Range(0f, 1);
            var width = Maths.Lerp(LargestLump, SmallestLump, small);
            var lump = new SceneObject("Lump", fragment)
            {
                Layer = Physics.PassedLayer,
                LocalRotation = Rotation.Euler(dice.Range(0f, 360f), dice.Range(0f, 360f), 0),
                LocalScale = default,
            };
            lump.Add(new MeshVisual { Mesh = dice.Pick(shapes), Materials = [material], CastsShadow = false });
            var size = width * new Vector3(1, dice.Range(0.7f, 0.95f), dice.Range(0.8f, 1.1f));
            batch.lumps.Add(new(lump, slab.Center + away, (away + dice.InSphere() * width) * Scatter, size));
        }
    }

    private static void ShowLumps(Batch batch, float age, float size)
    {
        foreach (var lump in batch.lumps)
        {
            if (!lump.Object.Alive) continue;
            lump.Object.LocalPosition = lump.Start + lump.Drift * age;
            lump.Object.LocalScale = lump.Size * size * ShareSeen(lump.Object.Position);
        }
    }

    /// <summary>How much of its size is left to what flies there, so that it never covers the view.</summary>
    private static float ShareSeen(Vector3 place) =>
        Camera.Main is { } eye ? Math.Clamp(Vector3.Distance(place, eye.Object.Position) / TooNear - 1, 0, 1) : 1;
}
