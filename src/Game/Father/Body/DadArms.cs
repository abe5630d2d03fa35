namespace Zumel.Leisure;

/// <summary>His arms, laid over the animation of the frame.</summary>
internal sealed class DadArms(DadLeisureAI dad)
{
    public void SolveSlapArm(bool left, Vector3 target, Vector3 pole, float weight) => LimbReach.Solve(
        dad.Body.Find(left ? Bone.LeftUpperArm : Bone.RightUpperArm), dad.Body.Find(left ? Bone.LeftLowerArm : Bone.RightLowerArm),
        dad.Body.Find(left ? Bone.LeftHand : Bone.RightHand), target, pole, weight);

    /// <summary>Lays the hand flat on something: where its palm rests, where its fingers point and its palm faces.</summary>
    public void SoupContactHand(bool left, Vector3 contact, Vector3 fingers, Vector3 palm, Vector3 pole, float weight)
    {
        var hand = dad.Body.Find(left ? Bone.LeftHand : Bone.RightHand);
        var middle = dad.Body.Find(left ? Bone.LeftMiddle1 : Bone.RightMiddle1);
        var index = dad.Body.Find(left ? Bone.LeftIndex1 : Bone.RightIndex1);
        var little = dad.Body.Find(left ? Bone.LeftLittle1 : Bone.RightLittle1);
        if (hand == null || middle == null || index == null || little == null)
        {
            SolveSlapArm(left, contact, pole, weight);
            return;
        }
        fingers = fingers.Normalized;
        SolveSlapArm(left, contact - fingers * (Vector3.Distance(hand.Position, middle.Position) / 2), pole, weight);

        var pointed = Rotation.Between(middle.Position - hand.Position, fingers);
        var normal = Vector3.Cross(little.Position - hand.Position, index.Position - hand.Position);
        var facing = Vector3.Transform(normal, pointed) * (left ? -1 : 1);
        var turned = Rotation.About(fingers, Rotation.SignedAngle(facing.Along(fingers), palm.Along(fingers), fingers)) * pointed;
        hand.Rotation = Quaternion.Slerp(hand.Rotation, turned * hand.Rotation, Math.Clamp(weight, 0, 1));
    }
}
