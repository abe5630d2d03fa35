namespace Zumel.Leisure;

/// <summary>His arms, laid over the animation of the frame.</summary>
internal sealed class DadArms(DadLeisureAI dad)
{
    public void Reach(bool left, Vector3 target, Vector3 pole, float weight) => LimbReach.Solve(
        dad.Body.Find(left ? Bone.LeftUpperArm : Bone.RightUpperArm), dad.Body.Find(left ? Bone.LeftLowerArm : Bone.RightLowerArm),
        dad.Body.Find(left ? Bone.LeftHand : Bone.RightHand), target, pole, weight);
}
