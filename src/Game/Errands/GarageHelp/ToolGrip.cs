namespace Zumel.Leisure;

/// <summary>
/// Closes his right hand round a tool, over whatever the animation does. Each pose is given the way from the tool's origin
/// to the middle of its handle, and how far the fingers have closed, from 0 to 1.
/// </summary>
internal sealed class ToolGrip(DadLeisureAI dad)
{
    private const float HandSize = 1.74f;               // times life size; the small measures below are those of a man's hand
    private const float WrapDegrees = 20;
    private const float LittleWrapDegrees = 23;

    private static readonly Bone[] knuckles = [Bone.RightIndex1, Bone.RightMiddle1, Bone.RightRing1, Bone.RightLittle1];
    private static readonly Vector3 drillTrigger = new(0, 0.2f, -0.015f);       // m from the drill's origin

    // The hand as it is now.
    private Vector3 across;                             // from the little finger to the index finger
    private Vector3 along;                              // from the wrist to the knuckles
    private Vector3 normal;                             // where the palm faces
    private Vector3 knuckleMiddle;

    /// <summary>The shaft comes out of his fist at the thumb. A spanner is held the same way.</summary>
    public void PoseGarageScrewdriver(SceneObject tool, Vector3 grip, float weight) => PoseGarageCylinder(tool, grip, weight, axisSign: 1);

    /// <summary>The blade comes out at the little finger.</summary>
    public void PoseGarageFile(SceneObject tool, Vector3 grip, float weight) => PoseGarageCylinder(tool, grip, weight, axisSign: -1);

    private void PoseGarageCylinder(SceneObject tool, Vector3 grip, float weight, float axisSign)
    {
        if (!MeasureHand()) return;
        var fist = Fist(depth: 0.03f);
        Lay(tool, grip, fist, Rotation.Look(axisSign * across, along));

        var curlAxis = Vector3.Cross(along, normal);
        foreach (var knuckle in knuckles)
        {
            var degrees = knuckle == Bone.RightLittle1 ? LittleWrapDegrees : WrapDegrees;
            Joint(knuckle).Rotation = Rotation.About(curlAxis, degrees * weight) * Joint(knuckle).Rotation;
        }
        Bend(Bone.RightThumb1, fist + (across * 0.026f + normal * 0.024f) * HandSize, step: 8 * weight, limit: 22 * weight);
    }

    /// <summary>He holds it like a pistol, with one finger on the trigger.</summary>
    public void PoseGarageDrill(SceneObject tool, Vector3 grip, float weight)
    {
        if (!MeasureHand()) return;
        var fist = Fist(depth: 0.043f);
        Lay(tool, grip, fist, Rotation.Look(along, across));

        foreach (var knuckle in knuckles)
        {
            Point(knuckle, 0.8f * along + 0.6f * normal, weight);
            Point(knuckle + 1, 0.04f * along + normal, weight);
            Point(knuckle + 2, 0.835f * normal - 0.55f * along, weight);
        }
        Bend(Bone.RightIndex1, tool.PointToWorld(drillTrigger) + normal * 0.022f, step: 10 * weight, limit: 30 * weight);
        Bend(Bone.RightThumb1, fist + ((across + normal) * 0.028f + along * 0.009f) * HandSize, step: 10 * weight, limit: 30 * weight);
    }

    private bool MeasureHand()
    {
        if (dad.GarageHelpHand is not { } hand || dad.Body.Find(Bone.RightLittle3) == null) return false;
        var index = Joint(Bone.RightIndex1).Position;
        var little = Joint(Bone.RightLittle1).Position;
        across = (index - little).Normalized;
        along = ((index + little) / 2 - hand.Position).Along(across).Normalized;
        normal = Vector3.Cross(along, across);
        knuckleMiddle = (index + little + Joint(Bone.RightMiddle1).Position) / 3;
        return true;
    }

    private Vector3 Fist(float depth) => knuckleMiddle + (normal * depth - along * 0.016f) * HandSize;

    private SceneObject Joint(Bone bone) => dad.Body.Find(bone)!;

    private static void Lay(SceneObject tool, Vector3 grip, Vector3 fist, Quaternion rotation) => tool.Place(fist - rotation * grip, rotation);

    private void Point(Bone bone, Vector3 direction, float weight)
    {
        var joint = Joint(bone);
        var way = joint.Children.Count > 0 ? joint.Children[0].Position - joint.Position : Fingers.Tip(joint) - joint.Position;
        joint.Rotation = Quaternion.Slerp(joint.Rotation, Rotation.Between(way, direction) * joint.Rotation, weight);
    }

    private void Bend(Bone knuckle, Vector3 target, float step, float limit)
    {
        ReadOnlySpan<SceneObject> joints = [Joint(knuckle), Joint(knuckle + 1), Joint(knuckle + 2)];
        ReadOnlySpan<Quaternion> before = [joints[0].LocalRotation, joints[1].LocalRotation, joints[2].LocalRotation];
        for (var pass = 0; pass < 3; pass++) Fingers.BendTowards(joints, target, step, before, limit, limit);
    }
}
