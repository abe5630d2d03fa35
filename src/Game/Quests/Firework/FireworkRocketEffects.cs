namespace Zumel.Quests.Firework;

/// <summary>Flame and smoke behind a rocket, and what flies about where one ends.</summary>
public static class FireworkRocketEffects
{
    private const float BurstLifeSeconds = 3;

    private static FireworkRocketQuest? Quest => Scenes.Find<FireworkRocketQuest>();

    /// <summary>At the model's point "Nozzle". The boy's rocket has the scale 0.45, the father's 1.5.</summary>
    public static void AddExhaust(SceneObject rocket, float scale)
    {
        var quest = Quest;
        var nozzle = rocket.Find("Nozzle")?.Position ?? rocket.Position - rocket.Forward * (0.35f * scale);
        var exhaust = new SceneObject("Rocket exhaust", rocket) { Position = nozzle, LocalRotation = Rotation.Euler(0, 180, 0) };
        quest?.engineFirePrefab?.Clone(exhaust).LocalScale = new(scale < 1 ? 0.45f : 1);

        var flame = Configure(exhaust, quest?.particleMaterial, looping: true, scale);
        flame.InWorld = false;
        flame.Life = (0.12f, 0.25f);
        flame.Speed = (3, 6);
        flame.Size = (0.1f * scale, 0.25f * scale);
        flame.Tint = Both(new(1, 0.64f, 0.12f, 0.9f));
        flame.Max = 100;
        flame.Rate = 60;
        flame.ColorOverLife = Gradient(new(1, 0.96f, 0.5f), new(1, 0.18f, 0.025f, 0));

        var smoke = Configure(new("Rocket smoke trail", exhaust), quest?.particleMaterial, looping: true, scale);
        smoke.Life = (1.1f, 2.2f);
        smoke.Speed = (0.3f, 0.8f);
        smoke.Size = (0.2f * scale, 0.45f * scale);
        smoke.Tint = Both(new(0.7f, 0.72f, 0.75f, 0.4f));
        smoke.Max = 180;
        smoke.Gravity = -0.035f;
        smoke.Rate = 35;
        smoke.SizeOverLife = new((0, 0.3f), (1, 2.2f));
        smoke.ColorOverLife = Gradient(new(0.65f, 0.68f, 0.7f, 0.4f), new(0.8f, 0.83f, 0.85f, 0));
    }

    /// <summary>What is already in the air lives out its time.</summary>
    public static void StopExhaust(SceneObject rocket)
    {
        foreach (var particles in rocket.AllBelow<Particles>()) particles.Stop();
        foreach (var roar in rocket.AllBelow<Speaker>()) roar.Stop();
        foreach (var glow in rocket.AllBelow<Light>()) glow.IsEnabled = false;
    }

    /// <summary>Snow thrown up, or a last few sparks.</summary>
    public static void Burst(Vector3 position, bool snow)
    {
        var place = Scenes.Active.Create(snow ? "Rocket snow impact" : "Spent firework sparks");
        place.Place(position, Rotation.Euler(-90, 0, 0));
        place.Destroy(BurstLifeSeconds);

        var burst = Configure(place, Quest?.particleMaterial, looping: false, 1);
        burst.Duration = 0.3f;
        burst.Life = (0.35f, 1.1f);
        burst.Speed = (1.5f, 5);
        burst.Size = (0.035f, snow ? 0.3f : 0.1f);
        burst.Tint = Both(snow ? new(0.92f, 0.96f, 1, 0.9f) : new(1, 0.64f, 0.13f));
        burst.Gravity = 0.6f;
        burst.Emitter = Emitter.Hemisphere;
        burst.Radius = snow ? 0.7f : 0.15f;
        burst.Burst = snow ? 80 : 25;
        burst.ColorOverLife = Gradient(Color.White, Color.White.Fade(0));
        if (snow) AddPowder(place);
    }

    /// <summary>A cloud of fine snow that hangs in the air after the lumps have fallen.</summary>
    private static void AddPowder(SceneObject place)
    {
        var powder = Configure(new("Powder", place), Quest?.particleMaterial, looping: false, 12);
        powder.ConeAngle = 65;
        powder.Burst = 26;
        powder.Life = (0.8f, 1.5f);
        powder.Speed = (3, 9);
        powder.Drag = 3;
        powder.Gravity = 0.15f;
        powder.Size = (0.7f, 1.3f);
        powder.SizeOverLife = new((0, 0.5f), (1, 1.6f));
        powder.ColorOverLife = Gradient(new(1.2f, 1.45f, 1.55f, 0.55f), new(1.2f, 1.45f, 1.55f, 0));
    }

    public static void Salute(Vector3 position)
    {
        var quest = Quest;
        FireworkSaluteShow.Play(position, quest?.saluteMaterial ?? quest?.particleMaterial, quest?.saluteSound ?? quest?.crash);
    }

    /// <summary>Gives an object particles that leave it in a narrow cone, once they have a rate or a burst.</summary>
    internal static Particles Configure(SceneObject source, Material? material, bool looping, float scale) => source.Add(new Particles
    {
        Loops = looping,
        Rate = 0,
        Emitter = Emitter.Cone,
        ConeAngle = 12,
        Radius = 0.035f * scale,
        Materials = material == null ? [] : [material],
        CastsShadow = false,
        GetsShadow = false,
    });

    internal static Gradient Gradient(Color start, Color end) => new((0, start), (1, end));

    internal static (Color, Color) Both(Color color) => (color, color);
}
