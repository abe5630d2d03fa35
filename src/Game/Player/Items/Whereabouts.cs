namespace Zumel.World;

/// <summary>Where to get what the boy is told that he needs, until he has had it once; and where his water belongs.</summary>
internal static class Whereabouts
{
    private static readonly Dictionary<string, (string? Id, string Place)> places = new()
    {
        ["Нужны дрова"] = (ItemIds.Firewood, "Наруби на колоде у сарая"),
        ["Возьмите нарубленные дрова"] = (ItemIds.Firewood, "Наруби на колоде у сарая"),
        ["Нужно пустое ведро"] = (ItemIds.EmptyBucket, "У колодца"),
        ["Нужно полное ведро"] = (ItemIds.FullBucket, "Набери воды в колодце"),
        ["Нужно полное ведро воды"] = (ItemIds.FullBucket, "Набери воды в колодце"),
        ["Нужно ведро с водой"] = (ItemIds.FullBucket, "Набери воды в колодце"),
        ["Растопите печь"] = (null, "Подкинь в топку дров из сарая"),
        ["Нужны доски"] = (ItemIds.Board, "В сарае"),
        ["Нужен молоток"] = (ItemIds.Hammer, "В сарае"),
        ["Нужна тряпка"] = (ItemIds.Rag, "На кухне, у печи"),
        ["Нужен гвоздодёр"] = (ItemIds.Crowbar, "На стене в гараже"),
        ["Нужны пассатижи"] = (ItemIds.Pliers, "На стене в гараже"),
        ["Нужны плоскогубцы"] = (ItemIds.Pliers, "На стене в гараже"),
        ["Нужна маслёнка"] = (ItemIds.OilCan, "У верстака в гараже"),
        ["Нужна горячая вода"] = (null, "Нагрей ведро воды на печи"),
        ["Тушение не требуется"] = (null, "Лей воду на камни"),
    };

    /// <param name="need">As the prompt has it.</param>
    /// <param name="known">The ids of what he has had already: that may lie elsewhere by now.</param>
    public static string Of(string need, HashSet<string> known) =>
        places.TryGetValue(need, out var found) && !(found.Id != null && known.Contains(found.Id)) ? found.Place : "";
}
