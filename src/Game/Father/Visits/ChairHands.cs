namespace Zumel.Leisure;

/// <summary>While a chair moves under him he has it by the sides of its seat, as far as his arms reach.</summary>
internal sealed class ChairHands(DadLeisureAI dad, SceneObject chair)
{
    private const float GripAside = 0.47f;      // m from the middle of its feet to a palm
    private const float GripHeight = 0.92f;     // m
    private const float GripAhead = 0.22f;      // m
    private const float Reach = 1.45f;          // m from the shoulder
    private const float GripSeconds = 0.2f;

    private Vector3 lastPlace;
    private float leftWeight;
    private float rightWeight;

    public void Pose(bool isLeftHandFree = true)
    {
        if (!chair.Alive) return;
        var moves = dad.Body.Seated && chair.Position != lastPlace;
        lastPlace = chair.Position;
        if (!moves && leftWeight + rightWeight == 0 || dad.Body.Find(Bone.RightUpperArm) is not { } shoulder) return;

        var holds = moves && Vector3.Distance(shoulder.Position, Grip(chair.Right)) < Reach;
        var step = Time.Delta / GripSeconds;
        leftWeight = Maths.Towards(leftWeight, holds && isLeftHandFree ? 1 : 0, step);
        rightWeight = Maths.Towards(rightWeight, holds ? 1 : 0, step);
        Hold(left: true, leftWeight);
        Hold(left: false, rightWeight);
    }

    private void Hold(bool left, float weight)
    {
        if (weight == 0) return;
        var outwards = left ? -chair.Right : chair.Right;
        var grip = Grip(outwards);
        var elbow = grip + outwards + Vector3.Up - chair.Forward;
        dad.Arms.LayHand(left, grip, fingers: -Vector3.Up, palm: -outwards, elbow, Maths.Smooth(weight));
    }

    private Vector3 Grip(Vector3 outwards) => chair.Position + outwards * GripAside + Vector3.Up * GripHeight + chair.Forward * GripAhead;
}
