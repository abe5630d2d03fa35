namespace Zumel.Leisure;

/// <summary>His hands on the knobs of the wardrobe's shut leaves, as he throws them open.</summary>
internal sealed class WardrobeHands(DadLeisureAI dad)
{
    private const float GripSeconds = 0.35f;
    private const float KnobShare = 0.92f;      // of a leaf's width, from its hinge
    private const float FistLength = 0.12f;     // m from the palm to the knob
    private const float Fist = 0.7f;            // how far the fingers close

    private List<SearchableFurniturePart> leaves = [];
    private Vector3 stand;
    private Vector3 right;
    private bool holds;
    private float weight;

    /// <summary>Each hand takes the leaf on its side as he will stand: he comes from anywhere.</summary>
    public void Take(List<SearchableFurniturePart> shut, Vector3 place, Quaternion facing)
    {
        leaves = shut;
        stand = place;
        right = facing * Vector3.Right;
        holds = true;
    }

    public void LetGo() => holds = false;

    public void Pose()
    {
        weight = Maths.Towards(weight, holds ? 1 : 0, Time.Delta / GripSeconds);
        if (weight == 0) return;
        foreach (var leaf in leaves)
        {
            var left = Vector3.Dot(leaf.Object.Position - stand, right) < 0;
            if (dad.Body.Arm(left) is not { Upper: var shoulder }) return;
            var board = leaf.Need<MeshVisual>().Mesh!.Bounds;
            var knob = leaf.Object.PointToWorld(new(2 * KnobShare * board.Center.X, board.Center.Y, board.Max.Z));
            var palm = Maths.Towards(knob, shoulder.Position, FistLength);
            var outwards = left ? -dad.Body.Right : dad.Body.Right;
            var elbow = shoulder.Position + outwards - Vector3.Up;
            dad.Arms.CloseFingers(left, Fist, weight);
            dad.Arms.LayHand(left, palm, (knob - shoulder.Position).Flat, -Vector3.Up, elbow, Maths.Smooth(weight));
        }
    }
}
