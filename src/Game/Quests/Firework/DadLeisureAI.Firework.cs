namespace Zumel.Leisure;

public partial class DadLeisureAI
{
    internal RocketRide Ride => field ??= new(this);

    /// <summary>"Prepare", "Exit", "Flight", "Dive", "Fall", "GetUp" or "Chase"; empty without a ride.</summary>
    public string FireworkPhase => Ride.Now == RocketRide.Stage.None ? "" : Ride.Now.ToString();

    /// <summary>The rocket has hit him. False when something else has hold of him.</summary>
    public bool BeginFireworkRide(FireworkRocketQuest? quest, SceneObject? thrower)
    {
        if (!quest.Alive || !IsActive || !Body.CanWalk || Body.Find(Bone.Hips) == null || TooBusy.ForRocket) return false;
        if (GameRunState.Active is { IsFinished: true } or { CaptureInProgress: true }) return false;

        Anger.StopReactions();
        EndCareDelivery();
        InterruptForMischief();
        TakeOver(DadBusy.Nothing, interrupted => Ride.Run(quest, thrower, interrupted));
        return true;
    }
}
