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

    public DadLeisureAI dad = null!;

    private KickedSnow snow = null!;
    private Motion? figure;
    private SkinnedVisual[] skins = [];
    private float weight;
    private float steps;

    protected override void Created() => snow = Object.GetOrAdd<KickedSnow>();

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
        snow.Throw(foot.Position, Vector3.Up - dad.Body.Forward * backwards);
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
