namespace Zumel.Quests.GarageHelp;

/// <summary>A tool that the boy has handed over: unseen until his father's hand is free, then in that hand, then back in its place.</summary>
internal sealed class ToolLoan(DadLeisureAI dad, InventoryItem tool, UrgentGarageHelp.ToolOption option)
{
    private const float GripSeconds = 0.35f;
    private const float DrillGripSeconds = 0.45f;

    private readonly float loanScale = option.handScale * tool.ItemId switch
    {
        ItemIds.File => 1.5f,
        ItemIds.Drill => 0.88f,
        _ => 1,
    };

    private double? loanMountedAt;

    public void Mount()
    {
        if (!tool.Alive || loanMountedAt != null) return;
        loanMountedAt = Time.Now;
        LentItem.Show(tool, loanScale);
        GrowsAnew.Begin(tool.Object);
        Pose();
    }

    public void Pose()
    {
        if (!tool.Alive || loanMountedAt is not { } since) return;
        dad.HideDefaultGarageWrench();
        var grip = option.gripOffset * loanScale;
        var isDrill = tool.ItemId == ItemIds.Drill;
        var weight = Maths.Smooth(Time.Since(since) / (isDrill ? DrillGripSeconds : GripSeconds));
        if (isDrill) dad.ToolGrip.PoseGarageDrill(tool.Object, grip, weight);
        else if (tool.ItemId == ItemIds.File) dad.ToolGrip.PoseGarageFile(tool.Object, grip, weight);
        else dad.ToolGrip.PoseGarageScrewdriver(tool.Object, grip, weight);
    }

    public void Return()
    {
        if (!tool.Alive) return;
        if (option.returnPoint.Alive) LentItem.PutBack(tool, option.returnPoint);
        else LentItem.DropBeside(tool, dad.Object);
    }
}
