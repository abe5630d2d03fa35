namespace Zumel.Activities;

/// <summary>The brazier's bed of charcoal with its sparks and smoke: cool, hot or flaring. It is the same bed in every run.</summary>
public sealed class BrazierEmbers : IDisposable
{
    private const float BedHeight = 0.823f;     // in its parent
    private const float Highest = 0.07f;        // its top
    private const float Buried = -0.016f;       // the foot of a lump
    private const int Rows = 5;
    private const int Columns = 9;
    private const int Sides = 7;
    private const int GrainSize = 128;          // pixels

    // Painted by another thread: it would take most of a frame.
    private static Task<Texture>? painted;

    private readonly SceneObject bed;
    private readonly Material charcoal = new("BrazierEmbers") { Name = "Charcoal" };
    private readonly Particles sparks;
    private readonly Particles smoke;

    public BrazierEmbers(SceneObject parent)
    {
        charcoal.Values.Set("_Grain", PaintAhead().GetAwaiter().GetResult());
        bed = new SceneObject("Glowing charcoal", parent) { LocalPosition = new(0, BedHeight, 0) };
        bed.Add(new MeshVisual { Mesh = Lumps(), Materials = [charcoal], CastsShadow = false });

        var yellow = new Color(1, 0.77f, 0.14f);
        var red = new Color(1, 0.12f, 0.01f);
        sparks = Effect("Ember sparks", new()
        {
            Max = 22,
            Life = (0.35f, 0.85f),
            Speed = (0.42f, 1.1f),
            Size = (0.018f, 0.042f),
            Gravity = 0.08f,
            Noise = 1.5f,
            ColorOverLife = new((0, yellow.Fade(0)), (0.18f, Color.Lerp(yellow, red, 0.18f)), (1, red.Fade(0))),
            SizeOverLife = new((0, 1), (1, 0.25f)),
            Materials = [Fires.Glowing],
        });
        var grey = new Color(0.7f, 0.72f, 0.76f);
        smoke = Effect("Grill smoke", new()
        {
            Max = 44,
            Life = (1.55f, 2.4f),
            Speed = (0.32f, 0.55f),
            Size = (0.35f, 0.59f),
            Angle = (0, 360),
            Spin = (-37, 37),
            Noise = 0.12f,
            Drift = new(0.09f, 0, 0.045f),
            ColorOverLife = new((0, Color.White.Fade(0)), (0.18f, Color.Lerp(Color.White, grey, 0.18f).Fade(0.34f)), (1, grey.Fade(0))),
            SizeOverLife = new((0, 0.35f), (1, 1.65f)),
        });
    }

    public static Task<Texture> PaintAhead() => painted ??= Task.Run(Grain);

    public void Set(bool visible, bool hot, bool flare)
    {
        bed.IsEnabled = visible;
        if (!visible) return;
        charcoal.Values.Set("_Heat", flare ? 1.5f : hot ? 1 : 0.54f);
        Emit(sparks, flare ? 21 : hot ? 8 : 0);
        Emit(smoke, flare ? 19 : hot ? 14 : 2);
    }

    public void Dispose() => bed.Destroy();

    private static void Emit(Particles effect, float rate)
    {
        effect.Rate = rate;
        if (rate > 0) effect.Play();
        else effect.Stop();
    }

    private Particles Effect(string name, Particles effect)
    {
        effect.PlaysAtStart = false;
        effect.Emitter = Emitter.Box;
        effect.BoxSize = new(0.84f, 0.38f, 0.018f);
        return new SceneObject(name, bed) { LocalPosition = new(0, 0.045f, 0), LocalRotation = Rotation.Euler(-90, 0, 0) }.Add(effect);
    }

