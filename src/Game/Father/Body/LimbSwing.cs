namespace Zumel.Leisure;

/// <summary>
/// However a figure has been posed, its elbows and knees swing over to their other side and do not leap there.
/// Hands and feet stay where they are.
/// </summary>
[Order(FrameOrder.Limbs)]
internal sealed class LimbSwing : Component
{
    private const float Speed = 5;              // m/s of a figure of usual size
    private const float Straight = 0.001f;      // m that a joint stands out, at least

    private sealed class Swing(SceneObject figure, Limb limb)
    {
        // From its shoulder, as seen from the figure, which may turn as it likes.
        private Vector3? joint;
        private Vector3 reach;                  // the way to its hand

        public void Forget() => joint = null;

        public void Follow()
        {
            var before = joint;
            var reachBefore = reach;
            var posed = figure.VectorToLocal(limb.Lower.Position - limb.Upper.Position);
            joint = posed;
            reach = figure.VectorToLocal(limb.End.Position - limb.Upper.Position);
            if (before is not { } last) return;

            // Round the line from the shoulder to the hand it can be anywhere. Where the whole limb swings, it goes along.
            var way = reach.Normalized;
            var from = (Rotation.Between(reachBefore, reach) * last).Along(way);
            var to = posed.Along(way);
            var turn = Rotation.SignedAngle(from, to, way);
            var distance = MathF.Min(from.Length(), to.Length());           // a straight arm may bend to any side
            var most = float.RadiansToDegrees(Speed * Time.Delta / MathF.Max(distance, Straight));
            if (MathF.Abs(turn) <= most) return;

            var back = Rotation.About(way, MathF.CopySign(most, turn) - turn);
            joint = back * posed;
            var hand = limb.End.Rotation;
            limb.Upper.Rotation = figure.Rotation * back * Quaternion.Conjugate(figure.Rotation) * limb.Upper.Rotation;
            limb.End.Rotation = hand;
        }
    }

    private Swing[] swings = [];

    protected override void Created()
    {
        if (Get<Skeleton>() is not { IsHuman: true } bones) return;
        Limb[] limbs = [bones.Arm(left: true), bones.Arm(left: false), bones.Leg(left: true), bones.Leg(left: false)];
        swings = Array.ConvertAll(limbs, limb => new Swing(Object, limb));
    }

    protected override void Enabled()
    {
        foreach (var swing in swings) swing.Forget();
    }

    protected override void LateFrame()
    {
        foreach (var swing in swings) swing.Follow();
    }
}
