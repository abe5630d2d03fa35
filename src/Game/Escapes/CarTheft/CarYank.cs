using static Zumel.Leisure.SlapPose;

namespace Zumel.Leisure;

/// <summary>With both hands he takes the boy by the collar and pulls him out: of the car, or of the wardrobe.</summary>
internal sealed class CarYank(DadLeisureAI dad)
{
    private const float Wrath = 0.8f;           // share of his angry face
    private const float LetGoSeconds = 0.5f;    // for hands that still hold when the yank ends
    private const float GrippedAt = 0.95f;      // share of the reach
    private const float DroppedAt = 0.2f;       // share of the release
    private const float PullStep = 0.58f;       // m
    private const float ThrowStep = 0.12f;      // m
    private const float SwingShare = 0.55f;     // of the turn to the left of the boy's view
    private const float SwingFrom = 0.35f;      // share of the pull
    private const float SwingTo = 0.95f;        // share of the pull
    private const float LeanFrom = 0.35f;       // share of the reach
    private const float LeanTo = 0.9f;          // share of the reach
    private const float LeanAside = 0.15f;      // m to the car's right
    private const float LeanAhead = 0.1f;       // m to the car's front

    // In the car the boy looks up at him, and would not see fists at his collar: m up, and ahead of the father.
    private static readonly Vector3 seenFromBelow = new(0, 0.22f, -0.14f);

    private readonly CarEscapeRigPose rig = new(dad);
    private Vector3 carPoseTarget;              // the boy's eye
    private Vector3 fistsRaised;
    private float carPoseWeight;
    private float carPosePull;
    private float carPoseRelease;
    private float carYankMovement = 1;
    private Vector3 carYankStart;
    private Vector3 carYankLeft;
    private Quaternion carYankFacing;

    public bool IsYanking { get; private set; }

    /// <summary>With <paramref name="movement"/> 1 he steps back as he pulls, with 0 he has no room for that.</summary>
    public void BeginCarYank(Vector3 screenLeft, float movement, bool carLine)
    {
        ClearCarEscapePresentation();
        IsYanking = true;
        carYankMovement = movement;
        carYankStart = dad.Body.Position;
        carYankFacing = dad.Object.Rotation;
        carYankLeft = screenLeft.Flat;
        dad.Body.TakeOver();
        dad.Body.Trigger("Locomotion");
        dad.Now(DadPhase.Slapping, "Хватает водителя за одежду");
        if (carLine) dad.Voice.EventLine(dad.eventsVoice.yank);
    }

    /// <summary>The pose alone, for whoever moves him by himself. All three shares go from 0 to 1.</summary>
    public void Hold(Vector3 eye, float reach, float pull, float release)
    {
        carPoseTarget = eye;
        carPoseWeight = reach;
        carPosePull = pull;
        carPoseRelease = release;
        fistsRaised = default;
    }

    /// <summary>One frame of the pose and of his steps, at the door of this car.</summary>
    public void PoseCarYank(Vector3 eye, float reach, float pull, float release, SceneObject? carDoorVehicle)
    {
        Hold(eye, reach, pull, release);
        fistsRaised = seenFromBelow;
        if (carYankMovement > 0.001f || !carDoorVehicle.Alive) StepBack(carDoorVehicle.IfAlive?.Right ?? -dad.Body.Forward);
        else LeanIn(carDoorVehicle);
    }

    /// <summary>He turns as he goes, so that the boy is flung across his own view.</summary>
    private void StepBack(Vector3 side)
    {
        var way = carYankMovement * (PullStep * Maths.Smooth(carPosePull) + ThrowStep * Maths.Smooth(carPoseRelease));
        var toLeft = Rotation.SignedAngle(carYankFacing * Vector3.Forward, carYankLeft, Vector3.Up);
        var turn = Rotation.About(Vector3.Up, toLeft * SwingShare * Between(SwingFrom, SwingTo, carPosePull));
        dad.Object.Place(carYankStart + side * way, turn * carYankFacing);
    }

    private void LeanIn(SceneObject car)
    {
        dad.Object.Position = carYankStart + (car.Right * LeanAside + car.Forward * LeanAhead) * Between(LeanFrom, LeanTo, carPoseWeight);
        var toEye = (carPoseTarget - dad.Body.Position).Flat;
        if (toEye.Length() > 0.1f) dad.Object.Rotation = Quaternion.Slerp(carYankFacing, Rotation.Look(toEye), Maths.Smooth(carPosePull));
    }

    public void EndCarYank()
    {
        IsYanking = false;
        dad.Slap.Pose.ShowScarf(false);
        dad.Body.Trigger("Locomotion");
    }

    /// <summary>At once, for a father who is set down elsewhere.</summary>
    public void ClearCarEscapePresentation()
    {
        IsYanking = false;
        dad.Slap.Pose.ShowScarf(false);
        Hold(default, reach: 0, pull: 0, release: 0);
    }

    public void Pose()
    {
        if (!IsYanking && (carPoseWeight <= 0 || carPoseRelease >= 1)) return;
        if (IsYanking) dad.Face.Wear(dad.Slap.Pose.slapExpression, Wrath);
        else carPoseRelease += Time.Delta / LetGoSeconds;
        rig.Yank(carPoseTarget, carPoseWeight, carPosePull, carPoseRelease, fistsRaised);
        var holds = carPoseWeight >= GrippedAt && carPoseRelease < DroppedAt;
        dad.Slap.Pose.ShowScarf(IsYanking ? holds : dad.grippedScarf is { IsActive: true });      // a slap may have taken it over
    }
}
