namespace Zumel.Leisure;

/// <summary>Bends a limb of two bones so that its end comes to a point. For arms and legs alike.</summary>
internal static class LimbReach
{
    private const float Stretch = 0.985f;       // never quite straight
    private const float LeastWeight = 0.001f;
    private const float InLine = 0.05f;         // m from the line to the target: so near to it a pole tells nothing
    private const float Aside = 0.25f;          // m: and from there on it alone counts

    /// <summary>The elbow or knee bends towards <paramref name="pole"/>; the hand or foot keeps its turn in the world.</summary>
    /// <param name="by">The side on which a hand passes its shoulder on a long way; if none is given, where the elbow is not.</param>
    public static void Solve(
        SceneObject? upper, SceneObject? lower, SceneObject? end, Vector3 target, Vector3 pole, float weight, Vector3? by = null)
    {
        weight = Math.Clamp(weight, 0, 1);
        if (weight <= LeastWeight || upper == null || lower == null || end == null) return;
        var root = upper.Position;
        var joint = lower.Position;
        var tip = end.Position;
        var a = Vector3.Distance(root, joint);
        var b = Vector3.Distance(joint, tip);

        var way = Way(tip - root, target - root, by ?? root - pole, weight);
        var farthest = MathF.Min(Vector3.Distance(root, target), Stretch * (a + b));
        var reach = MathF.Max(Maths.Lerp(Vector3.Distance(root, tip), farthest, weight), MathF.Abs(a - b) + 0.01f);

        var usual = (joint - root).Along(way);
        var bend = (pole - root).Along(way);
        var sure = Maths.Smooth(Maths.Unlerp(InLine, Aside, bend.Length()));
        bend = Vector3.Lerp(usual.Normalized, bend.Normalized, weight * sure);
        var along = (a * a + reach * reach - b * b) / (2 * reach);
        var elbow = root + way * along + bend.Normalized * MathF.Sqrt(MathF.Max(0, a * a - along * along));

        var turn = end.Rotation;
        upper.Rotation = Rotation.Between(joint - root, elbow - root) * upper.Rotation;
        lower.Rotation = Rotation.Between(end.Position - lower.Position, root + way * reach - lower.Position) * lower.Rotation;
        end.Rotation = turn;
    }

    /// <summary>Where the hand is from its shoulder.</summary>
    private static Vector3 Way(Vector3 from, Vector3 to, Vector3 by, float weight)
    {
        from = from.Normalized;
        to = to.Normalized;
        var opposite = (1 - Vector3.Dot(from, to)) / 2;
        var round = by.Normalized.Along(to - from) * (opposite * opposite);
        var middle = ((from + to) / 2 + round).Normalized;
        return weight < 0.5f ? Turned(from, middle, 2 * weight) : Turned(middle, to, 2 * weight - 1);
    }

    private static Vector3 Turned(Vector3 from, Vector3 to, float share) =>
        Vector3.Transform(from, Quaternion.Slerp(Quaternion.Identity, Rotation.Between(from, to), share));
}
