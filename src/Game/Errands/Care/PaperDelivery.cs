namespace Zumel.Leisure;

/// <summary>He looks at the roll, and takes it round his hip to where it is needed.</summary>
internal sealed class PaperDelivery(DadLeisureAI dad, InventoryItem item) : CareDelivery(dad, item, Seconds, scale: 1)
{
    private const float Seconds = 6;
    private const float GoneAt = 5.25f;
    private const float Curl = 0.45f;
    private const float RollAbovePalm = 0.125f;         // m to its middle

    private static readonly Vector3 curlDegrees = new(18, 42, 28);

    protected override void Perform()
    {
        var behind = Ramp(1.6f, 2.85f) * (1 - Ramp(4, 5.1f));
        careRight.Reach(Hand(), Turned(Forward, Right * 0.4f - Forward, behind), Turned(Vector3.Up, Vector3.Up + Right * 0.7f, behind));
        careRight.Curl(curlDegrees * Curl);
        careRight.LayThumb(IdleThumb, passes: 3, step: 15 * Curl, knuckleLimit: 48, limit: 52);
        careRight.Blend(Weight);
        RestLeftHand();

        var middle = careRight.Palm + careRight.Normal * RollAbovePalm + careRight.Along * (0.015f * careUnit);
        PoseCareItem(middle, Rotation.Look(careRight.Normal, careRight.Across));
        CrumblesAway.Show(careItem.Object, isThere: Age < GoneAt);
    }

    /// <summary>On the newspaper, which lies on his knees meanwhile.</summary>
    private void RestLeftHand()
    {
        var knee = Dad.Body.Find(Bone.LeftLowerLeg)!.Position + Offset(0, 0.15f, 0);
        Dad.Arms.LayHand(left: true, knee, Forward - Vector3.Up / 2, -Vector3.Up, knee + Offset(-0.5f, 0.3f, -0.4f), Weight);
    }

    private Vector3 Hand()
    {
        var hips = Dad.Body.Find(Bone.Hips)!.Position;
        var fiddle = 0.015f * MathF.Sin(4 * (Age - 2.8f)) * Ramp(2.8f, 3.1f) * (1 - Ramp(3.8f, 4.1f));
        var side = hips + Offset(0.46f, 0.06f, -0.02f);
        var mount = hips + Offset(0.36f, -0.02f, fiddle - 0.23f);

        var hand = ReachOutAndBringTo(hips + Offset(0.27f, 0.2f, 0.32f));
        hand = Vector3.Lerp(hand, side, Ramp(1.6f, 2.2f));
        hand = Vector3.Lerp(hand, mount, Ramp(2.2f, 2.85f));
        hand = Vector3.Lerp(hand, side, Ramp(4, 4.65f));
        return Vector3.Lerp(hand, careRight.Rest, Ramp(4.65f, 5.9f));
    }
}
