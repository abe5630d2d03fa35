namespace Zumel.Leisure;

/// <summary>Bends a limb of two bones so that its end comes to a point. For arms and legs alike.</summary>
internal static class LimbReach
{
    private const float Stretch = 0.985f;       // never quite straight
    private const float LeastWeight = 0.001f;

    /// <summary>The elbow or knee bends towards <paramref name="pole"/>; the hand or foot keeps its turn in the world.</summary>
    public static void Solve(SceneObject? upper, SceneObject? lower, SceneObject? end, Vector3 target, Vector3 pole, float weight)
    {
        weight = Math.Clamp(weight, 0, 1);
        if (weight <= LeastWeight || upper == null || lower == null || end == null) return;
        var root = upper.Position;
        var joint = lower.Position;
        var tip = end.Position;
        var way = target - root;
        if (way.LengthSquared() < 1e-4f) return;

        var a = Vector3.Distance(root, joint);
        var b = Vector3.Distance(joint, tip);
        var reach = MathF.Max(MathF.Min(way.Length(), Stretch * (a + b)), MathF.Abs(a - b) + 0.01f);
        way = way.Normalized;
        var bend = (pole - root).Along(way);
        if (bend.LengthSquared() < 0.01f) bend = (joint - root).Along(way);
        var along = (a * a + reach * reach - b * b) / (2 * reach);
        var elbow = root + way * along + bend.Normalized * MathF.Sqrt(MathF.Max(0, a * a - along * along));

        var upperTurn = upper.Rotation;
        var lowerTurn = lower.Rotation;
        var endTurn = end.Rotation;
        upper.Rotation = Rotation.Between(joint - root, elbow - root) * upperTurn;
        lower.Rotation = Rotation.Between(end.Position - lower.Position, root + way * reach - lower.Position) * lower.Rotation;
        var lowerGoal = lower.Rotation;
        upper.Rotation = Quaternion.Slerp(upperTurn, upper.Rotation, weight);
        lower.Rotation = Quaternion.Slerp(lowerTurn, lowerGoal, weight);
        end.Rotation = endTurn;
    }
}
