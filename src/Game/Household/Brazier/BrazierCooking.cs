namespace Zumel.Activities;

/// <summary>The brazier: twelve logs grill two skewers, which then must be doused in time or they burn.</summary>
public class BrazierCooking : InventoryUseTarget
{
    public enum CookingState { Empty, Cooking, NeedsWater, Cooked, Burnt, Loading }

    public const int MaximumLogs = 12;
    public const int MaximumPortions = 2;

    private static readonly string[] loadLabels = [.. Enumerable.Range(0, MaximumLogs + 1).Select(n => $"Положить дрова · {n}/{MaximumLogs}")];

    public float cookingSeconds = 10;
    public float extinguishSeconds = 10;
    public SceneObject[] logs = [];
    public SceneObject[] skewers = [];
    public Visual[] meat = [];
    public Material? rawMaterial;
    public Material? cookedMaterial;
    public Material? burntMaterial;
    public Particles? flames;                   // never shown: the glowing bed stands in for them
    public Light? fireLight;
    public DadActivityStation? station;
    public Vector3 pourOffset = new(0, 0.9f, 0);

    private CookingState state;
    private int logCount;
    private int portions;
    private float elapsed;                      // s in this state
    private bool batchWaterAdded;
    private bool burntInspected;
    private BrazierEmbers? embers;

    public float ExtinguishSeconds
    {
        get => extinguishSeconds;
        set => extinguishSeconds = MathF.Max(1, value);
    }

    public CookingState State => state;
    public int LogCount => logCount;
    public int Portions => portions;
    public bool IsBurning => state is CookingState.Cooking or CookingState.NeedsWater;
    public bool CanExtinguish => state == CookingState.NeedsWater;
    public bool HasCookedSkewers => state == CookingState.Cooked && batchWaterAdded && portions > 0;
    public bool NeedsBurntInspection => state == CookingState.Burnt && !burntInspected;
    public bool CanPlanFoodVisit => NeedsBurntInspection || HasCookedSkewers;
    public Vector3 PourPoint => Object.PointToWorld(pourOffset);
    public float SecondsRemaining => IsBurning ? MathF.Max(0, (CanExtinguish ? extinguishSeconds : cookingSeconds) - elapsed) : 0;

    private bool TakesLog => logCount < MaximumLogs && state is not (CookingState.NeedsWater or CookingState.Cooked);

    public override float Progress => state switch
    {
        CookingState.Loading => (float)logCount / MaximumLogs,
        CookingState.Cooking => Maths.Unlerp(0, cookingSeconds, elapsed),
        CookingState.NeedsWater => 1 - Maths.Unlerp(0, extinguishSeconds, elapsed),
        CookingState.Cooked => 1,
        _ => 0,
    };

    public override float InteractionDistance => 3.8f;
    public override bool HandInteraction => false;
    public override bool IsChore => true;
    public override bool Available => IsActive;
    public override string ActionLabel => CanExtinguish ? "Потушить мангал" : loadLabels[logCount];

    /// <summary>None for done meat: that it is ready stands on the board.</summary>
    public override string GetInteractionVerb(PlayerInventory inventory) =>
        state == CookingState.Cooked ? "" : base.GetInteractionVerb(inventory);

    public override string HoverRequirement(PlayerInventory inventory)
    {
        if (CanExtinguish) return WaterBucketPour.Requirement(this, inventory);
        if (state == CookingState.Cooked && inventory.SelectedItem?.ItemId != ItemIds.Firewood) return "";
        if (!TakesLog) return "Мангал заполнен";
        return inventory.Missing(ItemIds.Firewood, state == CookingState.Burnt ? "Шашлык сгорел · положи дрова для новой порции" : "Нужны дрова");
    }

    protected override void Enabled()
    {
        base.Enabled();
        Refresh();
    }

    public override bool TryUse(PlayerInventory inventory, out string message)
    {
        message = "";
        if (!Available || !inventory.Alive) return false;
        if (CanExtinguish && inventory.Get<WaterBucketPour>()?.TryPourBrazier(this) == true) return true;
        if (TakesLog && inventory.SelectedItem?.ItemId == ItemIds.Firewood)
            return Get<FirewoodSocket>()?.TryLoad(inventory, logCount, () => IsActive && TakesLog, AddLog) ?? false;
        message = TakesLog ? "Нужны дрова" : HoverRequirement(inventory);
        return false;
    }

    /// <summary>The first log of a batch clears away burnt skewers.</summary>
    public bool AddLog()
    {
        if (!TakesLog) return false;
        if (state != CookingState.Loading)
        {
            batchWaterAdded = false;
            burntInspected = false;
            portions = MaximumPortions;
        }
        logCount++;
        Enter(logCount < MaximumLogs ? CookingState.Loading : CookingState.Cooking);
        return true;
    }

    protected override void Frame() => Simulate(Time.Delta);

    public void Simulate(float seconds)
    {
        if (seconds <= 0 || !IsBurning) return;
        elapsed += seconds;
        if (SecondsRemaining > 0) return;
        if (state == CookingState.Cooking) Enter(CookingState.NeedsWater);
        else EndFire(CookingState.Burnt, MoodEventKind.ShashlikBurnt, "BurntShashlik");
    }

    /// <summary>The father is pleased as soon as the meat is saved, before he has eaten any.</summary>
    public bool Extinguish()
    {
        if (!CanExtinguish) return false;
        batchWaterAdded = true;
        EndFire(CookingState.Cooked, MoodEventKind.ShashlikEaten, "PreparedShashlik");
        return true;
    }

    private void EndFire(CookingState result, MoodEventKind deed, string incident)
    {
        logCount = 0;
        Enter(result);
        if (Scenes.Find<DadMoodDirector>() is { } mood) mood.Record(deed, mood.NextIncident(incident));
    }

    public bool TryTakeCookedSkewer()
    {
        if (!HasCookedSkewers) return false;
        portions--;
        Enter(portions > 0 ? CookingState.Cooked : CookingState.Empty);
        return true;
    }

    public bool MarkBurntInspected()
    {
        if (!NeedsBurntInspection) return false;
        burntInspected = true;
        return true;
    }

    private void Enter(CookingState next)
    {
        state = next;
        elapsed = 0;
        Refresh();
    }

    private void Refresh()
    {
        var isLoading = state == CookingState.Loading;
        for (var i = 0; i < logs.Length; i++) logs[i].IsEnabled = isLoading && i < logCount;
        for (var i = 0; i < skewers.Length; i++) skewers[i].IsEnabled = !isLoading && i < portions;
        var roast = state switch
        {
            CookingState.NeedsWater or CookingState.Cooked => cookedMaterial,
            CookingState.Burnt => burntMaterial,
            _ => rawMaterial,
        };
        if (roast != null)
            foreach (var piece in meat) piece.Materials = [roast];

        var glows = IsActive && (batchWaterAdded || state is not (CookingState.Empty or CookingState.Loading));
        if (glows) embers ??= new(logs.Length > 0 ? logs[0].Parent! : Object);
        embers?.Set(glows, IsBurning, CanExtinguish);
        flames?.Object.IsEnabled = false;
        fireLight?.IsEnabled = IsActive && IsBurning;
        station.IfAlive?.ShowBrazier(this, IsActive && HasCookedSkewers);
    }

    protected override void Disabled()
    {
        base.Disabled();
        if (this.Alive) Refresh();
    }

    protected override void Destroyed() => embers?.Dispose();
}
