/*
 * Makes a crowd figure cheaper while FarViewQuality is low. Enabling remembers the group's levels
 * and each skin's bone count before anything is changed; the quality signal then rewrites the
 * levels, and a timed check in LateFrame sets the bones by the camera's distance. Disabling puts
 * the remembered values back.
 */
namespace Zumel.Rendering;

/// <summary>On Low, somebody in a crowd turns coarse earlier, and far off his corners follow only two bones.</summary>
public class CrowdLodQuality : Component
{
    private const float Earlier = 1.5f;
    private const float Slack = 1.15f;          // eyes and mouths stay, so the rest may differ the more
    private const float LargestShare = 0.9f;    // of the picture's height
    private const float FarDistance = 25;       // m
    private const int FarBones = 2;

    private DetailGroup? group;
    private float[] original = [];
    private List<SkinnedVisual> skins = [];
    private List<int> quality = [];
    private double nextCheck;

    protected override void Enabled()
    {
        group = Get<DetailGroup>();
        original = group?.Levels ?? [];
        skins = AllBelow<SkinnedVisual>(inactiveToo: true);
        quality = skins.ConvertAll(skin => skin.BonesEach);
        FarViewQuality.Changed.Add(Apply);
        Apply(FarViewQuality.IsLow);
    }

    public void Apply(bool low)
    {
        // A copy of the remembered levels, so switching to Low repeatedly never multiplies them
        // twice.
        float[] levels = [.. original];
        // The last level stays as it is: 0.2, 0.1, 0.05, 0.004 become 0.3, 0.15, 0.075, 0.004.
        if (low)
            for (var i = 0; i < levels.Length - 1; i++) levels[i] = MathF.Min(levels[i] * Earlier, LargestShare);
        group.IfAlive?.Levels = levels;
        group.IfAlive?.Slack = low ? Slack : 1;
        // Lets the next LateFrame choose the bones at once.
        nextCheck = 0;
    }

    protected override void LateFrame()
    {
        if (Time.RealNow < nextCheck) return;
        nextCheck = Time.RealNow + FarViewQuality.CheckSeconds;
        SetBones(isFar: FarViewQuality.IsLow && Camera.Main is { } view && Vector3.Distance(view.Object.Position, Object.Position) > FarDistance);
    }

    protected override void Disabled()
    {
        FarViewQuality.Changed.Remove(Apply);
        group.IfAlive?.Levels = original;
        group.IfAlive?.Slack = 1;
        SetBones(isFar: false);
    }

    private void SetBones(bool isFar)
    {
        // Both lists share their order, so index i must mean the same skin.
        for (var i = 0; i < skins.Count; i++) skins[i].IfAlive?.BonesEach = isFar ? FarBones : quality[i];
    }
}
