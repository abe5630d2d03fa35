namespace Zumel.Survival;

/// <summary>The board beside the pot: what is in, what is missing, and how the fire stands. Over finished soup it is one line.</summary>
[Order(FrameOrder.WorldBoards)]
public class BorschtRecipeWorldHUD : Component
{
    private const float ReadyHeight = 52;
    private const float ReadyTextHeight = 36;
    private const float BucketMiddle = 0.25f;   // m above the hob

    private static readonly Color missingColor = new(0.94f, 0.93f, 0.9f);

    public BorschtCooking cooking = null!;
    public Picture[] icons = [];
    public Label[] amounts = [];
    public Label status = null!;
    public Label stove = null!;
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

    /// <summary>While the boy has a bucket to set there or to take away, he must see it.</summary>
    private Vector3? NeededHob =>
        hob is not { Alive: true } ? null
        : hob.Occupied ? hob.Object.Position + Vector3.Up * BucketMiddle
        : HoldsWater ? hob.Object.Position
        : null;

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
    }

    protected override void LateFrame()
    {
        if (cooking is { Alive: true, IsActive: true, PrankLocked: false }) sight.Follow(showDistance, cooking.Object, NeededHob);
        else sight.Hide();
        if (sight.Alpha > 0) Refresh();
    }

    private void Refresh()
    {
        var ready = cooking.ShowsSoup;
        if (ready != isCollapsed) RefreshLayout(ready);
        for (var i = 0; i < icons.Length; i++)
        {
            var isMissing = cooking.Added(i) < cooking.Required(i);
            icons[i].Material = isMissing ? missingIngredientMaterial : null;
            amounts[i].Text = counts[i].Of((cooking.Added(i), cooking.Required(i)));
            amounts[i].Color = isMissing ? missingColor : readyColor;
        }
        status.Text = ready ? servingsLeft.Of(cooking.Servings) : cooking.Status;
        stove.Text = cooking.heating.IfAlive?.Status ?? "Печь";
        progress.Color = ready ? readyColor : pendingColor;
        StatusBoard.ShowProgress(progress, ready ? 1 : cooking.Progress);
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
