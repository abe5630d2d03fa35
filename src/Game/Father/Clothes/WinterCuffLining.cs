namespace Zumel.Leisure;

/// <summary>A knitted cuff in each sleeve of his coat, so that nobody looks into an empty sleeve when he bends a wrist.</summary>
[Order(FrameOrder.Worn)]
public class WinterCuffLining : Component
{
    private const float InsideSleeve = 0.87f;   // share of its length

    public Mesh? liningMesh;                    // one unit wide, and one long from its origin along z
    public Material? liningMaterial;
    public float widthFactor = 0.86f;           // of the width of his hand
    public float forearmCoverage = 0.25f;       // of the length of his forearm

    private DadLeisureAI? dad;
    private SceneObject? left;
    private SceneObject? right;

    protected override void Created()
    {
        dad = Get<DadLeisureAI>();
        if (liningMesh == null || liningMaterial == null) return;
        left = Lining("Left inner winter cuff");
        right = Lining("Right inner winter cuff");

        SceneObject Lining(string name) => new SceneObject(name, Object) { IsEnabled = false }
            .Add(new MeshVisual { Mesh = liningMesh, Materials = [liningMaterial], CastsShadow = false }).Object;
    }

    protected override void LateFrame()
    {
        var isWorn = dad is { CurrentOutfit: DadOutfit.Winter, animator.IsActive: true };
        Show(isWorn);
        if (!isWorn) return;
        Fit(left, Bone.LeftLowerArm, Bone.LeftHand, Bone.LeftIndex1, Bone.LeftLittle1);
        Fit(right, Bone.RightLowerArm, Bone.RightHand, Bone.RightIndex1, Bone.RightLittle1);
    }

    protected override void Disabled() => Show(false);

    private void Show(bool isShown)
    {
        left.IfAlive?.IsEnabled = isShown;
        right.IfAlive?.IsEnabled = isShown;
    }

    private void Fit(SceneObject? lining, Bone elbowBone, Bone handBone, Bone indexBone, Bone littleBone)
    {
        var body = dad!.Body;
        if (!lining.Alive || body.Find(elbowBone) is not { } elbow || body.Find(handBone) is not { } hand) return;
        if (body.Find(indexBone) is not { } index || body.Find(littleBone) is not { } little) return;

        var forearm = hand.Position - elbow.Position;
        var along = forearm.Normalized;
        var width = Math.Clamp(Vector3.Distance(index.Position, little.Position) * widthFactor, 0.055f, 0.115f);
        var length = Math.Clamp(forearm.Length() * forearmCoverage, 0.1f, 0.18f);
        var up = MathF.Abs(Vector3.Dot(along, Object.Up)) > 0.9f ? Object.Forward : Object.Up;
        lining.Place(hand.Position - along * (InsideSleeve * length), Rotation.Look(along, up));
        lining.LocalScale = new Vector3(width, width, length) / Vector3.Max(Object.WorldScale, new(0.001f));
    }
}
