namespace Zumel.Leisure;

/// <summary>What he does about a boy at his laptop, and about what that boy has done to it.</summary>
public partial class DadLeisureAI
{
    internal ComputerCapture ComputerCapture => field ??= new(this);
    internal PrankInspection Inspection => field ??= new(this);

    public bool CanSeeComputerUser(Controller? player) => player.Alive && ComputerCapture.Sees(player);

    /// <summary>False when he lets it pass.</summary>
    public bool CatchComputerUser(ComputerPrank computer, Controller? player) => player.Alive && ComputerCapture.Begin(computer, player);
}
