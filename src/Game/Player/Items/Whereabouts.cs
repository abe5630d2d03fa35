namespace Zumel.World;

/// <summary>
/// What the smaller line adds to what the boy is told: where to get the thing that he needs, or which one that is, until he has had it once.
/// </summary>
internal static class Whereabouts
{
    private static readonly Dictionary<string, (string? Id, string Place)> places = new()
    {
        ["Нужны дрова"] = (null, "Наруби на колоде у сарая за колодцем"),
        ["Возьмите нарубленные дрова"] = (null, "Наруби на колоде у сарая за колодцем"),
        ["Нужно пустое ведро"] = (ItemIds.EmptyBucket, "Стоит рядом, со стороны дома"),
        ["Нужно полное ведро"] = (ItemIds.FullBucket, "Набери воды в колодце"),
        ["Нужно полное ведро воды"] = (ItemIds.FullBucket, "Набери воды в колодце"),
        ["Нужно ведро с водой"] = (ItemIds.FullBucket, "Набери воды в колодце"),
        ["Нужен полив"] = (ItemIds.FullBucket, "Набери воды в колодце"),
        ["Полить лук из ведра"] = (ItemIds.FullBucket, "Набери воды в колодце"),
        ["Растопите печь"] = (null, "Подкинь в топку дров из сарая"),
        ["Нужны доски"] = (ItemIds.Board, "В сарае"),
        ["Нужен молоток"] = (ItemIds.Hammer, "В сарае"),
        ["Нужна тряпка"] = (ItemIds.Rag, "Тряпка: кухня, крючок у печи"),
        ["Нужен гвоздодёр"] = (ItemIds.Crowbar, "Зелёный гараж у беседки: на стене"),
        ["Нужны пассатижи"] = (ItemIds.Pliers, "Зелёный гараж у беседки: на стене"),
        ["Нужны плоскогубцы"] = (ItemIds.Pliers, "Зелёный гараж у беседки: на стене"),
        ["Нужна маслёнка"] = (ItemIds.OilCan, "Зелёный гараж: у верстака"),
        ["Нужна горячая вода"] = (null, "Поставь полное ведро на горящую печь в кухне"),
        ["Сначала снимите колокольчик"] = (ItemIds.Rag, "Тряпка: кухня, крючок у печи"),
        ["Сначала снимите доски"] = (ItemIds.Crowbar, "Гвоздодёр: зелёный гараж у беседки"),
        ["Сначала перекусите проволоку"] = (ItemIds.Pliers, "Плоскогубцы: зелёный гараж у беседки"),
        ["Выберите пакетик семян"] = (ItemIds.CarrotSeeds, "Семена: кухня, напротив печи"),
        ["Засов замёрз"] = (null, "Полей его горячей водой"),
        ["Тушение не требуется"] = (null, "Лей воду на камни"),
    };

    public static bool IsWaterNeeded(string need) => places.TryGetValue(need, out var found) && found.Id == ItemIds.FullBucket;

    /// <param name="need">As the prompt has it.</param>
    /// <param name="known">The ids of what he has had already: that may lie elsewhere by now.</param>
    public static string Of(string need, HashSet<string> known) =>
        places.TryGetValue(need, out var found) && !(found.Id != null && known.Contains(found.Id)) ? found.Place : "";
}
