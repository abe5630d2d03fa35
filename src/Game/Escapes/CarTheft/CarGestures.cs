namespace Zumel.Leisure;

/// <summary>What his right hand does before the yank: it stops the car and opens its door.</summary>
internal sealed class CarGestures(DadLeisureAI dad)
{
    private const float Wrath = 0.8f;           // share of his angry face
    private const float TurnSpeed = 180;        // degrees a second
    private const float LetGoSeconds = 0.25f;

    private readonly CarEscapeRigPose rig = new(dad);
    private float carPoseTime;                  // share of the signal
    private Vector3 carPoseTarget;              // the handle
    private float carPoseWeight;
    private bool isReaching;

    public Steps SignalCarToStop(float seconds, SceneObject viewer)
    {
        dad.Now(DadPhase.Preparing, "Перегородил дорогу: стой!");
        dad.Voice.EventLine(dad.eventsVoice.block);
        dad.Body.TakeOver();
        var toViewer = Rotation.Look((viewer.Position - dad.Body.Position).Flat);
        yield return Wait.For(CarEscapeMotion.Over(seconds, share =>
        {
            carPoseTime = share;
            dad.Object.Rotation = Rotation.Towards(dad.Object.Rotation, toViewer, TurnSpeed * Time.Delta);
        }));
        Clear();
    }

    public void ReachCarDoor(Vector3 target, float weight)
    {
        carPoseTarget = target;
        carPoseWeight = weight;
        isReaching = true;
    }

    /// <summary>His hand sinks back by itself.</summary>
    public void EndCarDoorReach() => isReaching = false;

    public void Clear()
    {
        carPoseTime = 0;
        carPoseWeight = 0;
        isReaching = false;
    }

    public void Pose()
    {
        if (!dad.Is(DadBusy.CarTheft)) return;
        if (!dad.IsSlapping) dad.Face.Wear(dad.Slap.Pose.slapExpression, Wrath);
        if (!isReaching) carPoseWeight = Maths.Towards(carPoseWeight, 0, Time.Delta / LetGoSeconds);
        if (carPoseTime > 0) rig.Signal(carPoseTime);
        if (carPoseWeight > 0) rig.Door(carPoseTarget, carPoseWeight);
    }
}
