using Zumel.Pranks;

namespace Zumel.Leisure;

/// <summary>In the first minute the boy belongs outdoors, with a shovel. Seen in the house he is sent out once; then he is chased out.</summary>
internal sealed class HouseRule(DadLeisureAI dad)
{
    private const float LookEvery = 0.08f;      // seconds
    private const float ToLeave = 3;            // seconds
    private const float Range = 22;
    private const float Face = 0.7f;                        // of the way from his middle to his crown
    private const int HasWorked = 9;                        // cleared path blocks

    private double nextHouseLook;
    private double houseDeadline = -1;
    private bool houseWarned;
    private bool houseChased;

    public void UpdateOpeningHouse()
    {
        if (!dad.Opening.InInitialPeace)
        {
            TakeBackWarning();
            return;
        }
        if (Time.Now < nextHouseLook) return;
        nextHouseLook = Time.Now + LookEvery;
        if (Controller.instance is not { } boy || ComputerPrank.Active is not { houseArea: not null } house) return;

        if (!house.InHouse(boy.Object.Position) || dad.Mood.Director is { ClearedPathBlockCount: > HasWorked })
        {
            TakeBackWarning();
            houseChased = false;
        }
        else if (!houseChased && dad.CanReactToMischief && !SandboxDirector.ProtectsPlayer && Sees(boy)) SendOut(boy);
    }

    /// <summary>A head above the furniture is enough.</summary>
    private bool Sees(Controller boy)
    {
        var body = boy.Capsule.Bounds;
        return Sees(boy, body.Center) || Sees(boy, body.Center + Vector3.Up * (Face * body.Size.Y / 2));
    }

    private bool Sees(Controller boy, Vector3 point) => dad.SeesMischiefPoint(point, boy.Object, Range, requireFacing: true, difficultyAdjusted: false);

    private void SendOut(Controller boy)
    {
        if (!houseWarned)
        {
            houseWarned = true;
            houseDeadline = Time.Now + ToLeave;
            boy.Get<PlayerInventory>()?.WarnLeaveHouse(houseDeadline);
        }
        else if (Time.Now >= houseDeadline) houseChased = dad.ReceiveProvocation(boy.Object);
    }

    private void TakeBackWarning()
    {
        if (houseDeadline >= 0) Controller.instance?.Get<PlayerInventory>()?.WarnLeaveHouse(0);
        houseDeadline = -1;
    }
}
