namespace Zumel.Escape.BackGate;

/// <summary>The back gate: in which order its obstacles go, and the way out. Its own z axis points out of the yard.</summary>
public partial class BackGateEscape : Component
{
    private const string BellFirst = "Сначала снимите колокольчик";
    private const string BoardsFirst = "Сначала снимите доски";
    private const string WireFirst = "Сначала перекусите проволоку";
    private const string HotWaterMissing = "Нужна горячая вода\nПоставь полное ведро на горящую печь в кухне";
    private const string OilMissing = "Нужна маслёнка";

    private const float WireNoiseRange = 7;         // m
    private const float RustySpeed = 0.3f;          // of the oiled door's
    private const float PassableShare = 0.72f;      // of the door's swing

    // In the gate's own metres; height does not count.
    private static readonly Bounds armingZone = new(new(0, 0, -3.85f), new(5, 1, 6.3f));
    public static readonly Bounds ExitZone = new(new(0, 0, 3.05f), new(2.2f, 1, 3.9f));

    public float thawedSeconds = 35;
    public VillageDoor? door;
    public BackGatePart? bell;
    public BackGatePart[] boards = [];
    public BackGatePart[] wires = [];
    public BackGatePart[] hinges = [];
    public GateSnowPile? snow;
    public SceneObject? iceVisual;
    public SceneObject? mutedBellVisual;

    /// <summary>Unseen walls round the exit zone: a boy whose escape has to wait can't wander off into the field.</summary>
    public SceneObject? pen;

    /// <summary>The film, switched on to play; it opens the result sheet at its end. Without one the sheet opens at once.</summary>
    public SceneObject? ending;
    public SceneObject? victoryPanel;               // for a scene without film and run
    public Signal onEscaped = new();

    private Controller? player;
    private bool bellRemoved;
    private bool escaped;
    private bool insideArmed;
    private double thawedUntil;

    public bool BellRemoved => bellRemoved;
    public bool Escaped => escaped;
    public bool BoardsRemoved => AllRemoved(boards);
    public bool WireRemoved => AllRemoved(wires);
    public bool Quiet => AllRemoved(hinges);

    /// <summary>It can't freeze shut while the door stands open.</summary>
    public bool BoltThawed => Time.Now < thawedUntil || thawedUntil > 0 && door is { Alive: true, IsOpen: true };
    public bool Ready => RequirementForDoor(null) == "";

    private Vector3 BoysPlace => Object.PointToLocal(player!.Object.Position).Flat;
    private bool IsBoyOutside => player.Alive && BoysPlace.Z > 0;

    public static bool AllRemoved(BackGatePart?[]? parts) => parts == null || Array.TrueForAll(parts, part => !part.Alive || part.Completed);

    protected override void Created()
    {
        dad ??= Scenes.Find<DadLeisureAI>(inactiveToo: true);
        victoryPanel.IfAlive?.IsEnabled = false;
    }

    /// <summary>What still keeps him from working on this part; empty when nothing does.</summary>
    public string Requirement(BackGatePart part, PlayerInventory inventory)
    {
        var tool = inventory.SelectedItem;
        return part.kind switch
        {
            GatePartKind.Bell => inventory.Missing(ItemIds.Rag, "Нужна тряпка"),
            GatePartKind.Board when !bellRemoved => BellFirst,
            GatePartKind.Board => inventory.Missing(ItemIds.Crowbar, "Нужен гвоздодёр"),
            GatePartKind.Wire when !BoardsRemoved => BoardsFirst,
            GatePartKind.Wire => inventory.Missing(ItemIds.Pliers, "Нужны плоскогубцы"),
            GatePartKind.Bolt when !WireRemoved => WireFirst,
            GatePartKind.Bolt when !IsHotWater(tool) => RequirementForThawing(inventory),
            GatePartKind.Hinge when tool?.Get<OilCanItem>() is { CanDrip: false } => OilMissing,
            GatePartKind.Hinge => inventory.Missing(ItemIds.OilCan, OilMissing),
            _ => "",
        };
    }

