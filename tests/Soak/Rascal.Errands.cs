/*
 * Has the father ask for something and the boy answer, well or badly, and lets the boy meddle with
 * the laptop. AwaitErrand and AwaitToolCall put the father in a good enough mood, send him to the
 * right activity and wait for his call. Both then hand over to Answer, which fetches a thing and
 * brings it to him.
 */
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

// Errands and the laptop.
internal sealed partial class Rascal
{
    private static DadCareDirector Care => Dad.Need<DadCareDirector>();
    private static Vector3 AtLaptop => Array.Find(Dad.stations, station => station.activity == DadActivityKind.LaptopTanks)!.approach!.Position;

    /// <summary>His father is in the mood to ask for something soon.</summary>
    private void AwaitErrand()
    {
        var kind = dice.Pick(Errand.All).Kind;
        if (kind == CareTaskKind.Towel) FatherTests.WarmTheBath();
        CheerHimUpAndSendTo(DadCareDirector.ActivityFor(kind));
        // The condition also acts: while he is free and nothing is pending, each check offers the
        // errand again, until one is accepted or 70 s are over.
        pilot.Wait(70, until: () => !IsFree || Care.Pending || Care.Offer(kind));
        if (IsFree && Care.Pending) Answer(Care.world!.ItemFor(Care.Kind));
    }

    private void AwaitToolCall()
    {
        CheerHimUpAndSendTo(DadActivityKind.GarageRepair);
        var garage = Dad.GarageToolQuest!;
        pilot.Wait(70, until: () => !IsFree || garage.IsPending);
        // The random pick can hit the right tool too, so it is brought in more than seven cases of
        // ten.
        if (IsFree && garage.IsPending) Answer(dice.Chance(0.7f) ? garage.RequestedTool!.item : dice.Pick(garage.tools).item);
    }

    private void CheerHimUpAndSendTo(DadActivityKind activity)
    {
        Dad.Mood.State!.SetMood(dice.Range(45f, 70));
        Dad.RequestActivity(activity);
        TravelTo(new(0, 0, -60));
    }

    /// <summary>He declines, brings the thing in time or late, or brings something else.</summary>
    private void Answer(InventoryItem? item)
    {
        // Neither choice ends the deed: after declining or dawdling he still goes on to bring
        // something. He dawdles in 0.85 * 0.2 = 0.17 of the cases.
        if (dice.Chance(0.15f)) pilot.Press(Key.X);
        else if (dice.Chance(0.2f)) pilot.Wait(dice.Range(20f, 35), until: () => !IsFree);
        if (item == null)
        {
            if (TravelNear(AtLaptop, 1)) pilot.MendLaptop();        // his father sits right beside it
            return;
        }
        if (!IsFree) return;
        if (!Pockets.HasFreeSlot) pilot.Press(Key.G);
        if (item.IsActive && TravelNear(item.Object.Position, 1.5f)) pilot.Take(item.ItemId);
        if (dice.Chance(0.15f)) Get("firewood");
        else pilot.Take(item.ItemId, mayFetch: false);
        // A pending tool call is answered at the bonnet, anything else a little ahead of his
        // father and to the right.
        var before = Dad.GarageToolQuest!.IsPending ? Calls.BesideTheBonnet : Dad.Body.Position + Dad.Body.Forward * 2.5f + Dad.Body.Right;
        if (!TravelTo(before)) return;
        if (Dad.Is(DadBusy.Toilet)) pilot.BringPaper();
        else pilot.HandOver();
    }

    /// <summary>He does not always see it through: then the random clicks and keys go on at the screen.</summary>
    private void Meddle()
    {
        var computer = ComputerPrank.Active!;
        if (dice.Chance(0.3f) && TravelNear(computer.passwordNote!.Object.Position, 1.5f)) pilot.ReadNote();
        // His father has to leave the laptop first, or the boy could not sit down to it.
        if (Dad.Is(DadBusy.Laptop)) AwaitHimAtTelevision();
        if (!TravelTo(AtLaptop) || !pilot.OpenLaptop(inHaste: dice.Chance(0.5f))) return;
        if (dice.Chance(0.4f))
        {
            Dad.RequestActivity(DadActivityKind.LaptopTanks);
            // At the screen he is not free, so here the wait ends when he is free again, the
            // reverse of the waits elsewhere.
            pilot.Wait(60, until: () => IsFree);
        }
        pilot.Type(dice.Chance(0.8f) ? computer.Password : "0000");
        pilot.Press(Key.Enter);
        pilot.Click(dice.Pick(["Удалить\nтанки", "Установить\nПельдюгу"]));
        if (dice.Chance(0.5f)) pilot.Click("Да");
        pilot.Wait(dice.Range(0f, 20), until: () => IsFree);
    }
}
