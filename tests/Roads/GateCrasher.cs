using Zumel.Tests.Soak;
using static Zumel.Tests.Breakout;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Roads;

/// <summary>
/// A boy who wants to join the party behind the fence. He clears some snow to be left in peace, puts water on the fire, does
/// the quiet work at the back gate first, and the loud work last, with the hot water at hand.
/// </summary>
internal sealed class GateCrasher : Road
{
    private const int BlocksForPeace = 16;
    private const float HappyMood = 75;         // above it one more errand would bring the film of the best mood
    private const float TooNear = 12;           // m from his angry father, to go on with his work
    private const float InSight = 40;           // m
    private const float AtHand = 10;            // m
    private const float FathersRun = 2.4f;      // m/s
    private const float Spare = 3;              // s, to change tools and to walk out

    private static readonly (string Id, Func<bool> IsDone)[] tools =
    [
        ("snow_shovel", () => false),
        (ItemIds.Rag, () => Gate.BellRemoved),
        (ItemIds.Crowbar, () => Gate.BoardsRemoved),
        (ItemIds.Pliers, () => Gate.WireRemoved),
        ("oil_can", () => Gate.Quiet),
    ];

    public override EndingId Ending => EndingId.BackGate;

    private static bool IsFatherAfterHim(float within) => Dad.IsAggressive && (Dad.Body.Position - Place).Flat.Length() < within;
    private static bool IsQuietWorkDone => Gate.BellRemoved && Gate.Quiet && Gate.snow!.Cleared;
    private static bool HasPeace => Dad.Mood.Director!.ClearedPathBlockCount >= BlocksForPeace;
    private static bool IsFatherHappy => Dad.Mood.State!.Mood > HappyMood;
    private static bool IsWaterOnFire => Hob.Occupied && Hob.HasHeat;
    private static bool HasHotWater => Things.Any(thing => thing.Get<WaterBucketItem>() is { IsHot: true });
    private static IEnumerable<InventoryItem> Things => Enumerable.Range(0, PlayerInventory.Capacity).Select(Pockets.GetItem).OfType<InventoryItem>();

    /// <summary>He stands at the gate with all that he needs, and his father is still too far off to stop him.</summary>
    private static bool IsAlmostFree => IsQuietWorkDone && HasHotWater && MissingTool() == null && Vector3.Distance(Place, AtGate) < 1
        && Dad.IsAggressive && !IsFatherAfterHim(FathersRun * (SecondsLeft + Spare));

    /// <summary>Far enough from the gate to be above suspicion.</summary>
    private static Vector3 Aside => Gate.Object.PointToWorld(new(0, 0.2f, -9));

    private static bool IsWatched => Dad.Senses.HasRawSight(Place + Vector3.Up * 1.5f, Boy.Object, FathersRun * (SecondsLeft + Spare), facing: false);

    private static float SecondsLeft =>
        Nails.Concat<GateWork>(Gate.wires).Where(part => !part.Completed).Sum(part => part.seconds) + Bolt.seconds;

    protected override void SetOut()
    {
        Pilot.KeepsToPaths = true;
        Pilot.ShovelsOnHisWay = true;
        Pilot.Spare = ItemIds.Crowbar;
        Pilot.IsStartled = () => IsFatherAfterHim(InSight);
    }

    protected override void Step()
    {
        if (Gate.Ready) Leave();
        else if (IsAlmostFree) BreakOpen();
        else if (IsFatherAfterHim(InSight) && Pilot.ClearPaths()) return;
        else if (IsFatherAfterHim(TooNear)) Pilot.Flee();
        else if (!IsFatherHappy && Pilot.CanRunErrand()) Pilot.RunErrand();
        else if (!HasPeace && Pilot.Take("snow_shovel") && Pilot.ClearPaths()) return;
        else if (Things.FirstOrDefault(thing => !IsUseful(thing.ItemId)) is { } useless) Pilot.Drop(useless.ItemId);
        else if (!HasHotWater && !IsWaterOnFire) HeatWater();
        else if (MissingTool() is { } tool) Pilot.Take(tool);
        else if (!IsQuietWorkDone) WorkQuietly();
        else if (!HasHotWater) FetchWater();
        else if (IsWatched || Vector3.Distance(Place, Aside) > AtHand) Pilot.WalkTo(Aside);
        else BreakOpen();
    }

    private static string? MissingTool() => Array.Find(tools, tool => !tool.IsDone() && Pockets.CountItem(tool.Id) == 0).Id;

    /// <summary>His pockets are small.</summary>
    private static bool IsUseful(string id) => id is WaterBucketItem.WaterId or WaterBucketItem.EmptyId or "firewood"
        || Array.Exists(tools, tool => tool.Id == id && !tool.IsDone());

    private void HeatWater()
    {
        if (!Hob.HasHeat && FireChores.Wood == 0) Pilot.ChopWood(FirewoodRules.Capacity);
        else if (!Hob.Occupied && !Pilot.Take(WaterBucketItem.WaterId, mayFetch: false)) Pilot.DrawWater();
        else if (!Hob.HasHeat) Pilot.FeedStove();
        else Pilot.UseHob();
    }

    private void FetchWater()
    {
        if (Pilot.WalkTo(Chores.AtStove) && Hob.Ready) Pilot.UseHob();
    }

    private void WorkQuietly()
    {
        if (!Gate.BellRemoved) Work(Gate.bell!, ItemIds.Rag);
        else if (Array.Find(Gate.hinges, hinge => !hinge.Completed) is { } hinge) Work(hinge, "oil_can");
        else if (Pilot.WalkTo(AtGate) && Pilot.Take("snow_shovel"))
            Pilot.Dig(Middle(Gate.snow!.chunks.Last(chunk => chunk.IsEnabled).Need<Shape>()));
    }

    private void BreakOpen()
    {
        if (Array.Find(Nails, nail => !nail.Completed) is { } nail) Work(nail, ItemIds.Crowbar);
        else if (!Gate.WireRemoved) Work(Gate.wires[0], ItemIds.Pliers);
        else Work(Bolt, WaterBucketItem.WaterId);
    }

    private void Work(GateWork part, string toolId)
    {
        if (!Pilot.WalkTo(AtGate) || !Pilot.Take(toolId)) return;
        Pilot.LookAt(Middle(part));
        Pilot.Frame();
        Pilot.Hold(Key.E, part.seconds + 1, until: () => part.Completed || IsFatherAfterHim(TooNear));
    }

    private void Leave()
    {
        if (!Gate.door!.IsOpen) Pilot.Use(Bolt, () => Middle(Bolt));
        Pilot.Wait(2, until: () => Gate.door!.OpenFraction == 1);
        Pilot.WalkTo(Outside, within: 10);
    }
}
