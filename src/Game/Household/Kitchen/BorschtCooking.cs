namespace Zumel.Survival;

/// <summary>The pot on the stove. This file has its recipe, its cooking and its servings.</summary>
public partial class BorschtCooking : InventoryUseTarget
{
    /// <summary>The items of the recipe. Their order is that of every list of ingredients.</summary>
    public static readonly string[] Ingredients =
        [ItemIds.Potato, ItemIds.Cabbage, ItemIds.Beetroot, ItemIds.Onion, ItemIds.Carrot, WaterBucketItem.WaterId];

    private const int Water = 5;                // its place among the ingredients

    public HouseHeating? heating;
    public DadActivityStation? station;
    public int potatoesRequired = 5;
    public int cabbageRequired = 1;
    public int beetrootRequired = 2;
    public int onionRequired = 2;
    public int carrotsRequired = 3;
    public float cookSeconds = 13;
    public int portionsPerBatch = 2;

    private readonly int[] added = new int[Ingredients.Length];
    private readonly CachedText<(int Left, int All)> readyStatus = new(count => $"Борщ готов · осталось порций {count.Left}/{count.All}");
    private readonly CachedText<string> cookingStatus = new(percent => "Варится борщ · " + percent);
    private readonly CachedText<(int Added, int All)> recipeStatus = new(count => $"Рецепт · {count.Added}/{count.All}");
    private float cookedSeconds;
    private int servings;
    private bool initialServingPrepared;
    private SoupContaminant contaminant;
    private bool taintedReserved;               // the father has claimed the spoiled soup for his meal
    private bool prankLocked;                   // what follows a spoiled meal has the pot

    public int Servings => servings;
    public bool IsInitialServing { get; private set; }

    /// <summary>One more each time a batch is ready.</summary>
    public int ReadyBatchVersion { get; private set; }

    /// <summary>The father is serving himself: the last serving is his.</summary>
    public bool DadServing { get; set; }

    public SoupContaminant Contaminant => contaminant;
    public bool PrankLocked => prankLocked;
    public bool CanContaminate => !IsContaminated && !IsTaken && (TotalAdded > 0 || servings > 0);
    public bool CanAddWater => Available && CanAdd(WaterBucketItem.WaterId);
    public bool HasCookingHeat => heating is { Alive: true, Burning: true };
    public bool IsCooking => !IsTaken && servings == 0 && IngredientsReady && HasCookingHeat;

    public int TotalAdded => added.Sum();
    public int TotalRequired => Required(0) + Required(1) + Required(2) + Required(3) + Required(4) + Required(Water);
    public bool IngredientsReady => TotalAdded >= TotalRequired;
    public float IngredientProgress => (float)TotalAdded / TotalRequired;
    public float CookProgress => cookedSeconds / BatchSeconds;

    public string Status =>
        servings > 0 ? readyStatus.Of((servings, portionsPerBatch))
        : !IngredientsReady ? recipeStatus.Of((TotalAdded, TotalRequired))
        : HasCookingHeat ? cookingStatus.Of(NumberText.Percent(CookProgress))
        : "Растопите печь";

    private bool IsContaminated => contaminant != SoupContaminant.None;
    private bool IsTaken => prankLocked || taintedReserved;
    private float BatchSeconds => MathF.Max(1, cookSeconds);

    public int Added(int ingredient) => ingredient is >= 0 and <= Water ? added[ingredient] : 0;

    public int Required(int ingredient) => ingredient switch
    {
        0 => Math.Max(1, potatoesRequired),
        1 => Math.Max(1, cabbageRequired),
        2 => Math.Max(1, beetrootRequired),
        3 => Math.Max(1, onionRequired),
        4 => Math.Max(1, carrotsRequired),
        Water => 1,
        _ => 0,
    };

    public bool CanAdd(string id)
    {
        var ingredient = Array.IndexOf(Ingredients, id);
        return !IsTaken && servings == 0 && Added(ingredient) < Required(ingredient);
    }

    public bool AddIngredient(string id)
    {
        if (!CanAdd(id)) return false;
        added[Array.IndexOf(Ingredients, id)]++;
        Refresh();
        return true;
    }

    protected override void Frame()
    {
        Simulate(Time.Delta);
        Refresh();
    }

    /// <summary>A cold stove only pauses the cooking.</summary>
    public void Simulate(float seconds)
    {
        if (!IsCooking) return;
        cookedSeconds = MathF.Min(BatchSeconds, cookedSeconds + MathF.Max(0, seconds));
        if (cookedSeconds < BatchSeconds) return;
        Serve(Math.Max(1, portionsPerBatch), isInitial: false);

        // The father is pleased as soon as a good batch is ready, not when he eats it.
        if (!IsContaminated && Scenes.Find<DadMoodDirector>() is { } mood)
            mood.Record(MoodEventKind.BorschtEaten, mood.NextIncident("PreparedBorscht"));
    }

    /// <summary>One serving for the father's first meal; only once, and only into an untouched pot.</summary>
    public bool PrepareInitialServing()
    {
        if (initialServingPrepared || servings > 0 || TotalAdded > 0 || IsTaken || IsContaminated) return false;
        initialServingPrepared = true;
        for (var i = 0; i < added.Length; i++) added[i] = Required(i);
        cookedSeconds = BatchSeconds;
        Serve(1, isInitial: true);
        return true;
    }

    private void Serve(int count, bool isInitial)
    {
        servings = count;
        IsInitialServing = isInitial;
        ReadyBatchVersion++;
        Refresh();
    }

    public bool TryTakeServing()
    {
        if (servings <= 0) return false;
        servings--;
        if (servings == 0) IsInitialServing = false;
        if (servings == 0 && !taintedReserved) ClearRecipe();
        Refresh();
        return true;
    }

    /// <summary>Keeps the spoiled soup in the pot until the father has had his say about it.</summary>
    public bool ReserveTaintedServing()
    {
        if (!IsContaminated || prankLocked) return false;
        taintedReserved = true;
        return true;
    }

    public void ReleaseTaintedServing()
    {
        if (prankLocked || !taintedReserved) return;
        taintedReserved = false;
        if (servings == 0) ClearRecipe();
        Refresh();
    }

    public void LockForPrank()
    {
        prankLocked = true;
        Refresh();
    }

    public void FinishPrank()
    {
        prankLocked = false;
        ClearRecipe();
    }

    /// <summary>An empty, clean pot.</summary>
    public void ClearRecipe()
    {
        Array.Clear(added);
        cookedSeconds = 0;
        servings = 0;
        IsInitialServing = false;
        contaminant = SoupContaminant.None;
        taintedReserved = false;
        Refresh();
    }
}
