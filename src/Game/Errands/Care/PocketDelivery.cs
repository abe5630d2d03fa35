namespace Zumel.Leisure;

/// <summary>Brought late, when he is up and about: he takes the thing and pockets it.</summary>
internal sealed class PocketDelivery : CareDelivery
{
    private const float Seconds = 2.6f;
    private const float PocketedAt = 1.75f;

    private static readonly Vector3 curlDegrees = new(2, 8, 5);

    /// <summary>What goes into his pocket goes along with him meanwhile.</summary>
    public PocketDelivery(DadLeisureAI dad, InventoryItem item) : base(dad, item, Seconds, scale: 1) => item.Object.SetParent(dad.Object);

    public bool IsPocketed => Age >= PocketedAt;

    protected override void Perform()
    {
        var pocket = Dad.Body.Find(Bone.Hips)!.Position + Offset(0.4f, 0.02f, 0.1f);
        var hand = Vector3.Lerp(ReachOutAndBringTo(pocket), careRight.Rest, Ramp(PocketedAt, Seconds));
        careRight.Reach(hand, Turned(Forward, -Vector3.Up, Ramp(0.9f, 1.6f)), Turned(Vector3.Up, -Right, Ramp(0.9f, 1.6f)));
        careRight.Curl(curlDegrees);
        careRight.LayThumb(IdleThumb, passes: 3, step: 15, knuckleLimit: 48, limit: 52);
        careRight.Blend(Weight);

        PoseCareItem(CareRemoteCenter, InHand);
        CrumblesAway.Show(careItem.Object, isThere: !IsPocketed);
    }
}
