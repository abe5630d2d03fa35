using static Zumel.Activities.BrazierCooking;

namespace Zumel.Activities;

/// <summary>The board over the brazier.</summary>
[Order(FrameOrder.WorldBoards)]
public class BrazierWorldHUD : Component
{
    public BrazierCooking? brazier;
    public RoundBar progress = null!;
    public Label status = null!;
    public Label hint = null!;
    public float showDistance = 4;              // m

    private readonly CachedText<int> countdown = new(seconds => $"Шашлык готов · {seconds} с");
    private readonly CachedText<int> wood = new(logs => $"Дрова · {logs}/{MaximumLogs}");
    private BoardSight sight = null!;

    protected override void Created() => sight = new(Object);

    protected override void LateFrame()
    {
        if (brazier is not { IsActive: true })
        {
            sight.Hide();
            return;
        }
        sight.Follow(showDistance, brazier.Object.Parent);
        status.Text = brazier.State switch
        {
            CookingState.Cooking => "Жарим шашлык",
            CookingState.NeedsWater => countdown.Of(NumberText.WholeSeconds(brazier.SecondsRemaining)),
            CookingState.Cooked => "Шашлык готов",
            CookingState.Burnt => "Шашлык сгорел",
            _ => wood.Of(brazier.LogCount),
        };
        progress.Color = brazier.State switch
        {
            CookingState.NeedsWater or CookingState.Burnt => StatusBoard.Danger,
            CookingState.Cooked => StatusBoard.Ready,
            _ => StatusBoard.Pending,
        };
        StatusBoard.ShowProgress(progress, brazier.Progress);
        StatusBoard.ShowHint(hint, brazier.CanExtinguish ? "Потуши мангал водой" : null);
    }
}
