namespace Zumel;

// What he sees and hears of his own walking.
public partial class Controller
{
    private const float StepApart = 0.17f;      // m of each foot from the middle
    private const float SlowestWalk = 0.2f;     // m/s
    private const float FirstCreak = 0.5f;      // s after he steps on the ladder
    private const float ShortestCreak = 0.2f;   // s between two creaks
    private const float MostShoved = 0.32f;     // m that his eye may be behind: it stays within his body, and out of the door
    private const float ShoveRate = 20;         // per second at which it follows

    private Quaternion cameraOrigin = Quaternion.Identity;
    private Quaternion bodyOrigin = Quaternion.Identity;
    private Vector3 cameraOriginPosition;
    private Vector3 bob;
    private float bobTimer;
    private float stepTimer;
    private float stepCameraOffset;
    private Vector3 shoved;                     // m, in the world, by which his eye is still behind
    private bool isLeftStep;
    private double nextLadderCreak;

    private Quaternion ParentRotation => Object.Parent?.Rotation ?? Quaternion.Identity;
    private Quaternion Facing => ParentRotation * bodyOrigin * Rotation.About(Vector3.Up, rotation.X);
    private Quaternion Pitch(float degrees) => cameraOrigin * Rotation.About(-Vector3.Right, degrees);
    private float EyeParentScale => MathF.Max(MathF.Abs(cameraTransform?.Parent?.WorldScale.Y ?? 1), 0.001f);

    private static float Share(float rate) => 1 - MathF.Exp(-rate * Time.Delta);

    // The view follows the hand at once; the body catches up in its next step.
    private void Look(SceneObject eye)
    {
        if (smoothLook) eye.LocalRotation = Quaternion.Slerp(eye.LocalRotation, Pitch(rotation.Y), Share(rotationSmooth));
        else eye.Rotation = Facing * Pitch(rotation.Y);
    }

    private Vector3 WalkBob()
    {
        var isWalking = !IsClimbingLadder && !automaticTraversal && !controlLocked && floor
            && WantsToMove && physics.Velocity.Flat.Length() > SlowestWalk;
        if (!isWalking)
        {
            // On a stair he leaves the ground again and again: his feet keep their pace, and don't rattle.
            stepTimer = WantsToMove ? stepTimer - Time.Delta : 0;
            bobTimer = 0;
            return default;
        }
        bobTimer += Time.Delta * bobFrequency;
        stepTimer -= Time.Delta;
        if (stepTimer <= 0)
        {
            Play(CurrentSurface switch
            {
                PlayerSurfaceKind.ClearedPath => clearedPathStepSounds,
                PlayerSurfaceKind.Wood => woodStepSounds,
                _ => snowStepSounds,
            });
            stepTimer = walkStepInterval;
            LeavePrint();
        }
        return new(MathF.Cos(bobTimer / 2) * bobAmount / 2, MathF.Sin(bobTimer) * bobAmount, 0);
    }

    private void LeavePrint()
    {
        if (CurrentSurface == PlayerSurfaceKind.Wood) return;
        isLeftStep = !isLeftStep;
        var facing = physics.Rotation;
        var side = isLeftStep ? -1 : 1;
        Footprints.Press(physics.Position + facing * new Vector3(side * StepApart, 0, 0), facing * Vector3.Forward, side: side);
    }

    /// <summary>A door moves him out of its way in hops. His eye glides after him.</summary>
    internal void ShoveTo(Vector3 place)
    {
        shoved = Maths.Towards(Vector3.Zero, shoved + physics.Position - place, MostShoved);
        physics.Position = place;
        Halt();
    }

    // A step up lifts the body at once: the eye starts as much lower and rises after it.
    private Vector3 EyePosition(Vector3 bobOffset)
    {
        stepCameraOffset = Maths.Towards(stepCameraOffset, 0, stepUpSpeed * Time.Delta);
        bob = Maths.Ease(bob, cameraOriginPosition + bobOffset - standingCameraOriginPosition, bobSmooth);
        shoved = Maths.Ease(shoved, default, ShoveRate);
        var behind = cameraTransform!.Parent!.VectorToLocal(shoved);
        return standingCameraOriginPosition + bob + behind - Vector3.Up * (stepCameraOffset / EyeParentScale);
    }

    /// <summary>Turns him towards a view that somebody else has chosen; his own look goes on from there.</summary>
    public void SetAutomaticTraversalView(Vector3 forward, float pitch, float blend)
    {
        if (forward.Flat.LengthSquared() < 0.001f) return;
        var turned = Quaternion.Slerp(physics.Rotation, Rotation.Look(forward.Flat), blend);
        physics.Rotation = turned;
        rotation = new(Rotation.Angles(Quaternion.Inverse(ParentRotation * bodyOrigin) * turned).Y, pitch);
        if (cameraTransform.Alive) cameraTransform.LocalRotation = Quaternion.Slerp(cameraTransform.LocalRotation, Pitch(pitch), blend);
    }

    public void ResetTraversalEye()
    {
        bob = cameraOriginPosition - standingCameraOriginPosition;
        cameraTransform.IfAlive?.LocalPosition = cameraOriginPosition;
    }

    public void PlayLadderStep()
    {
        if (!automaticTraversal || Time.Now < nextLadderCreak) return;
        nextLadderCreak = Time.Now + MathF.Max(ladderCreakInterval, ShortestCreak);
        Play(ladderCreakSounds);
    }
}
