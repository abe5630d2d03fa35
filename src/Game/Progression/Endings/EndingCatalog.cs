using System.Globalization;

namespace Zumel.Progression;

/// <summary>What is said of the endings, and the achievements that go with them.</summary>
public static class EndingCatalog
{
    private record Entry(EndingId Id, string Key, string RuTitle, string EnTitle, string RuHint, string EnHint,
        string Achievement, int Legacy = 0);

    private static readonly Entry[] entries =
    [
        new(EndingId.Expelled, "expelled", "Довёл вуню", "Pushed Dad too far",
            "Снизь настроение вуни до нуля разными пакостями.", "Reach zero mood with a variety of pranks.", "ending_expelled", 3),
        new(EndingId.BestMood, "best", "Хороший сын", "A good son",
            "Выполняй желания вуни до максимума настроения.", "Fulfil Dad's wishes to maximize his mood.", "ending_best", 4),
        new(EndingId.BackGate, "gate", "Через калитку", "Through the back gate",
            "Подготовь заднюю калитку и сбеги с участка.", "Prepare the back gate and escape the yard.", "ending_gate", 2),
        new(EndingId.Car, "car", "Угон Жигулей", "Taking the Zhiguli",
            "Найди ключ и сбеги на машине вуни.", "Find the key and escape in Dad's car.", "ending_car", 1),
        new(EndingId.LivingSnowman, "snowman", "Живой снеговик", "The living snowman",
            "Слепи снеговика и оживи его заклинанием.", "Build a snowman and bring it to life with a spell.", "snowman_alive"),
    ];

    private static readonly (string Key, string Ru, string En)[] difficulties =
        [("ghost", "Призрак", "Ghost"), ("easy", "Лёгкая", "Easy"), ("normal", "Обычная", "Normal"), ("hard", "Сложная", "Hard")];

    public static int Count => entries.Length;

    private static Entry? Of(EndingId id) => Array.Find(entries, e => e.Id == id);

    public static bool Valid(int id) => id >= 1 && id <= Count;

    /// <summary>Names its rows in the tables.</summary>
    public static string Key(EndingId id) => Of(id)?.Key ?? "";

    public static string Title(EndingId id) =>
        Of(id) is { } e ? AchievementCatalog.Text("run_ending_" + e.Key, e.RuTitle, e.EnTitle) : "";

    public static string Hint(EndingId id) =>
        Of(id) is { } e ? AchievementCatalog.Text("run_hint_" + e.Key, e.RuHint, e.EnHint) : "";

    public static string Number(EndingId id) => string.Format(CultureInfo.InvariantCulture,
        AchievementCatalog.Text("run_ending_number", "Концовка {0}/{1}", "Ending {0}/{1}"), (int)id, Count);

    public static string DifficultyName(GameDifficulty difficulty) =>
        (int)difficulty is >= 0 and < 4 and var i ? AchievementCatalog.Text("menu_mobile_diff_" + difficulties[i].Key,
            difficulties[i].Ru, difficulties[i].En) : "";

    public static bool AwardsEndingAchievement(GameDifficulty difficulty) => difficulty is GameDifficulty.Normal or GameDifficulty.Hard;
    public static int LegacyId(EndingId id) => Of(id)?.Legacy ?? 0;

    public static int AchievementIndex(EndingId id) => Of(id) is { } e ? AchievementCatalog.IndexOf(e.Achievement) : -1;

    public static int ForAchievement(int index)
    {
        if (!AchievementCatalog.Valid(index)) return 0;
        var id = AchievementCatalog.Entries[index].id;
        return (int)(Array.Find(entries, e => e.Achievement == id)?.Id ?? EndingId.None);
    }

    public static string FormatTime(double seconds)
    {
        var whole = (int)Math.Clamp(seconds, 0, int.MaxValue);
        return whole < 3600 ? $"{whole / 60:00}:{whole % 60:00}" : $"{whole / 3600:00}:{whole / 60 % 60:00}:{whole % 60:00}";
    }
}
