namespace Zumel.Leisure;

/// <summary>Brought late, when he is up and about: he takes the thing and pockets it.</summary>
internal sealed class PocketDelivery(DadLeisureAI dad, InventoryItem item) : CareDelivery(dad, item, Seconds, scale: 1)
{
    private const float Seconds = 2.6f;
    private const float PocketedAt = 1.75f;

    private static readonly Vector3 curlDegrees = new(18, 42, 28);

    protected override void Perform()
    {
        var pocket = Dad.Body.Find(Bone.Hips)!.Position + Offset(0.4f, 0.02f, 0.1f);
        var hand = Vector3.Lerp(ReachOutAndBringTo(pocket), careRight.Rest, Ramp(PocketedAt, Seconds));
        careRight.Reach(hand, Turned(Forward, -Vector3.Up, Ramp(0.9f, 1.6f)), Turned(Vector3.Up, -Right, Ramp(0.9f, 1.6f)));
        careRight.Curl(curlDegrees * Ramp(0.5f, 0.9f));
        careRight.Blend(Weight);

        PoseCareItem(careRight.Palm + careRight.Normal * (0.03f * careUnit), Rotation.Look(careRight.Along, careRight.Normal));
        CrumblesAway.Show(careItem.Object, isThere: Age < PocketedAt);
    }
}
