namespace Zumel.Leisure;

/// <summary>The weight of his run: belly and hat come down after him, the flaps fly, and every step throws up snow.</summary>
public class Stampede : Component
{
    private const float FadeSeconds = 0.3f;
    private const float BellyLag = 0.07f;       // shares of a step by which it lands after the foot
    private const float HatLag = 0.16f;
    private const float FlapsLag = 0.3f;
    private const float Lowest = 0.3f;          // share of a step at which his hips are
    private const float Leaves = 0.62f;         // and at which the foot pushes off
    private const int Clods = 16;
    private const int Clouds = 4;

    public DadLeisureAI dad = null!;

    private Particles clods = null!;
    private Particles clouds = null!;
    private DaruzSnow? snow;
    private Motion? figure;
    private SkinnedVisual[] skins = [];
    private float weight;
    private float steps;

    protected override void Created()
    {
        clods = Spray("Kicked snow", size: (0.07f, 0.2f), speed: (2.2f, 4.6f), opacity: 1);
        clods.Gravity = 1;
        clouds = Spray("Snow dust", size: (0.45f, 0.75f), speed: (0.8f, 2), opacity: 0.7f);
        clouds.Drag = 2.5f;
        clouds.SizeOverLife = new((0, 0.5f), (1, 1.7f));
        clouds.ColorOverLife = new((0, Color.White.Fade(0.7f)), (0.45f, Color.White.Fade(0.35f)), (1, Color.White.Fade(0)));    // thinner as they grow
    }

    private Particles Spray(string name, (float, float) size, (float, float) speed, float opacity) => new SceneObject(name, Object).Add(new Particles
    {
        Materials = [SnowObjects.Dust],
        PlaysAtStart = false,
        Rate = 0,
        Max = 8 * Clods,
        Emitter = Emitter.Cone,
        ConeAngle = 38,
        Radius = 0.16f,
        Life = (0.5f, 0.9f),
        Speed = speed,
        Size = size,
        ColorOverLife = new((0, Color.White.Fade(opacity)), (0.5f, Color.White.Fade(0.8f * opacity)), (1, Color.White.Fade(0))),
    });

    protected override void LateFrame()
    {
        var runs = dad.Body.Shown == "Run" && dad.RunCycleRate > 0;
        if (!runs && weight == 0) return;
        weight = Maths.Towards(weight, runs ? 1 : 0, Time.Delta / FadeSeconds);
        if (figure != dad.animator)
        {
            Sway(0);
            figure = dad.animator;
            skins = [.. figure!.AllBelow<SkinnedVisual>(inactiveToo: true)];
        }
        if (runs) Step(2 * dad.Body.Progress);
        Sway(weight);
    }

    /// <summary>The left foot lands at even counts, the right one at odd ones.</summary>
    private void Step(float count)
    {
        var foot = (int)count % 2 == 0 ? Bone.LeftToes : Bone.RightToes;
        if (MathF.Floor(count) > MathF.Floor(steps)) Kick(foot, backwards: -0.2f);
        if (MathF.Floor(count - Leaves) > MathF.Floor(steps - Leaves)) Kick(foot, backwards: 0.8f);
        steps = count;
    }

    private void Kick(Bone toes, float backwards)
    {
        if (dad.PursuitSurface is PlayerSurfaceKind.Wood or PlayerSurfaceKind.ClearedPath || dad.Body.Find(toes) is not { } foot) return;
        var way = Rotation.Look(Vector3.Up - dad.Body.Forward * backwards);
        clods.Object.Place(foot.Position, way);
        clouds.Object.Place(foot.Position + Vector3.Up * 0.15f, way);
        snow ??= Scenes.Find<DaruzSnow>();
        clouds.Ground = snow.IfAlive?.TopAt(foot.Position) ?? dad.Body.Position.Y;
        clods.Emit(Clods);
        clouds.Emit(Clouds);
    }

    private void Sway(float share)
    {
        foreach (var skin in skins)
        {
            skin.SetMorph(skin.MorphIndex("Belly"), share * 100 * (2 * Height(BellyLag) - 1));
            skin.SetMorph(skin.MorphIndex("Hat"), share * 100 * Height(HatLag) * Height(HatLag));
            skin.SetMorph(skin.MorphIndex("Flaps"), share * Maths.Lerp(35, 115, Height(FlapsLag)));
        }
    }

    /// <summary>From 0 to 1: how high something is that follows his hips so much later.</summary>
    private float Height(float lag) => 0.5f - 0.5f * MathF.Cos(MathF.Tau * (steps - Lowest - lag));
}
