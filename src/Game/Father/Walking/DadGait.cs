namespace Zumel.Leisure;

/// <summary>Makes his steps match the ground he covers, whoever moves him.</summary>
internal sealed class DadGait(DadLeisureAI dad)
{
    public const float ShortestStride = 0.25f;          // of a full one
    public const float ArmsRate = 10;                   // per second, at which they come to rest on his belly, and leave it
    private const float StartSpeed = 0.12f;             // m/s, above which he counts as walking
    private const float StopSpeed = 0.04f;              // m/s, below which he counts as standing again
    private const float LeastRunSpeed = 0.08f;          // m/s
    private const float LeastReferenceSpeed = 0.1f;     // m/s
    private const float BlendSpeed = 10;                // per second, between standing and walking
    private const float QuickestResponse = 0.03f;       // s
    private const float FastestWalkTempo = 1.6f;
    private const float SlowestRunTempo = 0.8f;
    private const float JumpDistance = 2;               // m in one frame: he was set down elsewhere
    private const float JumpSpeedFactor = 4;            // times his speed: the same

    private Motion? gaitAnimator;
    private Vector3 gaitPreviousPosition;
    private bool gaitMoving;
    private float gaitSmoothedSpeed;
    private float gaitMoveBlend;
    private float gaitRunBlend;

    public void UpdateLocomotionAnimation(float deltaTime)
    {
        if (deltaTime <= 0 || dad.animator == null) return;
        var isNewFigure = dad.animator != gaitAnimator;
        if (isNewFigure)
        {
            gaitAnimator = dad.animator;
            gaitMoving = false;
            gaitSmoothedSpeed = 0;
            gaitMoveBlend = 0;
            gaitRunBlend = 0;
        }
        var measured = isNewFigure ? AgentSpeed : Measure(deltaTime);
        gaitPreviousPosition = dad.Body.Position;
        ApplyLocomotionAnimation(measured, deltaTime);
    }

    /// <summary>In this frame his walk plays backwards.</summary>
    public void StepBackwards() => dad.animator?.Set("WalkTempo", -dad.WalkCycleRate);

    /// <summary>Switched off, he does not walk on the spot.</summary>
    public void Halt()
    {
        gaitAnimator = null;
        dad.LocomotionMeasuredSpeed = 0;
        dad.animator.IfAlive?.Set("Speed", 0);
    }

    private float AgentSpeed =>
        dad.Body.CanWalk && dad.Body.agent is { MovesObject: true, IsStopped: false } agent ? agent.Velocity.Flat.Length() : 0;

    private float Measure(float deltaTime)
    {
        var way = (dad.Body.Position - gaitPreviousPosition).Flat.Length();
        var usual = dad.Body.CanWalk ? dad.Body.agent.Speed : dad.settings.walkSpeed;
        return way > MathF.Max(JumpDistance, JumpSpeedFactor * usual * deltaTime) ? 0 : way / deltaTime;
    }

    public void ApplyLocomotionAnimation(float measured, float deltaTime)
    {
        measured = MathF.Max(0, measured);
        dad.LocomotionMeasuredSpeed = measured;
        var response = MathF.Max(QuickestResponse, dad.locomotionTempoResponse);
        gaitSmoothedSpeed += (measured - gaitSmoothedSpeed) * (1 - MathF.Exp(-deltaTime / response));
        gaitMoving = measured > (gaitMoving ? StopSpeed : StartSpeed);
        gaitMoveBlend = Maths.Towards(gaitMoveBlend, gaitMoving ? 1 : 0, BlendSpeed * deltaTime);

        var walk = gaitSmoothedSpeed / MathF.Max(LeastReferenceSpeed, dad.walkAnimationReferenceSpeed);
        var run = gaitSmoothedSpeed / MathF.Max(LeastReferenceSpeed, dad.runAnimationReferenceSpeed);
        var runTempo = Math.Clamp(run, SlowestRunTempo, MathF.Max(1, dad.maximumRunAnimationTempo));
        dad.WalkCycleRate = dad.walkAnimationTempo * Math.Clamp(walk, 1, FastestWalkTempo);
        dad.RunCycleRate = gaitSmoothedSpeed <= LeastRunSpeed ? 0 : runTempo;
        gaitRunBlend = Maths.Towards(gaitRunBlend, dad.RunCycleRate > 0 ? 1 : 0, BlendSpeed * deltaTime);

        if (dad.animator is not { } figure) return;
        var clock = figure.Speed > 0 ? figure.Speed : 1;        // a hurried figure still steps in time
        figure.Set("WalkTempo", dad.WalkCycleRate / clock);
        figure.Set("RunTempo", gaitRunBlend * runTempo / clock);        // it does not freeze and go on within a frame

        // Steps get shorter where they can't get slower.
        var stride = gaitMoveBlend * Math.Clamp(walk, ShortestStride, 1);
        figure.Set("Speed", Maths.Ease(figure.Get("Speed"), stride, ArmsRate));
        figure.Set("RunStride", gaitSmoothedSpeed / runTempo);
    }
}
