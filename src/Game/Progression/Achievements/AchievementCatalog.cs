namespace Zumel.Progression;

/// <summary>The achievements: what they are called, how they are earned and where it is written down.</summary>
public static class AchievementCatalog
{
    public const string AwardPrefix = "Zumel.Achievements.Awards.v1.";
    private const string PendingPrefix = AwardPrefix + "Pending.";
    private const string QualifiedPrefix = "QualifiedEnding.v2.";

    public enum Counter { None, Pranks }

    public sealed record Definition(string id, string ruTitle, string ruDescription, string enTitle, string enDescription,
        Counter counter = Counter.None, int target = 1)
    {
        public string flag { get; } = AchievementProgressManager.FlagKey(id);
        public string TitleKey => $"zumel_ach_{id}_title";
        public string DescriptionKey => $"zumel_ach_{id}_desc";
        public string Title => Text(TitleKey, ruTitle, enTitle);
        public string Description => Text(DescriptionKey, ruDescription, enDescription);
    }

    public static readonly Definition[] Entries =
    [
        new("snow_hit", "Первый снежок", "Попади снежком в вуню.",
            "First snowball", "Hit Dad with a snowball."),
        new("water_splash", "Бодрящий душ", "Облей вуню водой из ведра.",
            "Cold shower", "Splash Dad with a bucket of water."),
        new("ice_slip", "Осторожно, скользко!", "Заставь вуню поскользнуться на льду.",
            "Watch your step!", "Make Dad slip on ice."),
        new("bath_overheated", "Поддай жару", "Перегрей баню так, чтобы вуня выбежал остывать в снег.",
            "Too hot to handle", "Overheat the sauna and send Dad rolling in the snow."),
        new("frozen_toilet", "Морозный приём", "Дождись, пока вуня сядет на замёрзшее сиденье туалета.",
            "Frozen welcome", "Get Dad to sit on the frozen toilet seat."),
        new("poop_hit", "Грязный приём", "Попади в вуню находкой из туалета.",
            "Dirty trick", "Hit Dad with a find from the outhouse."),
        new("spoiled_soup", "Секретный ингредиент", "Подложи находку из туалета в борщ и дождись, пока вуня попробует.",
            "Secret ingredient", "Spoil the borscht with an outhouse find and let Dad taste it."),
        new("rotten_soup", "Огуречный сюрприз", "Подложи тухлый огурец в борщ и дождись реакции вуни.",
            "Pickle surprise", "Put a rotten pickle in the borscht and wait for Dad to taste it."),
        new("dog_attack", "Фас, дружок!", "Спусти собаку на вуню и дождись схватки.",
            "Get him, buddy!", "Set the dog on Dad and let it catch him."),
        new("tanks_deleted", "Танки отменяются", "Удали любимые танки вуни с компьютера.",
            "No more tanks", "Delete Dad's favourite tank game."),
        new("pelduga_installed", "Нежданный гость", "Установи Пельдюгу на компьютер вуни.",
            "Unexpected guest", "Install Pelduga on Dad's computer."),
        new("heavy_hit", "Капустный нокаут", "Сбей вуню с ног брошенной капустой.",
            "Cabbage knockout", "Knock Dad down with a thrown cabbage."),
        new("snow_boulder_hit", "Тяжёлая артиллерия", "Попади в вуню большим снежным комом.",
            "Heavy artillery", "Hit Dad with a large rolled snowball."),
        new("jar_break", "Вдребезги", "Разбей банку молотком.",
            "Shattered", "Smash a preserve jar with the hammer."),
        new("pickle_found", "Просрочка", "Найди тухлый огурец в разбитой банке.",
            "Past its prime", "Find a rotten pickle in a smashed jar."),
        new("snowman_built", "Снежный сосед", "Дострой снеговика: три кома, морковка и две ветки.",
            "Snowy neighbour", "Finish a snowman with three snowballs, a carrot and two branches."),
        new("parrot_free", "Свободу попугаям", "Открой золотую клетку и освободи попугая.",
            "Free the parrot", "Unlock the golden cage and free the parrot."),
        new("spell_received", "Птичья благодарность", "Получи свиток от освобождённого попугая.",
            "A feathered favour", "Receive the spell scroll from the freed parrot."),
        new("snowman_alive", "Он живой!", "Сбеги с живым снеговиком на обычной сложности или выше.",
            "It's alive!", "Escape with the living snowman on Normal difficulty or higher."),
        new("prank_variety", "На все руки пакостник", "Опробуй шесть разных пакостей.",
            "Versatile troublemaker", "Perform six different kinds of prank.", Counter.Pranks, 6),
        new("all_pranks", "Вуня всё видел", "Опробуй все четырнадцать пакостей из основного набора.",
            "Dad has seen it all", "Perform all fourteen core pranks.", Counter.Pranks, 14),
        new("ending_car", "Жигули на волю", "Сбеги с участка на машине на обычной сложности или выше.",
            "Taking the Zhiguli", "Escape the yard in the car on Normal difficulty or higher."),
        new("ending_gate", "Чёрным ходом", "Сбеги через заднюю калитку на обычной сложности или выше.",
            "Through the back gate", "Escape through the back gate on Normal difficulty or higher."),
        new("ending_expelled", "Довёл вуню", "Добейся изгнания на обычной сложности или выше.",
            "Pushed too far", "Reach the expulsion ending on Normal difficulty or higher."),
        new("ending_best", "Золотой ребёнок", "Достигни максимального настроения вуни на обычной сложности или выше.",
            "Golden child", "Reach the best-mood ending on Normal difficulty or higher."),
        new("santa_slap", "Подарок от Деда", "Потревожь танец Деда Мороза и получи от него леща.",
            "A gift from Santa", "Interrupt Santa's dance and receive his slap."),
        new("firework_ride", "Вуня, на взлёт!", "Отправь вуню в полёт на ракете.",
            "Dad, clear for take-off!", "Send Dad flying on a firework rocket."),
        new("firework_miss", "Ура, салют!", "Промахнись ракетой и устрой салют.",
            "Hooray, fireworks!", "Miss Dad with the rocket and light up the sky."),
        new("snow_cleaner", "Снегочист", "Расчисти от снега 100% дорожек.",
            "Snow clearer", "Clear 100% of the paths of snow."),
        new("snow_sniper", "Снайпер", "Попади в Вуню снежком с расстояния не менее 15 м.",
            "Sniper", "Hit Dad with a snowball from at least 15 m away."),
    ];

