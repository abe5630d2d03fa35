namespace Zumel.Interface;

// While the father bathes, his costume hangs on the rack in place of his coat.
public partial class ZumelSkinSwitcher
{
    private const float LeastHeight = 0.001f;   // m

    private ZumelSkin hangerSkin = Nothing;
    private SceneObject? hangerRoot;
    private SceneObject? hangerInstance;
    private Visual[] ordinaryHangerRenderers = [];
    private bool[] ordinaryHangerEnabled = [];

    private void RefreshHanger()
    {
        if (dad?.bathHangingClothes is not { Alive: true } clothes) return;
        if (clothes != hangerRoot)
        {
            RestoreHanger();
            hangerRoot = clothes;
            ordinaryHangerRenderers = [.. clothes.AllBelow<Visual>(inactiveToo: true)];
            ordinaryHangerEnabled = Array.ConvertAll(ordinaryHangerRenderers, renderer => renderer.IsEnabled);
            hangerSkin = Nothing;
        }
        if (hangerSkin == selectedSkin) return;

        RestoreHanger();
        hangerSkin = selectedSkin;
        if (!IsCostumeSelected) return;
        foreach (var renderer in ordinaryHangerRenderers) renderer.IfAlive?.IsEnabled = false;
        if (ordinaryHangerRenderers.Length > 0 && catalog?.Find(selectedSkin)?.hangingTemplate is { } template) Hang(template, clothes);
    }

    /// <summary>As tall as the ordinary clothes, from the same top and in the same place.</summary>
    private void Hang(SceneObject template, SceneObject clothes)
    {
        hangerInstance = template.Clone(clothes);
        hangerInstance.Name = "Selected costume Hanging (runtime)";
        foreach (var hanging in clothes.AllBelow<HangingClothes>(inactiveToo: true)) hanging.HangUp();

        var wanted = BoundsOf(ordinaryHangerRenderers);
        var own = BoundsOf([.. hangerInstance.AllBelow<Visual>(inactiveToo: true)]);
        var scale = wanted.Size.Y / MathF.Max(LeastHeight, own.Size.Y);
        hangerInstance.LocalScale *= scale;
        hangerInstance.Position = Top(wanted) - (Top(own) - hangerInstance.Position) * scale;

        static Vector3 Top(Bounds bounds) => bounds.Center with { Y = bounds.Max.Y };
    }

    private static Bounds BoundsOf(Visual[] renderers)
    {
        var all = renderers.FirstOrDefault()?.Bounds ?? default;
        foreach (var renderer in renderers) all.Include(renderer.Bounds);
        return all;
    }

    private void RestoreHanger()
    {
        for (var i = 0; i < ordinaryHangerRenderers.Length; i++) ordinaryHangerRenderers[i].IfAlive?.IsEnabled = ordinaryHangerEnabled[i];
        hangerInstance.IfAlive?.Destroy();
        hangerInstance = null;
    }
}
