namespace Zumel.Survival;

/// <summary>The board beside the pot: what is in, what is missing, and how the fire stands. Over finished soup it is one line.</summary>
[Order(FrameOrder.WorldBoards)]
public class BorschtRecipeWorldHUD : Component
{
    private const float ReadyHeight = 52;
    private const float ReadyTextHeight = 36;
    private const float BucketMiddle = 0.25f;   // m above the hob
    private const float StepSeconds = 3;        // in which it names one thing
    private const string WaterBed = "Полей грядку из ведра";

    private static readonly string[] sources =
    [
        "Картофель: напротив печи", "Капуста: напротив печи", "Свёкла с грядки", "Лук с грядки", "Морковь с грядки", "Вода из колодца",
    ];
    private static readonly int slowest = Array.IndexOf(BorschtCooking.Ingredients, ItemIds.Onion);
    private static readonly Color missingColor = new(0.94f, 0.93f, 0.9f);

    public BorschtCooking cooking = null!;
    public Picture[] icons = [];
    public Label[] amounts = [];
    public Label title = null!;
    public UiRect nextFrame = null!;            // around the ingredient that he is to fetch next
    public Label status = null!;
    public Label stove = null!;
    public Label price = null!;                 // what a fire needs; gone once it burns
    public FlameSign flame = null!;
    public RoundBar progress = null!;
    public Material? missingIngredientMaterial;
    public float showDistance = 4;              // m
    public Color pendingColor = new(0.85f, 0.79f, 0.66f);
    public Color readyColor = StatusBoard.Ready;

    private readonly CachedText<int> servingsLeft = new(servings => $"Порций осталось: {servings}");
    private CachedText<(int Added, int Required)>[] counts = [];
    private BoardSight sight = null!;
    private UiRect panel = null!;
    private Vector2 panelSize;
    private Vector2 statusPosition;
    private Vector2 statusSize;
    private bool isCollapsed;
    private BucketBoilingStation? hob;
    private PlayerInventory? pockets;
    private List<GardenCell> squares = [];
    private OnionCrop? onions;
    private int toFetch;                        // the first ingredient that is missing
    private int named;                          // the one whose place he reads
    private double namedSince;
    private int namedFrame;

    /// <summary>While the boy has a bucket to set there or to take away, he must see it.</summary>
    private Vector3? NeededHob =>
        hob is not { Alive: true } ? null
        : hob.Occupied ? hob.Object.Position + Vector3.Up * BucketMiddle
        : HoldsWater ? hob.Object.Position
        : null;

    /// <summary>All is in the pot, and he has nothing to light the stove with.</summary>
    private bool LacksWood =>
        cooking is { IngredientsReady: true, Servings: 0, HasCookingHeat: false } && pockets.IfAlive?.CountItem(ItemIds.Firewood) == 0;

    private bool HoldsWater => pockets is { Alive: true } && WaterBucketItem.HeldBy(pockets) is { IsFilled: true };

    protected override void Created()
    {
        sight = new(Object, beside: cooking.Object);
        counts = [.. amounts.Select(_ => new CachedText<(int Added, int Required)>(count => $"{count.Added}/{count.Required}"))];
        panel = Need<UiRect>();
        panelSize = panel.Size;
        statusPosition = status.Rect.Position;
        statusSize = status.Rect.Size;
        Refresh();
    }

    protected override void FirstFrame()
    {
        hob = Scenes.Find<BucketBoilingStation>(inactiveToo: true);
        pockets = Scenes.Find<PlayerInventory>(inactiveToo: true);
        squares = Scenes.FindAll<GardenCell>(inactiveToo: true);
        onions = Scenes.Find<OnionCrop>(inactiveToo: true);
    }

    protected override void LateFrame()
    {
        if (cooking is { Alive: true, IsActive: true, PrankLocked: false }) sight.Follow(showDistance, cooking.Object, NeededHob);
        else sight.Hide();
        if (sight.Alpha > 0) Refresh();
    }

