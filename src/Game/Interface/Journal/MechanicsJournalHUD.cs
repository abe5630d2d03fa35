namespace Zumel.Interface;

/// <summary>The chore journal: Tab or its button opens four rows that say how bath, soup, shashlik and paths stand.</summary>
public partial class MechanicsJournalHUD : Component
{
    private const float RefreshSeconds = 0.2f;
    private const float ButtonGap = 12;         // between the panel and a touch button that it makes way for
    private const float MoodMiddle = GameplayHudTheme.MoodTop + GameplayHudTheme.MoodScale * GameplayHudTheme.MoodHeight / 2;

    public static readonly Vector2 PanelHome = new(-24, -174);
    public static readonly Vector2 ButtonHome = new(-256, -MoodMiddle);     // left of the father's mood

    public PlayerInventory? inventory;
    public BathClimate? bath;
    public BorschtCooking? borscht;
    public BrazierCooking? brazier;
    public DaruzSnow? snow;
    public Canvas journalCanvas = null!;
    public SceneObject panel = null!;
    public Button journalButton = null!;
    public Button closeButton = null!;

    private double nextRefresh;

    public static MechanicsJournalHUD? Active { get => field.IfAlive; private set; }

    /// <summary>For the parts of the HUD that step aside meanwhile.</summary>
    public static bool IsShowing => Active is { IsOpen: true };

    public bool IsOpen => panel.IsActive;
    public bool Available => inventory is { Alive: true, CanControl: true, IsInVehicleSeat: false } && !PauseMenu.BlocksGameplayInput;

    protected override void Created()
    {
        Active = this;
        Sides.Keep(panel.Need<UiRect>());
        journalButton.Clicked.Add(Toggle);
        closeButton.Clicked.Add(Close);
        Close();
    }

    protected override void FirstFrame()
    {
        bath ??= Scenes.Find<BathClimate>();
        borscht ??= Scenes.Find<BorschtCooking>();
        brazier ??= Scenes.Find<BrazierCooking>();
        snow ??= Scenes.Find<DaruzSnow>();
    }

    protected override void Disabled() => Close();

    public void Toggle()
    {
        if (!Available) return;
        panel.IsEnabled = !panel.IsEnabled;
        nextRefresh = 0;
        if (!IsOpen) return;
        SoftEntry.Play(panel);
        RefreshStatus();
    }

    public void Close() => panel.IsEnabled = false;

    protected override void LateFrame()
    {
        journalCanvas.IsEnabled = Available;
        if (!Available) Close();
        else if (Input.Take(Key.Tab)) Toggle();
        if (!IsOpen) return;

        AvoidContextActions();
        if (Time.RealNow < nextRefresh) return;
        nextRefresh = Time.RealNow + RefreshSeconds;
        RefreshStatus();
    }

    /// <summary>Slides the panel left, out from over the buttons under his right thumb.</summary>
    private void AvoidContextActions()
    {
        panel.Need<UiRect>().Position = PanelHome;
        if (!inventory!.UsesTouch || inventory.hud is not { } hud) return;
        Avoid(hud.interactButton);
        Avoid(hud.ActionButton);
        if (hud.ThrowButton is { CanUse: true } toss) Avoid(toss);
        if (inventory.Get<SnowmanActivity>()?.Hud is not { Alive: true } snowman) return;
        Avoid(snowman.PrimaryButton);
        Avoid(snowman.SecondaryButton);
    }

    private void Avoid(Button button)
    {
        var rect = panel.Need<UiRect>();
        var own = rect.Screen;
        if (GameplayHudTheme.ShownArea(button.Rect) is not { } other || !own.Overlaps(other)) return;
        rect.Position -= new Vector2((own.X + own.Width - other.X) / journalCanvas.Scale + ButtonGap, 0);
    }
}
