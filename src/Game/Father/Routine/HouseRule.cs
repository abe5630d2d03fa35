using Zumel.Pranks;

namespace Zumel.Leisure;

/// <summary>In the first minute the boy belongs outdoors, with a shovel. Seen in the house he is sent out once; then he is chased out.</summary>
internal sealed class HouseRule(DadLeisureAI dad)
{
    private const float LookEvery = 0.08f, Range = 22, ToLeave = 3;
    private const int HasWorked = 9;                    // cleared path blocks

    private PlayerInventory? pockets;
    private double nextLook, deadline;
    private bool isWarned, isChased;

    public void Tick()
    {
        if (!dad.Opening.InInitialPeace || Time.Now < nextLook) return;
        nextLook = Time.Now + LookEvery;
        if (Controller.instance is not { } boy || ComputerPrank.Active is not { houseArea: not null } house) return;
        pockets ??= boy.Get<PlayerInventory>();
        if (!house.InHouse(boy.Object.Position) || dad.Mood.Director is { ClearedPathBlockCount: > HasWorked })
        {
            if (deadline > Time.Now) pockets?.WarnLeaveHouse(0);
            (isChased, deadline) = (false, 0);
        }
        else if (!isChased && dad.CanReactToMischief && dad.SeesMischiefPoint(boy.Capsule.Bounds.Center, boy.Object, Range))
        {
            if (!isWarned)
            {
                (isWarned, deadline) = (true, Time.Now + ToLeave);
                pockets?.WarnLeaveHouse(deadline);
            }
            else if (Time.Now >= deadline) isChased = dad.ReceiveProvocation(boy.Object);
        }
    }
}
