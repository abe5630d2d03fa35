namespace Zumel.Leisure;

/// <summary>Measures whatever he wears, so that what lies against him fits a greatcoat as well as a towel.</summary>
internal static class WornShape
{
    private const float Breadth = 0.15f;        // m round the line along which is measured

    /// <summary>
    /// How many metres he reaches from a bone, or from half-way <paramref name="towards"/> another, in a direction of his own.
    /// He is measured as he was modelled, and his arms do not count.
    /// </summary>
    public static float Extent(Motion figure, Bone bone, Vector3 direction, Bone? towards = null)
    {
        var skeleton = figure.Need<Skeleton>();
        var farthest = 0f;
        foreach (var skin in figure.AllBelow<SkinnedVisual>())
        {
            if (skin.Mesh is not { } mesh) continue;
            SceneObject[] bones = [.. skin.Bones];
            if ((RestPlace(bone) + RestPlace(towards ?? bone)) / 2 is not { } from) continue;
            var isArm = Array.ConvertAll(bones, each => IsBelow(each, Bone.LeftUpperArm) || IsBelow(each, Bone.RightUpperArm));
            for (var i = 0; i < mesh.Skin.Length; i++)
            {
                var away = mesh.Points[i] - from;
                var isOnLine = away.Along(direction).LengthSquared() < Breadth * Breadth;
                if (isOnLine && !isArm[mesh.Skin[i].A]) farthest = MathF.Max(farthest, Vector3.Dot(away, direction));
            }

            Vector3? RestPlace(Bone wanted) =>
                Array.IndexOf(bones, skeleton.Find(wanted)) is >= 0 and var at && Matrix4x4.Invert(mesh.BindPoses[at], out var rest)
                    ? rest.Translation
                    : null;
        }
        return farthest * figure.Object.WorldScale.X;

        bool IsBelow(SceneObject each, Bone top) => skeleton.Find(top) is { } found && each.IsBelow(found);
    }
}
