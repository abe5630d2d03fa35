using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

internal sealed partial class Rascal
{
    /// <summary>Whatever the screen offers before anything that can be used, with anything in his hand.</summary>
    private void TakeOffers()
    {
        var target = dice.Pick(InventoryUseTarget.activeTargets);
        var middle = target.Below<Shape>()?.Bounds.Center ?? target.Object.Position;
        if (!TravelNear(middle, dice.Range(1f, 2.5f))) return;
        var gift = dice.Pick(ItemKind.All).Id;
        var isSpent = gift == FireworkRocketQuest.ItemId && !MayGetRocket;
        if (!isSpent && !Referee.IsAskedFor(gift)) Get(gift);
        for (var times = dice.Range(1, 5); times > 0 && IsFree; times--)
        {
            pilot.LookAt(middle);
            pilot.Wait(0.3f);
            if (Pockets.IsPressOffered) pilot.Press(Key.E);
            pilot.Wait(0.7f);
        }
    }
}
