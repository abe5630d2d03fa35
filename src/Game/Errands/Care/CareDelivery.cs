namespace Zumel.Leisure;

/// <summary>
/// One hand-over, from his reaching out until his arm is back in its place. The thing flies from the boy's hand into his palm;
/// what he then does with it is told by the class for each thing. All moments are seconds since the hand-over.
/// </summary>
internal abstract class CareDelivery
{
    private const float WidestReach = 40;               // degrees from straight ahead towards the boy
    private const float ReachShare = 0.78f;             // of the length of his arm
    private const float FadeInSeconds = 0.45f;
    private const float FadeOutSeconds = 1.1f;
    private const float TakenAt = 0.9f;

    protected readonly DadLeisureAI Dad;
    protected readonly CareArmState careRight;
    protected readonly Bounds careLocalBounds;

    private readonly double careItemBegan = Time.Now;
    private readonly float careItemScale;
    private readonly Vector3 careStartPosition;
    private readonly Vector3 careStartScale;
    private float flown;                                // share of the way from the boy's hand into his
    private bool careReactionPlayed;

    protected CareDelivery(DadLeisureAI dad, InventoryItem item, float seconds, float scale)
    {
        Dad = dad;
        careItem = item;
        careItemKind = Errand.For(item)!.Kind;
        careItemDuration = seconds;
        careItemScale = scale;
        careRight = new(dad, dad.animator!.Need<Skeleton>(), left: false);

        var inBoysHand = Controller.instance?.Get<PlayerInventory>()?.LookInHand(item);
        careStartPosition = inBoysHand?.Position ?? careRight.Palm;
        var careStartRotation = inBoysHand?.Rotation ?? item.Object.Rotation;
        careStartScale = inBoysHand?.WorldScale ?? new(scale);
        LentItem.Show(item, scale);
        item.Object.Place(careStartPosition, careStartRotation);
        careLocalBounds = CareBounds(item.Object);
    }

    public InventoryItem careItem { get; }
    public CareTaskKind careItemKind { get; }
    public float careItemDuration { get; }
    public float Age => Time.Since(careItemBegan);

    protected float careUnit => careRight.Unit;
    protected Vector3 Forward => Dad.Body.Forward;
    protected Vector3 Right => Dad.Body.Right;
    protected float Weight => Ramp(0, FadeInSeconds) * (1 - Ramp(careItemDuration - FadeOutSeconds, careItemDuration));

    protected Vector3 IdleThumb => careRight.Knuckle + (careRight.Along + careRight.Normal) * (0.035f * careUnit);
    protected Quaternion InHand => Rotation.Look(careRight.Along, careRight.Normal);

    /// <summary>The middle of the remote, or of what he pockets: it lies on his palm and fingers, clear of his thumb.</summary>
    protected Vector3 CareRemoteCenter
    {
        get
        {
            var toThumb = (careRight.ThumbRoot - careRight.Palm).Along(careRight.Normal).Along(careRight.Along).Normalized;
            var abovePalm = 0.024f * careUnit + careLocalBounds.Size.Y / 2 * careItemScale;
            return careRight.Palm + (careRight.Along * 0.075f - toThumb * 0.03f) * careUnit + careRight.Normal * abovePalm;
        }
    }

    /// <summary>Where he holds out his hand.</summary>
    protected Vector3 CareReceive
    {
        get
        {
            var toBoy = Rotation.Between(Forward, careStartPosition - careRight.Shoulder);
            var way = Rotation.Towards(Quaternion.Identity, toBoy, WidestReach) * Forward;
            return careRight.Shoulder + way * (careRight.length * ReachShare) + Offset(0, -0.06f, 0);
        }
    }

    /// <summary>The first stretch of every hand-over: out to the boy, and from there to where he looks at the thing.</summary>
    protected Vector3 ReachOutAndBringTo(Vector3 hold) =>
        Vector3.Lerp(Vector3.Lerp(careRight.Rest, CareReceive, Ramp(0, 0.85f)), hold, Ramp(TakenAt, 1.6f));

    public void Pose()
    {
        Perform();
        Dad.Face.Wear(DadLook.Glad, Weight);
        if (Age <= TakenAt || careReactionPlayed) return;
        careReactionPlayed = true;
        Dad.ThankFor(careItemKind);
    }

    /// <summary>However it ends, nothing stays hanging in the air.</summary>
    public virtual void End()
    {
        CrumblesAway.LeaveCopy(careItem.IfAlive?.Object);
        careItem.IfAlive?.Object.IsEnabled = false;
    }

    protected abstract void Perform();

    /// <summary>0 before one moment, 1 after the other, and gently between them.</summary>
    protected float Ramp(float from, float to) => Maths.Smoother(Maths.Unlerp(from, to, Age));

    /// <summary>A way as he sees it, in the metres of a man of life size.</summary>
    protected Vector3 Offset(float right, float up, float forward) => Dad.Object.Rotation * new Vector3(right, up, forward) * careUnit;

    /// <summary>
    /// Lays the middle of the thing there, once it has flown over from the boy.
    /// It turns step by step, so that it goes on the same way while his hand turns.
    /// </summary>
    protected void PoseCareItem(Vector3 middle, Quaternion rotation)
    {
        var before = flown;
        flown = Ramp(0.2f, TakenAt);
        var turned = flown < 1 ? Maths.Unlerp(before, 1, flown) : 1;
        var root = middle - rotation * (careLocalBounds.Center * careItemScale);
        careItem.Object.Place(Vector3.Lerp(careStartPosition, root, flown), Quaternion.Slerp(careItem.Object.Rotation, rotation, turned));
        careItem.Object.LocalScale = Vector3.Lerp(careStartScale, new(careItemScale), flown);
    }

    /// <summary>Part of the way from one direction to another.</summary>
    protected static Vector3 Turned(Vector3 from, Vector3 to, float share) =>
        Quaternion.Slerp(Quaternion.Identity, Rotation.Between(from, to), share) * from.Normalized;

    private static Bounds CareBounds(SceneObject root)
    {
        Bounds? all = null;
        foreach (var visual in root.AllBelow<MeshVisual>(inactiveToo: true))
        {
            var part = new Bounds(root.PointToLocal(visual.Object.PointToWorld(visual.Mesh!.Bounds.Center)), visual.Mesh.Bounds.Size);
            part.Include(all ?? part);
            all = part;
        }
        return all ?? default;
    }
}
