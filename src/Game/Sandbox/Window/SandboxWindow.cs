namespace Zumel.Sandbox;

/// <summary>The sandbox's tools. While it is open the game stands still; every button is a call on the director.</summary>
[Order(FrameOrder.SandboxWindow)]
public partial class SandboxWindow : Component
{
    private const string NoRewards = "Достижения отключены";
    private const float AsideRate = 3;          // halves of the screen's width a second

    private static readonly Vector2 panelSize = new(620, 730);
    private static readonly Vector2 leastMargin = new(32, 24);
    private static readonly Color refused = Color.Hex("ffa45c");

    private readonly PauseHudVisibility hidden = new();
    private SandboxDirector? owner;
    private int page;
    private int filter;
    private int quantity = 1;

    private float previousTimeScale;
    private bool previousCursor;                // the mouse was locked
    private Vector3 eye;
    private Quaternion viewRotation;
    private float aside;                        // by which the view is moved over now

    public bool IsOpen { get; private set; }

    /// <summary>The frame in which it last opened or closed: the key that did it must not undo it.</summary>
    public int TransitionFrame { get; private set; } = -1;

    public int VisibleCards => cards.Count;
    public SandboxEntry? Selected { get; private set; }

    public bool Open(SandboxDirector? director)
    {
        if (director is not { CanOpen: true } || IsOpen) return false;
        owner = director;
        if (owner.Inventory.IfAlive?.TryLockInteractions(this) != true) return false;
        if (canvas == null) Build();

        previousTimeScale = Time.Scale;
        previousCursor = Input.IsMouseLocked;
        CaptureView();
        owner.Player!.SetCinematicLock(true, this);

        IsOpen = true;
        TransitionFrame = Time.Frame;
        canvas!.Object.IsEnabled = true;
        hidden.Hide(canvas, canvas.Object);
        Time.Scale = 0;
        Input.IsMouseLocked = false;

        owner.Changed.Add(Refresh);
        Refresh();
        SelectPage(page);
        RebuildGrid();                          // the language may have changed, and with it what the search finds
        Fit();
        return true;
    }

    public void Close()
    {
        if (!IsOpen) return;
        IsOpen = false;
        TransitionFrame = Time.Frame;
        canvas.IfAlive?.Object.IsEnabled = false;
        hidden.Restore();
        Ui.Selected = null;
        owner!.Changed.Remove(Refresh);

        var isFinished = GameRunState.IsRunOver && !Scenes.IsUnloading;
        Time.Scale = isFinished ? 0 : previousTimeScale;
        if (Scenes.IsUnloading) return;

        owner.Player.IfAlive?.SetCinematicLock(isFinished, this);
        owner.Inventory.IfAlive?.UnlockInteractions(this);
        owner.Inventory.IfAlive?.RefreshSelection();
        Input.IsMouseLocked = previousCursor && !isFinished;
    }

    /// <summary>The view stays as it is now, for things appear where it points.</summary>
    public void CaptureView()
    {
        if (owner?.View is not { } view) return;
        eye = view.Object.Position;
        viewRotation = view.Object.Rotation;
    }

    protected override void Frame()
    {
        if (!IsOpen) return;
        Fit();
        if (TransitionFrame != Time.Frame && (Input.Take(Key.F2) || Input.Take(Key.Escape))) Close();
    }

    protected override void LateFrame()
    {
        if (IsOpen || aside != 0) MoveView();
        if (!IsOpen) return;
        owner!.View?.Object.Place(eye, viewRotation);
        Input.IsMouseLocked = false;
    }

    /// <summary>Things appear straight ahead: that is shown beside the panel, or it would hide them.</summary>
    private void MoveView()
    {
        var wanted = IsOpen ? panel.Screen.X / Screen.Width - 1 : 0;
        aside = Maths.Towards(aside, wanted, AsideRate * Time.RealDelta);
        owner!.Inventory.IfAlive?.View?.Aside = aside;
        owner.Flight.View?.Aside = aside;
    }

    protected override void Disabled() => Close();

    private void Fit()
    {
        var room = (new Vector2(safe.Local.Width, safe.Local.Height) - leastMargin) / panelSize;
        var fitted = new Vector3(Math.Clamp(MathF.Min(room.X, room.Y), 0.1f, 1));
        if (panel.Object.LocalScale != fitted) panel.Object.LocalScale = fitted;
    }

    public void Refresh()
    {
        if (owner == null || canvas == null) return;
        selectedName.Text = Selected?.title ?? "";
        quantityLabel.Text = $"{quantity}";
        spawnButton.IsUsable = Selected != null;
        foreach (var show in readouts) show();
        var isRefused = owner.LastRequirement != "";
        footer.Text = isRefused ? owner.LastRequirement : NoRewards;
        footer.Color = isRefused ? refused : WinterMenuLayout.Muted;
    }

    public void SelectPage(int index)
    {
        page = index > 0 ? 1 : 0;
        spawnPage.IsEnabled = page == 0;
        controlPage.IsEnabled = page == 1;
        Mark(tabs, page);
    }

    public void SelectFilter(int index)
    {
        filter = Math.Clamp(index, 0, filters.Length - 1);
        Mark(filters, filter);
        RebuildGrid();
    }

    /// <summary>The list stays where it was scrolled to, so that the chosen card stays in sight.</summary>
    public void Select(SandboxEntry? entry)
    {
        Selected = entry;
        Refresh();
        MarkCards();
    }

    public void SpawnSelected()
    {
        if (Selected != null) owner!.Spawn(Selected, quantity);
    }

    public void SetQuantity(int count)
    {
        quantity = Math.Clamp(count, 1, owner!.Catalog!.maximumBatch);
        Refresh();
    }

    public void Search(string text) => search.Value = text;

    /// <summary>The search looks at the title as the card shows it, in the player's language.</summary>
    private bool IsWanted(SandboxEntry entry)
    {
        if (entry.template == null || filter > 0 && entry.kind == SandboxKind.Item != (filter == ItemsFilter)) return false;
        var title = LangController.instance?.PreprocessText(entry.title) ?? entry.title;
        return title.Contains(search.Value?.Trim() ?? "", StringComparison.OrdinalIgnoreCase);
    }

    private static void Mark(Button[] row, int chosen)
    {
        for (var i = 0; i < row.Length; i++) WinterMenuLayout.SelectChoice(row[i], row[i].Below<Label>(inactiveToo: true), i == chosen);
    }
}
