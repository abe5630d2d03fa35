using static Zumel.Interface.CareHudFactory;
using static Zumel.Quests.GarageHelp.UrgentGarageHelp;

namespace Zumel.Quests.GarageHelp;

/// <summary>The panel that shows which tool he wants, and for a moment afterwards whether he got it.</summary>
public class UrgentGarageHelpHUD : Component
{
    private const float ResultSeconds = 1.15f;
    private const float FadeSeconds = 0.35f;
    private const int UrgentSeconds = 6;

    private static readonly Color PlainBorder = new(0.73f, 0.73f, 0.65f, 0.55f);

    public UrgentGarageHelp quest = null!;
    public PlayerInventory inventory = null!;
    public InventoryHUD inventoryHUD = null!;
    public Canvas canvas = null!;
    public SceneObject panel = null!;
    public Picture toolIcon = null!;
    public Label objective = null!;
    public Label stageLabel = null!;
    public Label place = null!;
    public Label timer = null!;
    public Label gauge = null!;
    public UiGroup opacity = null!;
    public WinterPanelGraphic surface = null!;
    public CarvedRim frame = null!;
    public GameplayHudIcon resultIcon = null!;
    public Button decline = null!;

    private RequestState previous;
    private ToolOption? named;
    private double feedbackUntil;                       // in real time
    private bool succeeded;
    private bool outlinesItem;

    public bool ShowingFeedback => Time.RealNow < feedbackUntil;

    /// <summary>The boy holds out something else than the tool.</summary>
    public bool WrongSelection => quest.IsPending && inventory.InteractionTarget == quest
        && inventory.SelectedItem is { } held && held.ItemId != quest.RequestedTool!.ItemId;

    private bool ScreenIsFree => !PauseMenu.BlocksGameplayInput && Controller.instance is { IsActive: true, IsInCinematic: false }
        && !MechanicsJournalHUD.IsShowing && GameRunState.Active is not { IsDefeated: true };

    protected override void Disabled() => Show(false);

    protected override void LateFrame()
    {
        if (previous == RequestState.Pending && !quest.IsPending)
        {
            succeeded = quest.State == RequestState.Delivered;
            feedbackUntil = quest.State == RequestState.Cancelled ? 0 : Time.RealNow + ResultSeconds;
        }
        previous = quest.State;

        var isVisible = (quest.IsPending || ShowingFeedback) && ScreenIsFree;
        Show(isVisible);
        if (!isVisible) return;
        opacity.Alpha = quest.IsPending ? 1 : MathF.Min(1, -Time.RealSince(feedbackUntil) / FadeSeconds);
        ShowTool(quest.RequestedTool!);
        ShowProgress(quest.RequestedTool!);
    }

    private void Show(bool isVisible)
    {
        canvas.IsEnabled = isVisible;
        panel.IsEnabled = isVisible;

        // The errand panel outlines slots too, so each clears only what it has set.
        var outlines = isVisible && quest.IsPending;
        if (outlines || outlinesItem) inventoryHUD.SetRequestedItem(outlines ? quest.RequestedTool!.ItemId : null);
        outlinesItem = outlines;
    }

    private void ShowTool(ToolOption tool)
    {
        if (tool == named) return;
        named = tool;
        toolIcon.Sprite = tool.item.IfAlive?.Icon;
        toolIcon.IsEnabled = toolIcon.Sprite != null;
        gauge.Text = tool.item.IfAlive?.IconBadge ?? "";
        objective.Text = gauge.Text == "" ? tool.Label : "Ключ на " + gauge.Text;
    }

    private void ShowProgress(ToolOption tool)
    {
        var hasIt = inventory.CountItem(tool.ItemId) > 0;
        stageLabel.Color = WrongSelection ? Red : Muted;
        stageLabel.Text = !quest.IsPending ? ""
            : WrongSelection ? "Выбран другой предмет"
            : hasIt ? "Подай вуне"
            : "Найди инструмент";
        place.Text = quest.IsPending && !hasIt && tool.IsAtHome ? "Зелёный гараж у беседки" : "";
        var hasPlace = place.Text != "";
        stageLabel.Rect.Position = new(7, hasPlace ? -26 : 1);
        timer.Rect.Position = new(132, hasPlace ? -27 : -19);

        var seconds = NumberText.WholeSeconds(quest.SecondsRemaining);
        timer.Text = Clock(seconds);
        timer.Color = seconds > UrgentSeconds ? Amber : Red;
        timer.Object.IsEnabled = quest.IsPending;
        decline.Object.IsEnabled = quest.IsPending;

        resultIcon.Object.IsEnabled = !quest.IsPending;
        resultIcon.glyph = succeeded ? GameplayHudGlyph.Check : GameplayHudGlyph.Close;
        resultIcon.Color = succeeded ? Green : Red;
        var border = !quest.IsPending ? resultIcon.Color : WrongSelection ? Red : PlainBorder;
        if (surface.border != border) surface.border = border;
        frame.paint = border == PlainBorder ? GameplayHudTheme.WishWood : border;
    }
}
