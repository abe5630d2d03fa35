using Zumel.Tests.Soak;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Roads;

/// <summary>
/// A boy who cares for no ending, but for the achievements that he lacks. He does one deed after another until he is thrown
/// out, has lost his last life, or can do no more in this run.
/// </summary>
internal sealed partial class Troublemaker(params string[] wanted) : Road
{
    private const string Shovel = "snow_shovel";
    private const int BlocksThatPay = 16;           // without a chase, his father is glad of no more
    private const float FoulMood = 43;              // in which his father hunts him for nothing
    private const float FriendlyMood = 60;          // in which he can afford to miss a call
    private const float PatienceSeconds = 600;      // with one deed, in one run
    private const float IdleSeconds = 400;          // in which his father may walk into what is prepared for him

    /// <summary>
    /// What earns an achievement, a step at a time, once he has the things for it. Now and then it can't be done, or only
    /// awaits his father.
    /// </summary>
    private sealed record Deed(string Id, string[] Things, Action Do, Func<bool>? CanBeDone = null);

    private readonly Dictionary<string, double> spent = [];
    private double idle;

    public override EndingId Ending => EndingId.None;
    protected override bool HasEnough => !Deeds.Exists(IsOpen) || idle > IdleSeconds;

    private List<Deed> Deeds => field ??= [.. Traps(), .. Throws(), .. Treats(), new("snow_cleaner", [Shovel], SweepPaths)];

    private static float Away => (Dad.Body.Position - Place).Flat.Length();
    private static Vector3 BeforeDoor => Dad.houseThreshold!.Position + Dad.houseThreshold.Forward * 12;

    private static bool IsInDisgrace => Mood < FoulMood && Dad.Mood.Director!.ClearedPathBlockCount < BlocksThatPay;

    private static bool Has(string id) => Pockets.CountItem(id) > 0;
    private static bool IsIndoors(Vector3 place) => ComputerPrank.Active!.InHouse(place);
    private static bool IsEarned(string id) => AchievementSystem.HasUnlocked(AchievementCatalog.IndexOf(id));

    private bool IsOpen(Deed deed) =>
        (wanted.Length == 0 || wanted.Contains(deed.Id)) && !IsEarned(deed.Id) && spent.GetValueOrDefault(deed.Id) < PatienceSeconds;

    protected override void SetOut() => Pilot.IsStartled = () => IsHunted;

    protected override void Step()
    {
        var began = Run.ElapsedSeconds;
        Pilot.ShovelsOnHisWay = false;
        if (IsHunted) MakePeace();
        else if (Mood < FriendlyMood && IsCalled && !Pockets.HasFreeSlot) Pilot.Drop(Burden()!);
        else if (Mood < FriendlyMood && Pilot.CanRunErrand()) Pilot.RunErrand();
        else if (IsInDisgrace) ClearPaths();
        else if (Deeds.Find(deed => IsOpen(deed) && deed.CanBeDone?.Invoke() != false) is { } next)
        {
            if (Gather(next.Things)) next.Do();
            spent[next.Id] = spent.GetValueOrDefault(next.Id) + Run.ElapsedSeconds - began;
        }
        else
        {
            Pilot.WalkTo(BeforeDoor, near: 4, within: 1);
            idle += Run.ElapsedSeconds - began;
        }
    }

    /// <summary>Who clears paths before his father's eyes can't be chased for long.</summary>
    private void MakePeace()
    {
        if (!Pilot.ClearPaths()) Pilot.Flee();
    }

    private void ClearPaths()
    {
        if (Gather(Shovel)) Pilot.ClearPaths();
    }

    /// <summary>All of them, to the last corner.</summary>
    private void SweepPaths()
    {
        if (!Pilot.ClearPaths()) Pilot.ShovelNear(Place);
    }

    /// <summary>Another of the things that he lacks. True once he carries them all.</summary>
    private bool Gather(params string[] things)
    {
        var missing = Array.Find(things, id => !Has(id));
        if (missing == null) return true;
        if (!Pockets.HasFreeSlot && Burden(things) is { } burden) Pilot.Drop(burden);
        else Fetch(missing);
        return false;
    }

    private static string? Burden(params string[] things) => Enumerable.Range(0, PlayerInventory.Capacity)
        .Select(slot => Pockets.GetItem(slot)?.ItemId).FirstOrDefault(id => id != null && id != Shovel && !things.Contains(id));

    private void Fetch(string id)
    {
        switch (id)
        {
            case "snowball": MakeSnowball(); break;
            case "snow_boulder": Pilot.RollBall(); break;
            case "cabbage": Pilot.TakeFromStore(id, 3); break;
            case "toilet_poop": Pilot.TakeFind(); break;
            case "rotten_pickle": if (!Pilot.PickUp(id)) Pilot.SmashJar(); break;
            case "firework_rocket": Pilot.TakeRocket(); break;
            case WaterBucketItem.WaterId: Pilot.DrawWater(); break;
            default: Pilot.Take(id); break;
        }
    }

    /// <summary>Neither a floor nor a cleared path has snow for one.</summary>
    private void MakeSnowball()
    {
        if (IsIndoors(Place) || !Pilot.MakeSnowball()) Pilot.WalkTo(Yard.Meadow, near: 4);
    }
}