    private void Refresh()
    {
        var ready = cooking.Servings > 0;
        if (ready != isCollapsed) RefreshLayout(ready);
        for (var i = 0; i < icons.Length; i++)
        {
            var isMissing = cooking.Added(i) < cooking.Required(i);
            icons[i].Material = isMissing ? missingIngredientMaterial : null;
            amounts[i].Text = counts[i].Of((cooking.Added(i), cooking.Required(i)));
            amounts[i].Color = isMissing ? missingColor : readyColor;
        }
        ShowNext(ready ? -1 : NextToName());
        status.Text = ready ? servingsLeft.Of(cooking.Servings) : cooking.Status;
        var burns = cooking.heating is { Alive: true, Burning: true };
        stove.Text = cooking.heating.IfAlive?.Status ?? "Печь";
        stove.Color = burns ? readyColor : missingColor;
        flame.isLit = burns;
        price.IsEnabled = !burns;
        price.Text = cooking.IngredientsReady ? "Хватит 1 полена" : "Дрова — в конце";
        progress.Color = ready ? readyColor : pendingColor;
        StatusBoard.ShowProgress(progress, ready ? 1 : cooking.Progress);
    }

    /// <summary>First what he is to fetch next, then in turn all else that is missing: he need not come back for each. -1 when he has all.</summary>
    private int NextToName()
    {
        var first = FirstMissing();
        if (first < 0) return -1;
        if (first != toFetch || Time.Frame > namedFrame + 1) Tell(first);
        else if (Time.Since(namedSince) >= StepSeconds || !IsMissing(named)) Tell(NextAfter(named));
        toFetch = first;
        namedFrame = Time.Frame;
        return named;
    }

    /// <summary>What he still has to plant comes first: it grows while he fetches the rest. Onions take longest.</summary>
    private int FirstMissing()
    {
        if (IsMissing(slowest) && IsToGrow(slowest)) return slowest;
        var first = -1;
        for (var i = icons.Length - 1; i >= 0; i--)
            if (IsMissing(i) && (first < 0 || IsToGrow(i) || !IsToGrow(first))) first = i;
        return first;
    }

    private bool IsToGrow(int ingredient) => StepTo(ingredient) != sources[ingredient];

    private void Tell(int ingredient)
    {
        named = ingredient;
        namedSince = Time.Now;
    }

    /// <summary>What lies in the same place need not be told twice.</summary>
    private int NextAfter(int ingredient)
    {
        for (var step = 1; step < icons.Length; step++)
        {
            var next = (ingredient + step) % icons.Length;
            if (IsMissing(next) && StepTo(next) != StepTo(ingredient)) return next;
        }
        return toFetch;
    }

    /// <summary>He has too little of it, in the pot and in his pockets.</summary>
    private bool IsMissing(int ingredient) =>
        cooking.Added(ingredient) + (pockets.IfAlive?.CountItem(BorschtCooking.Ingredients[ingredient]) ?? 0) < cooking.Required(ingredient);

    /// <summary>What has to be grown first leads him there one step at a time.</summary>
    private string StepTo(int ingredient) => BorschtCooking.Ingredients[ingredient] switch
    {
        ItemIds.Beetroot => StepToCrop(GardenCell.BeetrootCrop, ItemIds.BeetrootSeeds),
        ItemIds.Carrot => StepToCrop(GardenCell.CarrotCrop, ItemIds.CarrotSeeds),
        ItemIds.Onion when onions is { Alive: true, Planted: false } => "Сажай лук: малая грядка, 2 мин",
        ItemIds.Onion when onions is { Alive: true, Watered: false } => WaterBed,
        _ => null,
    } ?? sources[ingredient];

    /// <summary>Nothing once it grows.</summary>
    private string? StepToCrop(int crop, string seeds)
    {
        foreach (var square in squares)
            if (square.Alive && square.Crop == crop) return square.bed is { Watered: true } ? null : WaterBed;
        return pockets.IfAlive?.CountItem(seeds) > 0 ? "Посей семена за окном" : "Семена: напротив печи";
    }

    private void ShowNext(int ingredient)
    {
        title.Text = ingredient >= 0 ? StepTo(ingredient) : LacksWood ? "Дрова: сарай за колодцем" : "Борщ";
        title.Color = ingredient >= 0 || LacksWood ? StatusBoard.Amber : StatusBoard.Ink;
        nextFrame.Object.IsEnabled = ingredient >= 0;
        if (ingredient >= 0) nextFrame.Position = nextFrame.Position with { X = icons[ingredient].Rect.Position.X };
    }

    private void RefreshLayout(bool ready)
    {
        isCollapsed = ready;
        foreach (var part in Object.Children) part.IsEnabled = !ready || part == status.Object || part.Name == "Background";
        panel.Size = ready ? panelSize with { Y = ReadyHeight } : panelSize;
        status.Rect.Size = ready ? statusSize with { Y = ReadyTextHeight } : statusSize;
        status.Rect.Position = ready ? new(0, (ReadyTextHeight - ReadyHeight) / 2) : statusPosition;
    }
}