    private static bool IsHotWater(InventoryItem? item) => item?.Get<WaterBucketItem>() is { IsHot: true };

    /// <summary>Hot water in another pocket is not to be heated again.</summary>
    private static string RequirementForThawing(PlayerInventory inventory)
    {
        var holdsWater = inventory.SelectedItem?.ItemId == WaterBucketItem.WaterId;
        for (var slot = 0; slot < PlayerInventory.Capacity && !holdsWater; slot++)
            if (IsHotWater(inventory.GetItem(slot))) return inventory.Missing(WaterBucketItem.WaterId, "Нужна горячая вода");
        return HotWaterMissing;
    }

    public string RequirementForDoor(PlayerInventory? inventory) =>
        !bellRemoved ? BellFirst
        : !BoardsRemoved ? BoardsFirst
        : !WireRemoved ? WireFirst
        : snow is { Alive: true, Cleared: false } ? "Расчистите снег"
        : !Quiet ? "Смажьте петли маслёнкой"
        : !BoltThawed ? "Засов замёрз"          // last, as it soon freezes again
        : "";

    /// <summary>The work on this part is done.</summary>
    public void Finish(BackGatePart part, PlayerInventory inventory)
    {
        RecordTampering();
        switch (part.kind)
        {
            case GatePartKind.Bell:
                bellRemoved = true;
                mutedBellVisual.IfAlive?.IsEnabled = true;
                inventory.ConsumeSelected();
                break;
            case GatePartKind.Board:
                CrowbarNoise();
                break;
            case GatePartKind.Wire:
                Noise(part.Object.Position, WireNoiseRange);
                break;
            case GatePartKind.Bolt:
                thawedUntil = Time.Now + thawedSeconds;
                WaterBucketItem.HeldBy(inventory)?.SetFilled(false);
                inventory.RefreshSelection();
                break;
            case GatePartKind.Hinge:
                inventory.SelectedItem?.Get<OilCanItem>()?.Drip();
                break;
        }
    }

    public bool Toggle(PlayerInventory inventory, out string message)
    {
        message = RequirementForDoor(inventory);
        if (message != "") RingIfBelled();
        if (message != "" || !door.Alive) return false;
        RecordGateWork(inventory);
        door.Toggle();
        return true;
    }

    public void RingIfBelled()
    {
        if (!bellRemoved) bell.IfAlive?.Ring();
    }

    protected override void Frame()
    {
        if (escaped) return;
        if (!player.Alive) player = Controller.instance;
        UpdateGateAwareness();
        iceVisual.IfAlive?.IsEnabled = !BoltThawed;
        if (!player.Alive || !door.Alive) return;

        if (armingZone.Contains(BoysPlace)) insideArmed = true;
        door.MotionSpeedMultiplier = Quiet ? 1 : RustySpeed;
        var isAjar = door.OpenFraction > 0;
        pen.IfAlive?.IsEnabled = isAjar;
        if (isAjar && IsBoyOutside) door.Open();        // it never falls shut behind him

        var isThrough = insideArmed && door.OpenFraction > PassableShare && ExitZone.Contains(BoysPlace);
        if (isThrough && Ready && player.AcceptsGameplayInput) Escape(player);
    }

    /// <summary>While a capture is open the run refuses, and he is asked for again in the next frame.</summary>
    private void Escape(Controller boy)
    {
        var run = GameRunState.Active;
        if (run == null) AchievementProgressManager.RecordEndingCompleted(EndingId.BackGate);
        else if (!run.TryEscape(EndingId.BackGate)) return;

        escaped = true;
        boy.SetCinematicLock(true, this);
        boy.dontMove();
        if (ending.Alive)
        {
            run?.BeginEndingCutscene();
            ending.IsEnabled = true;
        }
        else if (run != null) run.ShowEndingStatistics();
        else victoryPanel.IfAlive?.IsEnabled = true;
        onEscaped.Call();
    }

    public void Retry() => GameRunState.Active?.Retry();

    public void Menu() => GameRunState.Active?.ReturnToMenu();
}
