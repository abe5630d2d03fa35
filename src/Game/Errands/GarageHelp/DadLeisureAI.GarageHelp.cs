namespace Zumel.Leisure;

/// <summary>His side of a call for a tool: the hand that takes the right one, and the slap for a wrong one.</summary>
public partial class DadLeisureAI
{
    private const float LeaveEngineSeconds = 0.15f;

    public UrgentGarageHelp? GarageToolQuest => field ??= Get<UrgentGarageHelp>();
    public SceneObject? GarageHelpHand => Body.Find(Bone.RightHand);
    public bool CanReceiveGarageHelp => !TooBusy.ForTool;

    internal ToolGrip ToolGrip => field ??= new(this);
    internal bool WorksOnEngine => Is(DadBusy.Garage) && Garage.currentGarageTask == DadGarageTask.Engine;

    internal bool IsHeOrHisCar(SceneObject thing) => thing.IsBelow(Object) || garageCar.Alive && thing.IsBelow(garageCar.Object);

    public void HideDefaultGarageWrench() => Garage.Wrench.GarageWrench(false);

    /// <summary>False when he may not slap now.</summary>
    public bool PunishWrongGarageTool(PlayerInventory? inventory)
    {
        var boy = inventory.IfAlive?.Above<Controller>() ?? Controller.instance;
        if (!Anger.MayThreaten || boy == null || Is(DadBusy.Angry) || IsSlapping) return false;
        Anger.Punish(boy, DadBusy.ToolPunishment, Grievance.WrongTool, WrongGarageToolSlap);
        return true;
    }

    private Steps WrongGarageToolSlap(InterruptedVisit interrupted)
    {
        Body.FadeTo("Locomotion", LeaveEngineSeconds);
        CleanupActivity();
        Body.StopAgent();
        yield return Wait.For(Slap.SlapPlayer());
        if (GameRunState.Active is not { IsDefeated: true }) onPlayerReached.Call();
    }
}
