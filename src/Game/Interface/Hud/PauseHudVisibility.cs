namespace Zumel.Interface;

/// <summary>
/// Clears the screen for one overlay. All owners share one register of what the canvases were before, so overlays may end
/// in any order: a canvas comes back as it was when nobody hides it any more.
/// </summary>
public sealed class PauseHudVisibility : IDisposable
{
    private static readonly Dictionary<Canvas, bool> found = [];        // enabled before anybody hid it
    private static readonly List<PauseHudVisibility> hiding = [];
    private static readonly List<Canvas> all = [];
    private static readonly List<Canvas> back = [];
    private static HudGuard? guard;

    private readonly HashSet<Canvas> allowed = [];
    private Canvas? menuCanvas;
    private SceneObject? menuRoot;
    private bool active;

    /// <summary>Hides every canvas over the screen but the owner's own, also those that appear later.</summary>
    public void Hide(Canvas? ownedCanvas, SceneObject? ownedRoot)
    {
        if (active && (ownedCanvas != menuCanvas || ownedRoot != menuRoot)) Restore();
        menuCanvas = ownedCanvas;
        menuRoot = ownedRoot;
        if (!active)
        {
            active = true;
            hiding.Add(this);
            if (!guard.Alive) guard = Scenes.Active.Create("HUD guard").Add<HudGuard>();
        }
        Enforce();
    }

    /// <summary>Leaves one more canvas on the screen.</summary>
    public void KeepVisible(Canvas? canvas)
    {
        if (canvas == null) return;
        allowed.Add(canvas);
        GiveBack();
    }

    public void Enforce() => EnforceAll();

    public void Restore()
    {
        active = false;
        hiding.Remove(this);
        allowed.Clear();
        menuCanvas = null;
        menuRoot = null;
        GiveBack();
        EnforceAll();
    }

    public void Dispose() => Restore();

    internal static void EnforceAll()
    {
        if (hiding.Count == 0) return;
        foreach (var canvas in Scenes.FindAll(inactiveToo: true, all))
        {
            if (!IsHidden(canvas)) continue;
            found.TryAdd(canvas, canvas.IsEnabled);
            canvas.IsEnabled = false;
        }
        all.Clear();                            // or it would keep this scene when that has gone
    }

    private static void GiveBack()
    {
        foreach (var canvas in found.Keys) if (!canvas.Alive || !IsHidden(canvas)) back.Add(canvas);
        foreach (var canvas in back)
        {
            found.Remove(canvas, out var wasEnabled);
            if (canvas.Alive) canvas.IsEnabled = wasEnabled;
        }
        back.Clear();
    }

    /// <summary>An older overlay does not hide the canvases of a newer one.</summary>
    private static bool IsHidden(Canvas canvas)
    {
        if (hiding.Count == 0 || canvas == RunPresentation.Foreground || canvas.Root.IsInWorld) return false;
        for (var i = hiding.Count - 1; i >= 0; i--)
            if (hiding[i].Owns(canvas)) return false;
            else if (!hiding[i].allowed.Contains(canvas)) return true;
        return false;
    }

    private bool Owns(Canvas canvas) =>
        canvas == menuCanvas || menuRoot.Alive && canvas.Object.IsBelow(menuRoot) || menuCanvas.Alive && menuCanvas.Object.IsBelow(canvas.Object);
}
