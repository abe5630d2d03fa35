namespace Zumel.Leisure;

public partial class DadLeisureAI
{
    private const DadBusy TooBusyToFly = DadBusy.PlaysOut | DadBusy.CarTheft | DadBusy.Knockdown;

    internal RocketRide Ride => field ??= new(this);

    /// <summary>"Prepare", "Exit", "Flight", "Dive", "Fall", "GetUp" or "Chase"; empty without a ride.</summary>
    public string FireworkPhase => Ride.Now == RocketRide.Stage.None ? "" : Ride.Now.ToString();

    /// <summary>The rocket has hit him. False when something else has hold of him.</summary>
    public bool BeginFireworkRide(FireworkRocketQuest? quest, SceneObject? thrower)
    {
        if (!quest.Alive || !IsActive || !Body.CanWalk || Body.Find(Bone.Hips) == null) return false;
        if (GameRunState.Active is { IsFinished: true } or { CaptureInProgress: true }) return false;
        if (Is(TooBusyToFly) || Phase is DadPhase.Slapping or DadPhase.Slipping or DadPhase.Knocked) return false;

        Anger.StopReactions();
        EndCareDelivery();
        InterruptForMischief();
        TakeOver(DadBusy.Nothing, interrupted => Ride.Run(quest, thrower, interrupted));
        return true;
    }

    /// <summary>On his way out into the yard he notices nothing, but he opens doors as on any walk.</summary>
    private void UpdateFireworkGait()
    {
        if (Time.Scale <= 0 || Ride.Now is not (RocketRide.Stage.Prepare or RocketRide.Stage.Exit)) return;
        BathDoors.UpdateBathDoorPassage();
        Gait.UpdateLocomotionAnimation(Time.Delta);
        Doors.Scan();
        Doors.DodgeLeaves();
    }
}