    /// <summary>Flat faces. Their colours speak to the shader: red how much the face glows, green the lump's tint, blue is chance.</summary>
    private static Mesh Lumps()
    {
        var dice = new Dice(936);
        List<Vector3> points = [];
        List<Vector2> grain = [];
        List<Color> colors = [];
        for (var row = 0; row < Rows; row++)
            for (var column = 0; column < Columns; column++)
            {
                var x = (column - Columns / 2) * 0.105f + dice.Range(-0.026f, 0.026f);
                var z = (row - Rows / 2) * 0.102f + dice.Range(-0.026f, 0.026f);
                AddLump(new(x, 0, z), dice, points, colors);
                Wrap(new(x, 0, z), points, grain);
            }
        var mesh = new Mesh { Name = "Charcoal bed", Points = [.. points], Colors = [.. colors] };
        mesh.Faces = [[.. Enumerable.Range(0, points.Count)]];
        mesh.Uv = [.. grain];
        mesh.ComputeNormals();
        mesh.ComputeBounds();
        return mesh;
    }

    /// <summary>Lays the grain over a new lump like a cloth: seen from above only, it would run down its flanks in stripes.</summary>
    private static void Wrap(Vector3 middle, List<Vector3> points, List<Vector2> grain)
    {
        foreach (var point in points.Skip(grain.Count))
        {
            var onCloth = point + (point - middle).Flat.Normalized * (Highest - point.Y);
            grain.Add(new(onCloth.X, onCloth.Z));
        }
    }

    private static void AddLump(Vector3 middle, Dice dice, List<Vector3> points, List<Color> colors)
    {
        var height = dice.Range(0.026f, Highest);
        var turn = dice.Range(0f, 1f);
        var radii = new Vector3(dice.Range(0.052f, 0.088f), 0, dice.Range(0.049f, 0.08f));
        var foot = new Vector3[Sides];
        var shoulder = new Vector3[Sides];
        for (var i = 0; i < Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(turn - MathF.Tau * i / Sides);
            var outwards = new Vector3(cos, 0, sin) * radii * dice.Range(0.86f, 1.18f);
            foot[i] = middle + outwards + Vector3.Up * Buried;
            shoulder[i] = middle + outwards * dice.Range(0.68f, 0.92f) + Vector3.Up * (height * dice.Range(0.61f, 0.93f));
        }

        var apex = middle + new Vector3(dice.Range(-0.0125f, 0.0125f), height, dice.Range(-0.0125f, 0.0125f));
        var glow = 0.035f + 0.19f * MathF.Pow(dice.Range(0f, 1f), 2);
        var tint = dice.Range(0.55f, 1);
        for (var i = 0; i < Sides; i++)
        {
            var next = (i + 1) % Sides;
            points.AddRange([foot[i], foot[next], shoulder[i], shoulder[i], foot[next], shoulder[next], shoulder[i], shoulder[next], apex]);
            colors.AddRange(Enumerable.Repeat(new Color(glow * dice.Range(0.74f, 1.22f), tint, dice.Range(0f, 1f)), 9));
        }
    }

    /// <summary>Red: patches of ash. Green: cracks. Blue: dust.</summary>
    private static Texture Grain()
    {
        var dice = new Dice(2381);
        var grain = new Texture(GrainSize, GrainSize, mipmaps: true) { Name = "Coal grain", Repeats = true };
        for (var i = 0; i < GrainSize * GrainSize; i++)
        {
            var at = new Vector2(i % GrainSize, i / GrainSize) / GrainSize;
            var fine = SeamlessNoise(at, 19);
            var dust = dice.Range(0f, 1f);
            grain.Pixels[4 * i] = (byte)(255 * (0.56f * SeamlessNoise(at, 5) + 0.3f * fine + 0.14f * dust));
            grain.Pixels[4 * i + 1] = (byte)(255 * (0.18f * fine + 0.82f * SeamlessNoise(at, 10)));
            grain.Pixels[4 * i + 2] = (byte)(255 * dust);
            grain.Pixels[4 * i + 3] = 255;
        }
        return grain;
    }

    private static float SeamlessNoise(Vector2 at, float waves)
    {
        return Maths.Lerp(Across(at.Y * waves + 17), Across((at.Y - 1) * waves + 17), at.Y);

        float Across(float y) => Maths.Lerp(Maths.Noise(at.X * waves + 31, y), Maths.Noise((at.X - 1) * waves + 31, y), at.X);
    }
}
