using Zumel.Tests.Soak;
using static Zumel.Tests.FireChores;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Roads;

/// <summary>A boy who makes himself a friend: the parrot's scroll wakes the snowman he has built, and the two of them leave.</summary>
internal sealed class SnowmanMaker : Road
{
    private const int BlocksForPeace = 16;          // after which his father is in so good a mood that a little mischief does no harm
    private const float Friendly = 65;              // the mood from which he needs to run no more errands
    private const float ArmsLength = 2.5f;          // m
    private const float BeforeSideboard = 1.6f;     // m

    private static readonly Vector3 snowmansPlace = new(-12, 0, 9);

    private static readonly string[] needed =
        [ParrotRescueQuest.SpellId, "carrot", "snow_shovel", "snowball_maker", "snowball", SnowmanActivity.LargeItemId, "branch"];

    public override EndingId Ending => EndingId.LivingSnowman;

    private static SnowmanActivity Work => Boy.Need<SnowmanActivity>();
    private static ParrotRescueQuest Parrot => ParrotTests.Quest;
    private static Vector3 Stand => snowmansPlace - Vector3.Forward * ArmsLength;
    private static bool IsUpstairs => Ladder.IsPlayerAbove(Boy);

    /// <summary>Something that he carries about for nothing.</summary>
    private static string? Burden => Enumerable.Range(0, PlayerInventory.Capacity)
        .Select(slot => Pockets.GetItem(slot)?.ItemId).FirstOrDefault(id => id != null && !needed.Contains(id));

    private static bool Has(string id) => Pockets.CountItem(id) > 0;

    protected override void SetOut()
    {
        Pilot.KeepsToPaths = true;
        Pilot.Spare = "repair_board";
        Pilot.IsStartled = () => IsHunted;
    }

    protected override void Step()
    {
        if (IsHunted) RunAway();
        else if (IsCalled && Mood < Friendly && Pilot.CanRunErrand()) Pilot.RunErrand();
        else if (Dad.Mood.Director!.ClearedPathBlockCount < BlocksForPeace && Pilot.Take("snow_shovel")) Pilot.ClearPaths();
        else if (Scenes.Find<SnowmanDialogue>() is { } friend) Leave(friend);
        else if (!Has(ParrotRescueQuest.SpellId)) FetchScroll();
        else if (IsUpstairs) Climb();
        else if (!Pockets.HasFreeSlot && Burden is { } heavy) Pilot.Drop(heavy);
        else if (!Has("carrot") && Work.Site is not { Carrots: 1 }) GrowCarrot();
        else if (Burden is { } burden) Pilot.Drop(burden);
        else if (Work.Site is not { Balls: 3 } site) AddBall();
        else if (site.Carrots == 0) Add("carrot");
        else if (!site.Complete) Add("branch");
        else Wake(site);
    }

    /// <summary>Without the ball: he would only get it wedged somewhere. With his shovel he soon makes peace.</summary>
    private void RunAway()
    {
        if (Work.Mode == SnowmanActivity.ActivityMode.Rolling) Pilot.Press(Key.E);
        if (!Pilot.ClearPaths()) Pilot.Flee();
    }

    private void Climb()
    {
        if (!Pilot.WalkTo(IsUpstairs ? Ladder.LandingPosition : AtLadder)) return;
        Pilot.LookAt(Hatch);
        Pilot.Wait(0.1f);
        Pilot.Press(Key.E);
        Pilot.Wait(15, until: () => !Ladder.IsOccupied);
    }

    // The scroll

    private void FetchScroll()
    {
        if (Ladder.NeedsRepair) MendLadder();
        else if (Parrot.State != ParrotRescueQuest.Stage.Locked) AwaitParrot();
        else if (!Has(ParrotRescueQuest.KeyId)) FindKey();
        else if (!IsUpstairs) Climb();
        else if (Pilot.Take(ParrotRescueQuest.KeyId)) Pilot.Use(Parrot.door!.Need<ParrotCageUseTarget>(), () => ParrotTests.CageLock);
    }

    private void MendLadder()
    {
        if (!Has("hammer")) Pilot.Take("hammer");
        else if (Pockets.CountItem("repair_board") + Repair.BoardsPlaced < AtticLadderRepair.RequiredBoards) Pilot.PickUp("repair_board");
        else if (Pilot.Take(Repair.ReadyForHammer ? "hammer" : "repair_board") && Pilot.WalkTo(AtLadder))
        {
            Pilot.LookAt(Rungs);
            Pilot.Wait(0.1f);
            Pilot.Press(Key.E);
            Pilot.Wait(0.3f);
        }
    }

    /// <summary>He opens one door of the sideboard after another until he sees it.</summary>
    private void FindKey()
    {
        if (Pilot.PickUp(ParrotRescueQuest.KeyId)) return;
        var sideboard = Scenes.Active.Find("Сервант")!;
        var doors = sideboard.AllBelow<SearchableFurniturePart>();
        if (doors.Find(door => !door.IsOpen && door.Motion == SearchableFurniturePart.Movement.Swing) is not { } shut) return;
        var front = shut.Need<Shape>().Bounds.Center;
        if (Pilot.WalkTo(front + sideboard.Forward * BeforeSideboard)) Pilot.Use(shut, () => front);
        Pilot.Wait(shut.duration);
    }

    private void AwaitParrot()
    {
        if (!IsUpstairs) Climb();
        Pilot.LookAt(Hatch + Vector3.Up * 2);
        Pilot.Wait(20, until: () => Has(ParrotRescueQuest.SpellId) || !IsFree);
    }

    // The snowman

    private void AddBall()
    {
        if (!Has(SnowmanActivity.LargeItemId)) Pilot.RollBall();
        else if (Pilot.Take(SnowmanActivity.LargeItemId) && Pilot.WalkTo(Stand))
        {
            Pilot.Wait(0.3f);
            Pilot.LookAt(Work.Site is { } site ? site.Object.Position + Vector3.Up * 0.9f : snowmansPlace + Vector3.Forward);
            Pilot.Wait(0.1f);
            Pilot.Press(Key.R);
            Pilot.Wait(0.1f);
            if (Work.Mode == SnowmanActivity.ActivityMode.Placement) Pilot.Press(Key.MouseLeft);
            Pilot.Wait(0.5f);
        }
    }

    private void Add(string id)
    {
        if (Pilot.Take(id)) Pilot.Use(Work.Site!, () => Work.Site!.Object.Position + Vector3.Up * 0.9f);
    }

    private void GrowCarrot()
    {
        const string seeds = "carrot_seeds";
        var carrots = Array.Find(Chores.Bed.cells, cell => cell.Crop == GardenCell.CarrotCrop);
        if (carrots is { Ready: true }) Pilot.Use(carrots, () => carrots.Object.Position);
        else if (carrots != null && Pilot.WaterBed()) Pilot.Wait(1);
        else if (carrots == null && Pilot.TakeFromStore(seeds, 1)) Pilot.Sow("carrot");
    }

    private void Wake(SnowmanSite site)
    {
        if (Pilot.Take(ParrotRescueQuest.SpellId) && Pilot.Use(site, () => site.Object.Position + Vector3.Up)) Pilot.Wait(2);
    }

    private void Leave(SnowmanDialogue friend)
    {
        if (!Pilot.Use(friend, () => friend.Object.Position + Vector3.Up * 2, near: 3)) return;
        Pilot.Wait(0.3f);
        Pilot.Click("Выбраться на свободу");
    }
}
