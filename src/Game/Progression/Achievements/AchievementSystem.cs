namespace Zumel.Progression;

/// <summary>Turns what the player has done into achievements, and announces them one card after the other.</summary>
public sealed partial class AchievementSystem : Component
{
    private const string Template = "GameplayNotifications";

    public bool showNotifications = true;

    private bool progressDirty = true;
    private bool initialized;                   // the first, silent reckoning is done
    private bool liveProgress;                  // something was done in play: what it earns gets a card

    public static AchievementSystem? Instance { get; private set; }

    /// <summary>Told the number of each achievement as it is unlocked, with or without a card.</summary>
    public static Signal<int> Unlocked { get; } = new();

    public bool InGameplay => Scenes.Active.Name == DaruzScene.Name;
    public bool InNotificationScene => InGameplay || Scenes.Active.Name == MainMenuScene.Name;

    public static bool HasUnlocked(int number) => AchievementCatalog.IsUnlocked(number);
    public bool IsUnlocked(int number) => HasUnlocked(number);

    [AtStart]
    private static void Define() => Resources.Define(Template, () => new SceneObject(Template).Add<AchievementSystem>().Object);

    protected override void Created()
    {
        if (Instance.Alive)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        Scenes.Keep(Object);
        BuildPopup();
    }

    protected override void Enabled()
    {
        if (Instance != this) return;
        AchievementProgressManager.Changed.Add(OnProgressChanged);
        Scenes.Loaded.Add(OnSceneLoaded);
        progressDirty = true;
    }

    protected override void FirstFrame()
    {
        ClearPendingNotifications();
        ReconcileProgress(notify: false);
        initialized = true;
    }

    private void OnProgressChanged()
    {
        progressDirty = true;
        liveProgress |= initialized && InGameplay;
    }

    protected override void Frame()
    {
        if (progressDirty) ReconcileProgress(liveProgress);
        UpdatePresentation();
    }

    /// <summary>Cards that a run had no time for wait for the menu. A new run begins without them.</summary>
    private void OnSceneLoaded(Scene scene)
    {
        if (InGameplay)
        {
            ClearPresentation();
            liveProgress = false;
        }
        else popup.Present(0, 0);
        popup.BindScene();
        ClearPendingNotifications();
        progressDirty = true;
        if (initialized) ReconcileProgress(liveProgress);
    }

    public void Reconcile() => ReconcileProgress(initialized && InGameplay);

    private void ReconcileProgress(bool notify)
    {
        progressDirty = false;
        liveProgress = false;
        var snapshot = AchievementProgressManager.ReadSnapshot();
        var isAnyNew = false;
        for (var number = 0; number < AchievementCatalog.Count; number++)
            isAnyNew |= TryAward(number, snapshot, notify && InNotificationScene);
        if (isAnyNew) Prefs.Save();
    }

    /// <summary>At once, when it is earned and new.</summary>
    public void Unlock(int number)
    {
        if (TryAward(number, AchievementProgressManager.ReadSnapshot(), initialized && InGameplay)) Prefs.Save();
    }

    private bool TryAward(int number, AchievementProgressManager.ProgressSnapshot snapshot, bool notify)
    {
        if (!AchievementCatalog.TryUnlock(number, snapshot)) return false;
        Prefs.Delete(AchievementCatalog.PendingKey(number));
        if (showNotifications && notify) Enqueue(number);
        Unlocked.Call(number);
        return true;
    }

    private static void ClearPendingNotifications()
    {
        var left = Enumerable.Range(0, AchievementCatalog.Count).Select(AchievementCatalog.PendingKey).Where(Prefs.Has).ToList();
        foreach (var key in left) Prefs.Delete(key);
        if (left.Count > 0) Prefs.Save();
    }

    /// <summary>As if nothing had ever been done.</summary>
    public void ResetAll()
    {
        ClearPresentation();
        sounded.Clear();
        AchievementProgressManager.ResetAllProgress();
        ClearAwardPrefs();
        Prefs.Save();
        progressDirty = true;
    }

    public static void ClearAwardPrefs()
    {
        for (var number = 0; number < AchievementCatalog.Count; number++)
        {
            Prefs.Delete(AchievementCatalog.UnlockKey(number));
            Prefs.Delete(AchievementCatalog.PendingKey(number));
        }
    }

    protected override void Disabled()
    {
        if (Instance != this) return;
        AchievementProgressManager.Changed.Remove(OnProgressChanged);
        Scenes.Loaded.Remove(OnSceneLoaded);
        ClearPresentation();
    }

    protected override void Destroyed()
    {
        if (Instance != this) return;
        popup.Object.Destroy();
        Instance = null;
    }
}
