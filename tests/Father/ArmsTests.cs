namespace Zumel.Tests;

public sealed class ArmsTests : FatherTests
{
    [Fact]
    public void A_hand_swings_from_what_led_it_to_what_begins_to_lead_it()
    {
        Begin();
        PutFatherInTheYard(new(-10.5f, 0, 22));
        Game.Frames(20);
        var raised = Lead(new(0.3f, 2.2f, 0.7f), weight: 1);
        Assert.InRange(Vector3.Distance(raised, Lead(new(0.4f, 1, 0.2f), weight: 0.05f)), 0, 0.1f);

        Vector3 Lead(Vector3 place, float weight)
        {
            Dad.animator!.Apply();
            Dad.Arms.Reach(left: false, Dad.Object.PointToWorld(place), Dad.Object.PointToWorld(new(1.5f, 1, 0)), weight);
            Dad.Arms.Settle();
            return Dad.Body.Find(Bone.RightHand)!.Position;
        }
    }
}
