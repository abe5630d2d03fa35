namespace Zumel.World;

/// <summary>Tells the boy where to get a thing that he lacks.</summary>
internal static class Whereabouts
{
    private const float Near = 6;               // m
    private const float OffFloor = 0.2f;        // m: a thing's foot may be just below its room

    private static readonly List<InventoryItem> all = [];

    /// <summary>Where the nearest lies now, or else where more of them come from. Empty for what he has to search for.</summary>
    public static string Of(string itemId, Vector3 boy)
    {
        var nearest = "";
        var least = float.PositiveInfinity;
        foreach (var item in Scenes.FindAll(into: all))
        {
            if (item.ItemId != itemId || !item.IsFree) continue;
            var apart = Vector3.Distance(item.Object.Position, boy);
            if (apart >= least || PlaceOf(item.Object.Position, boy) is not { Length: > 0 } place) continue;
            least = apart;
            nearest = place;
        }
        return nearest != "" ? nearest : SourceOf(itemId);
    }

    /// <summary>Names only the rooms where tools and stores are kept.</summary>
    private static string PlaceOf(Vector3 thing, Vector3 boy) => Plan.Estate.RoofedRoomAt(thing + Vector3.Up * OffFloor)?.Id switch
    {
        null => Vector3.Distance(thing, boy) < Near ? "Рядом" : "",
        "kitchen" => "В кухне",
        "shed" => "В сарае за колодцем",
        "garage" => "Зелёный гараж у беседки",
        "bathEntry" or "steamRoom" => "В бане",
        _ => "",
    };

    private static string SourceOf(string itemId) => itemId switch
    {
        ItemIds.Firewood => "Наруби на колоде у сарая за колодцем",
        ItemIds.FullBucket => "Набери воды в колодце",
        ItemIds.CarrotSeeds or ItemIds.BeetrootSeeds => "Семена: кухня, напротив печи",
        _ => "",
    };
}
