namespace Zumel.Leisure;

/// <summary>When he lifts a knee, the hem of his greatcoat comes to lie on that thigh instead of sinking into it.</summary>
internal sealed class CoatTails : Component
{
    private const float Begins = 25;            // degrees that a thigh is lifted
    private const float Full = 75;

    private Skeleton? skeleton;
    private SkinnedVisual[] skins = [];

    protected override void Created()
    {
        skeleton = Object.Below<Skeleton>(inactiveToo: true);
        skins = [.. Object.AllBelow<SkinnedVisual>(inactiveToo: true).Where(skin => skin.MorphIndex("LeftLap") >= 0)];
    }

    protected override void LateFrame()
    {
        if (skins.Length == 0) return;
        if (skeleton?.Find(Bone.LeftUpperLeg) is not { } left || skeleton.Find(Bone.RightUpperLeg) is not { } right) return;
        if (skeleton.Find(Bone.Hips) is not { } hips || skeleton.Find(Bone.Spine) is not { } spine) return;
        var up = Vector3.Normalize(spine.Position - hips.Position);
        var forward = Vector3.Cross(up, Vector3.Normalize(left.Position - right.Position));
        Lay("LeftLap", left, Bone.LeftLowerLeg);
        Lay("RightLap", right, Bone.RightLowerLeg);

        void Lay(string shape, SceneObject thigh, Bone knee)
        {
            var way = skeleton.Find(knee)!.Position - thigh.Position;
            var lifted = float.RadiansToDegrees(MathF.Atan2(Vector3.Dot(way, forward), -Vector3.Dot(way, up)));
            var weight = 100 * Maths.Smooth(Maths.Unlerp(Begins, Full, lifted));
            foreach (var skin in skins)
            {
                var index = skin.MorphIndex(shape);
                if (skin.GetMorph(index) != weight) skin.SetMorph(index, weight);       // the first weight gives him a mesh of his own
            }
        }
    }
}
