using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

// Water, garden and kitchen. He seldom waits for the end of a chore: whatever he does next comes between.
internal sealed partial class Rascal
{
    private void UseAt(Vector3 place, int times = 1)
    {
        for (; times > 0 && IsFree; times--)
        {
            pilot.LookAt(place);
            pilot.Frame();
            pilot.Press(Key.E);
            pilot.Wait(dice.Range(0f, 0.4f));
        }
    }

    private bool GetWater()
    {
        if (pilot.Take(WaterBucketItem.WaterId, mayFetch: false)) return true;
        if (!Get(WaterBucketItem.EmptyId)) return false;
        FillBucket();
        return true;
    }

    /// <summary>As if he came from the well: what he was told about his empty bucket is long gone.</summary>
    private void FillBucket()
    {
        WaterBucketItem.HeldBy(Pockets)?.SetFilled(true);
        Pockets.TakeBack(WaterBucketPour.NeedsFullBucket);
    }

    private void DrawWater()
    {
        if (!TravelTo(Chores.AtWell)) return;
        if (Chores.Well.State == WellMinigame.Phase.Empty && Get(WaterBucketItem.EmptyId)) UseAt(Chores.Winch);
        pilot.LookAt(Chores.Winch);
        pilot.Wait(dice.Range(2f, 5));
        for (var times = dice.Range(1, 4); times > 0 && IsFree; times--) pilot.Hold(Key.E, dice.Range(0.5f, 4));
    }

    /// <summary>Over his father, or before his feet.</summary>
    private void Splash()
    {
        if (!GetWater() || !TravelInSight(dice.Range(2f, 5))) return;
        pilot.LookAt(Dad.Body.Position + Vector3.Up * dice.Pick([0f, 2]));
        pilot.Frame();
        pilot.Press(Key.MouseLeft);
    }

    private void Garden()
    {
        var plot = dice.Pick<Component>([Chores.Onions, .. Chores.Bed.cells]).Object.Position;
        if (!TravelNear(plot, 2)) return;
        if (Get(dice.Pick(["carrot_seeds", "beetroot_seeds"]))) UseAt(plot);
        if (IsFree && GetWater()) UseAt(plot);
        pilot.Wait(dice.Range(0f, 15));
        UseAt(plot, dice.Range(0, 5));
    }

    private void Cook()
    {
        if (!TravelTo(Chores.AtStove)) return;
        var pot = Chores.Pot.Object.Position - Vector3.Up * 0.1f;
        if (dice.Chance(0.5f)) Chores.FillPot(but: 1);
        referee.ExcuseAbsence();            // no hand fills it at once
        if (Get(dice.Pick([.. BorschtCooking.Ingredients.SkipLast(1), "rotten_pickle"]))) UseAt(pot);
        if (IsFree && GetWater()) UseAt(pot);
    }

    private void Stoke()
    {
        if (TravelTo(Chores.AtStove) && Get("firewood")) UseAt(Chores.Firebox, dice.Range(1, 6));
    }
}
