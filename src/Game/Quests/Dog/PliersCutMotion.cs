namespace Zumel.YardDog;

/// <summary>Moves the held pliers: they reach out and open, bite, and come back. Sits on their view in the boy's hand.</summary>
public class PliersCutMotion : Component
{
    private const float JawAngle = 13;          // degrees that each half turns

    private static readonly Vector3 push = new(0, -0.008f, 0.012f);     // m, into what they bite

    public Vector3 cutPosition = new(0.2f, -0.24f, 1.02f);
    public Vector3 cutEuler = new(26, -16, 0);

    private Vector3 rest;
    private Quaternion rotation;
    private bool posed;
    private SceneObject? leftHalf;
    private SceneObject? rightHalf;

    public void BeginAction()
    {
        if (posed) return;
        posed = true;
        rest = Object.LocalPosition;
        rotation = Object.LocalRotation;
        leftHalf = Object.Find("LeftHalf");
        rightHalf = Object.Find("RightHalf");
    }

    public void Reach(float progress)
    {
        BeginAction();
        var share = Maths.Smooth(progress);
        Object.LocalPosition = Vector3.Lerp(rest, cutPosition, share);
        Object.LocalRotation = Quaternion.Slerp(rotation, Rotation.Euler(cutEuler), share);
        Open(share);
    }

    public void Squeeze(float progress)
    {
        Reach(1);
        var share = Maths.Smooth(progress);
        Open(1 - share);
        Object.LocalPosition += push * MathF.Sin(MathF.PI * share);
    }

    public void Retract(float progress)
    {
        Reach(1 - Math.Clamp(progress, 0, 1));
        Open(0);
    }

    /// <summary>0 is shut, 1 wide open.</summary>
    public void Open(float amount)
    {
        leftHalf.IfAlive?.LocalRotation = Rotation.Euler(0, -JawAngle * amount, 0);
        rightHalf.IfAlive?.LocalRotation = Rotation.Euler(0, JawAngle * amount, 0);
    }

    /// <summary>Only the jaws, for whoever leads the pliers himself.</summary>
    public void SetContactOpening(float amount)
    {
        BeginAction();
        Open(Math.Clamp(amount, 0, 1));
    }

    public void ResetPose()
    {
        if (!posed) return;
        posed = false;
        Object.LocalPosition = rest;
        Object.LocalRotation = rotation;
        Open(0);
    }

    protected override void Disabled() => ResetPose();
}
