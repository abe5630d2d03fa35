using static Zumel.Tests.Breakout;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

// The back gate and Santa.
internal sealed partial class Rascal
{
    /// <summary>From where he left off, as far as he gets, and now and then he lets go too early.</summary>
    private void WorkOnGate()
    {
        if (!TravelTo(AtGate)) return;
        var gate = Gate;
        Work(gate.bell!, ItemIds.Rag);
        foreach (var nail in Nails) Work(nail, ItemIds.Crowbar);
        Work(gate.wires[0], ItemIds.Pliers);
        foreach (var hinge in gate.hinges) Work(hinge, "oil_can");
        foreach (var chunk in Enumerable.Reverse(gate.snow!.chunks))
            if (IsAtIt() && chunk.IsEnabled && Equip("snow_shovel")) pilot.Dig(chunk.Need<Shape>().Bounds.Center);
        if (IsAtIt() && MakeRoom() && GetWater()) WaterBucketItem.HeldBy(Pockets)?.Heat();
        if (!IsAtIt()) return;
        pilot.LookAt(Middle(Bolt));
        pilot.Frame();
        pilot.Hold(Key.E, 4.5f);
        pilot.Frame();
        pilot.Press(Key.E);
        if (IsAtIt() && gate.door!.IsOpen) pilot.WalkTo(Outside, within: dice.Range(1f, 6));

        bool IsAtIt() => gate.Alive && IsFree;

        void Work(GateWork part, string toolId)
        {
            if (!IsAtIt() || part.Completed || !Equip(toolId)) return;
            pilot.LookAt(Middle(part));
            pilot.Frame();
            pilot.Hold(Key.E, dice.Chance(0.9f) ? 4.5f : dice.Range(0.1f, 4));
            pilot.Frame();
        }
    }

    private bool Equip(string id) => (Pockets.CountItem(id) > 0 || MakeRoom()) && Get(id);

    /// <summary>
    /// What he laid down would lie between him and the gate, so it is gone, unless there is only one of it.
    /// His hand may be empty and yet kept for a snowball that he rolls.
    /// </summary>
    private bool MakeRoom()
    {
        if (Pockets.HasFreeSlot) return true;
        if (Pockets.SelectedItem is not { ItemId: var id }) return false;
        if (!Referee.IsAskedFor(id)) return Pockets.RemoveAllItems(id) > 0;
        pilot.Press(Key.G);
        return Pockets.HasFreeSlot;
    }

    private void BoilWater()
    {
        if (!Face(Chores.AtStove, Hob.Object.Position) || !GetWater()) return;
        Hob.stove!.AddFuel();
        pilot.Press(Key.E);
        pilot.Wait(dice.Range(1f, 18));
        pilot.Press(Key.E);
    }

    /// <summary>Whatever he does next, he does it with Santa after him.</summary>
    private void PeltSanta()
    {
        if (!TravelTo(SantaTests.AtFence) || !Get(dice.Pick(missiles))) return;
        pilot.Wait(0.4f);
        if (!IsFree) return;
        pilot.LookAt(SantaTests.Chest);
        pilot.Press(Key.MouseLeft);
        pilot.Wait(2);
    }
}
