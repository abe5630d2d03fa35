namespace Zumel.Inventory;

/// <summary>The bucket as the boy sees it in his hand. To pour, he lifts it and lets the pail swing round its ears.</summary>
public class HeldBucket : Component
{
    /// <summary>In the bucket's model: where the water runs over the rim.</summary>
    public static readonly Vector3 Lip = new(0, 0.43f, 0.24f);

    /// <summary>And where it comes from: the middle of the pail.</summary>
    public static readonly Vector3 Inside = new(0, 0.25f, 0);

    private const float TiltDegrees = 82;       // farther, and his arm would go through the pail
    private const float AsideDegrees = -52;     // he tips it across his view, so that the water is seen leaving it

    private static readonly Vector3 mouth = new(0, 0.41f, 0.12f);       // its lower half, through which a gush leaves
    private static readonly Vector3 lift = new(0.1f, 0.27f, 0.14f);     // m

    private SceneObject handle = null!;
    private Vector3 restPosition;
    private Quaternion restRotation;

    /// <summary>Its model, in the place that it has in the hand.</summary>
    public SceneObject Model { get; private set; } = null!;

    public Vector3 Spout => Model.PointToWorld(Lip);
    public Vector3 Mouth => Model.PointToWorld(mouth);
    public Vector3 Source => Model.PointToWorld(Inside);

    public static HeldBucket? Of(PlayerInventory inventory) => inventory.View.IfAlive?.Below<HeldBucket>(inactiveToo: true);

    /// <summary>Told by the builder: the hand is empty at first, so this component is not created before it is needed.</summary>
    public void Bind(SceneObject model)
    {
        Model = model;
        handle = model.Find("HandlePivot")!;
        restPosition = Object.LocalPosition;
        restRotation = Object.LocalRotation;
    }

    /// <param name="amount">0 at rest, 1 fully tipped.</param>
    public void Tilt(float amount)
    {
        Object.LocalPosition = restPosition + lift * amount;
        Object.LocalRotation = restRotation * Rotation.Euler(0, AsideDegrees * amount, 0);

        var swing = Rotation.Euler(TiltDegrees * amount, 0, 0);
        var ears = handle.LocalPosition;
        Model.LocalRotation = swing;
        Model.LocalPosition = ears - swing * ears;
        handle.LocalRotation = Quaternion.Inverse(swing);
    }
}
