namespace Zumel.Characters;

public partial class RoundDanceChild
{
    /// <summary>An arm or a leg. Arms keep their twist, so that mittens stay palm to palm; feet stay flat.</summary>
    public sealed class Limb
    {
        public readonly SceneObject Upper;
        public readonly SceneObject Lower;
        public readonly SceneObject End;
        public readonly Quaternion EndRest;             // in the figure's own frame

        private readonly bool isArm;
        private readonly Quaternion upperFrameInverse;
        private readonly Quaternion lowerFrameInverse;
        private readonly Quaternion handInLower;

        public Limb(SceneObject upper, SceneObject lower, SceneObject end, SceneObject figure)
        {
            Upper = upper;
            Lower = lower;
            End = end;
            EndRest = Quaternion.Conjugate(figure.Rotation) * end.Rotation;
            isArm = upper.Name.EndsWith("Arm", StringComparison.Ordinal);
            if (!isArm) return;
            var side = Vector3.Forward * (upper.Name.Contains("Left") ? -1 : 1);
            upperFrameInverse = InverseFrame(upper, lower, side);
            lowerFrameInverse = InverseFrame(lower, end, side);
            handInLower = Quaternion.Conjugate(lower.Rotation) * end.Rotation;
        }

        private static Quaternion InverseFrame(SceneObject bone, SceneObject next, Vector3 side) =>
            Quaternion.Conjugate(Rotation.Look(bone.DirectionToLocal(next.Position - bone.Position).Normalized, side));

        public float Length => Vector3.Distance(Upper.Position, Lower.Position) + Vector3.Distance(Lower.Position, End.Position);

        public float LengthIn(SceneObject figure) =>
            figure.VectorToLocal(Lower.Position - Upper.Position).Length() + figure.VectorToLocal(End.Position - Lower.Position).Length();

        /// <summary>Brings the end to the target; elbow or knee point to the pole. Arms ignore the rotation.</summary>
        public void Solve(Vector3 target, Vector3 pole, Quaternion rotation)
        {
            var start = Upper.Position;
            var way = target - start;
            if (way.LengthSquared() < 1e-6f) return;
            var a = Vector3.Distance(start, Lower.Position);
            var b = Vector3.Distance(Lower.Position, End.Position);
            var reach = Math.Clamp(way.Length(), 0.001f, a + b - 0.0001f);
            way = way.Normalized;
            var bend = (pole - start).Along(way).Normalized;
            if (bend.LengthSquared() < 0.001f) bend = Vector3.Cross(way, Vector3.Forward).Normalized;
            var along = (a * a + reach * reach - b * b) / (2 * reach);
            var joint = start + way * along + bend * MathF.Sqrt(MathF.Max(0, a * a - along * along));

            if (isArm)
            {
                var normal = Vector3.Cross(bend, way).Normalized;
                Upper.Rotation = Rotation.Look(joint - start, normal) * upperFrameInverse;
                Lower.Rotation = Rotation.Look(start + way * reach - joint, normal) * lowerFrameInverse;
                End.Rotation = Lower.Rotation * handInLower;
                return;
            }
            Upper.Rotation = Rotation.Between(Lower.Position - start, joint - start) * Upper.Rotation;
            Lower.Rotation = Rotation.Between(End.Position - Lower.Position, target - Lower.Position) * Lower.Rotation;
            End.Rotation = rotation;
        }
    }
}
