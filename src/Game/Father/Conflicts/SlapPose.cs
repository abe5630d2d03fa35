namespace Zumel.Leisure;

/// <summary>His hands and his face while he holds the boy and strikes, laid over the clips so that they meet the boy's face.</summary>
internal sealed class SlapPose(DadLeisureAI dad)
{
    private enum Moment { None, Grab, Swing }

    // The right hand on its way, seen from the boy's eye: to the right, up, forward.
    private static readonly Vector3 windUp = new(0.46f, 0.08f, -0.85f), contact = new(0.37f, 0.02f, -0.45f),
        through = new(0.02f, -0.09f, -0.34f), finish = new(-0.5f, -0.2f, -0.4f);

    private Moment moment;
    private Vector3 from, to;                       // the boy's eye before the grab and where he is held

    public float Grab { get; set; }                 // shares of the clips
    public float Swing { get; set; }
    public float Release { get; set; }              // of the collar
    public float Calm { get; set; }                 // of his face, after the blow

    public void BeginGrab(Vector3 eye, Vector3 held)
    {
        (moment, from, to) = (Moment.Grab, eye, held);
        Grab = Swing = Release = Calm = 0;
    }

    public void HoldAt(Vector3 held) => to = held;
    public void BeginSwing() => moment = Moment.Swing;
    public void End() => moment = Moment.None;

    public void Apply()
    {
        if (moment == Moment.None) return;
        var wrath = moment == Moment.Grab ? 0.65f * Maths.Smooth((Grab - 0.08f) / 0.82f) : 0.65f + 0.35f * Maths.Smooth(Swing / 0.52f);
        dad.Face.Wear(DadLook.Rage, wrath * (1 - Calm));

        var (right, up, forward, feet) = (dad.Body.Right, Vector3.Up, dad.Body.Forward, dad.Body.Position);
        var collar = Vector3.Lerp(from, to, Maths.Smooth((Grab - 0.32f) / 0.58f)) - right * 0.22f - up * 0.38f - forward * 0.25f;
        var grip = moment == Moment.Grab ? Maths.Smooth((Grab - 0.08f) / 0.24f) : 1 - Release;
        dad.Arms.Reach(left: true, collar, feet - right * 0.95f + up * (collar.Y - feet.Y - 0.35f), grip);
        if (moment != Moment.Swing) return;

        var hand = Swing < 0.43f ? Vector3.Lerp(windUp, contact, Maths.Smooth((Swing - 0.34f) / 0.09f))
            : Swing < 0.52f ? Vector3.Lerp(contact, through, Maths.Smooth((Swing - 0.43f) / 0.09f))
            : Vector3.Lerp(through, finish, Maths.Smooth((Swing - 0.52f) / 0.15f));
        var weight = Maths.Smooth((Swing - 0.08f) / 0.16f) * (1 - Maths.Smooth((Swing - 0.7f) / 0.24f));
        dad.Arms.Reach(left: false, to + right * hand.X + up * hand.Y + forward * hand.Z,
            feet + right * 1.05f + up * (to.Y - feet.Y - 0.65f), weight);
        if (dad.Body.Find(Bone.RightHand) is { } palm && dad.Body.Find(Bone.RightLowerArm) is { } arm) FacePalm(arm, palm, weight);
    }

    /// <summary>Turns the forearm until the palm meets the cheek, not the knuckles.</summary>
    private void FacePalm(SceneObject arm, SceneObject palm, float weight)
    {
        if (dad.Body.Find(Bone.RightIndex1) is not { } index || dad.Body.Find(Bone.RightLittle1) is not { } little) return;
        var axis = (palm.Position - arm.Position).Normalized;
        var facing = Vector3.Cross(little.Position - palm.Position, index.Position - palm.Position).Along(axis);
        var wanted = Vector3.Lerp(dad.Body.Forward * 0.72f - dad.Body.Right * 0.69f, dad.Body.Forward, Maths.Smooth((Swing - 0.3f) / 0.2f)).Along(axis);
        if (facing.LengthSquared() < 1e-6f || wanted.LengthSquared() < 0.001f) return;
        var turn = Math.Clamp(Rotation.SignedAngle(facing, wanted, axis), -105, 105) * weight;
        arm.Rotation = Rotation.About(axis, turn) * arm.Rotation;
    }
}