    /// <summary>The pranks that count as kinds of their own.</summary>
    public static readonly string[] PrankIds =
    [
        "snow_hit", "water_splash", "ice_slip", "bath_overheated", "frozen_toilet", "poop_hit", "spoiled_soup", "rotten_soup",
        "dog_attack", "tanks_deleted", "pelduga_installed", "heavy_hit", "snow_boulder_hit", "jar_break", "firework_ride",
    ];

    public static int Count => Entries.Length;
    public static bool Valid(int id) => id >= 0 && id < Count;
    public static int IndexOf(string id) => Array.FindIndex(Entries, e => e.id == id);

    public static string UnlockKey(int id) => AwardPrefix + KeyOf(id);
    public static string PendingKey(int id) => PendingPrefix + KeyOf(id);
    private static string KeyOf(int id) => (EndingCatalog.ForAchievement(id) > 0 ? QualifiedPrefix : "") + Entries[id].id;

    public static bool IsUnlocked(int id)
    {
        if (!Valid(id) || Prefs.Get(UnlockKey(id), 0) != 1) return false;
        var ending = EndingCatalog.ForAchievement(id);
        return ending == 0 || AchievementProgressManager.HasQualifiedEnding(ending);
    }

    public static bool IsPending(int id) => IsUnlocked(id) && Prefs.Get(PendingKey(id), 0) == 1;

    /// <summary>Whether what was done earns it.</summary>
    public static bool Eligible(int id, AchievementProgressManager.ProgressSnapshot? snapshot)
    {
        if (snapshot == null || !Valid(id)) return false;
        var entry = Entries[id];
        var ending = EndingCatalog.ForAchievement(id);
        if (ending > 0 && !snapshot.qualifiedEndings.Contains(ending)) return false;
        return entry.counter == Counter.Pranks ? snapshot.prankTypes >= entry.target : snapshot.completedFlags.Contains(entry.flag);
    }

    /// <summary>Writes the award down when it is new and earned; the caller saves.</summary>
    public static bool TryUnlock(int id, AchievementProgressManager.ProgressSnapshot? snapshot)
    {
        if (GameRunState.Active is { IsSandboxRun: true } || IsUnlocked(id) || !Eligible(id, snapshot)) return false;
        Prefs.Set(UnlockKey(id), 1);
        Prefs.Set(PendingKey(id), 1);
        return true;
    }

    /// <summary>The text of this key in the language of the moment; without one the Russian or the English words given.</summary>
    public static string Text(string key, string ru, string en)
    {
        if (LangController.instance is not { } language) return ru;
        var text = language.GetText(key);
        if (!text.EndsWith(LangController.NoText, StringComparison.Ordinal)) return text;
        return language.currLang == LangController.Language.Rus ? ru : en;
    }
}
