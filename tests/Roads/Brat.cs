using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Roads;

/// <summary>A boy who wants to be thrown out: he pelts his father with cabbages as he comes out of the house.</summary>
internal sealed class Brat : Road
{
    private const string Missile = "cabbage";
    private const int Armful = 20;                  // more than the hits that it takes
    private const float ThrowFrom = 14;             // m
    private const float TooNear = 4;                // m from a father who is on his feet

    public override EndingId Ending => EndingId.Expelled;

    /// <summary>Here he lies in wait: indoors he would soon be cornered.</summary>
    private static Vector3 BeforeDoor => Dad.houseThreshold!.Position + Dad.houseThreshold.Forward * 12;

    private static float Away => (Dad.Body.Position - Place).Flat.Length();
    private static bool IsOnHisFeet => Dad.Phase != DadPhase.Knocked;

    protected override void SetOut() => Pilot.IsStartled = () => IsHunted;

    protected override void Step()
    {
        var isArmed = Pockets.CountItem(Missile) > 0;
        if (IsHunted && IsOnHisFeet && (Away < TooNear || !isArmed)) Pilot.Flee();
        else if (!isArmed) Pilot.TakeFromStore(Missile, Armful);
        else if (ComputerPrank.Active!.InHouse(Dad.Body.Position)) Pilot.WalkTo(BeforeDoor, within: 1);
        else if (Away > ThrowFrom || !Dad.Senses.ClearPlayer()) Pilot.WalkTo(Dad.Body.Position, near: ThrowFrom - 1, within: 1);
        else if (Pilot.Take(Missile)) Pilot.Pelt();
    }
}
