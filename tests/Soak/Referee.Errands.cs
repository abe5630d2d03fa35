namespace Zumel.Tests.Soak;

// Errands and the laptop.
internal sealed partial class Referee
{
    private const float LongestGlide = 5;       // s in which the lid opens and his eyes go to the screen, or in which the tanks start
    private const int CountEvery = 50;          // frames

    /// <summary>There is one of each in the world, and no more must be made.</summary>
    public static bool IsAskedFor(string id) => id.StartsWith("care_") || id.StartsWith("garage_help_");

    private static bool IsAtLaptop =>
        ComputerPrank.Active is { } computer && (computer.SessionActive || computer.Need<ComputerVirusRepair>().IsOpen);

    private void LookAtErrands()
    {
        var care = dad.careDirector!;
        var garage = dad.GarageToolQuest!;
        var computer = ComputerPrank.Active!;
        Never("He wants an errand and a tool at once", care.Pending && garage.IsPending);
        Never("A slot is outlined for nobody", boy.Need<PlayerInventory>().hud!.OutlinesASlot && !care.Pending && !care.CanHandOver && !garage.IsPending, Moment);

        var showsPage = computer.desktop.IsActive || computer.noteView.IsActive || computer.Need<ComputerVirusRepair>().CoversScreen;
        Never("The boy is pinned with no screen open", IsAtLaptop && !showsPage && !dad.Is(DadBusy.ComputerCapture), LongestGlide);
        Never("He is caught at the laptop for ever", dad.Is(DadBusy.ComputerCapture), 2 * LongestCapture);

        if (Time.Frame % CountEvery != 0) return;
        Never("A towel hangs in the air", Scenes.Find<CareTowelCloth>() != null && !dad.CareDeliveryBusy);
        var all = Scenes.FindAll<InventoryItem>(inactiveToo: true).FindAll(item => IsAskedFor(item.ItemId));
        Never("A thing he asks for is gone or doubled", all.Count != 9 || all.DistinctBy(item => item.ItemId).Count() != 9);
        foreach (var item in all)
        {
            var isInPocket = item.Object.IsBelow(dad.Object);
            var isWithHim = dad.CareDeliveryBusy || dad.CareRemoteIsParked(item) || isInPocket || garage.HasLoan;
            var isLost = item.InUse ? !isWithHim : !item.Owner.Alive && !item.IsActive;
            Never($"{item.ItemId} is nowhere", isLost, 1.5f * Time.RealDelta);      // in two counts running
        }
    }
}
