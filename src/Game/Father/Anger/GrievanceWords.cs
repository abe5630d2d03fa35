namespace Zumel.Leisure;

/// <summary>What the boy reads of each grievance: the reason alone, or with what helps.</summary>
internal static class GrievanceWords
{
    /// <summary>For an errand that is late, as long as his father still takes the thing.</summary>
    public const string BringIt = "Вуня не дождался помощи. Отдай, что он просил, и он остынет!";

    /// <summary>For a boy who was not caught and could do nothing better.</summary>
    public const string GotAway = "Вуня остывает.";

    public static string Reason(Grievance why) => Words(why).Reason;

    /// <summary>As his father comes.</summary>
    public static string Alarm(Grievance why) => why switch
    {
        Grievance.WrongTool or Grievance.InWardrobe or Grievance.AtLaptop or Grievance.InCar or Grievance.InParkedCar => Lesson(why),
        _ => $"{Reason(why)} Беги или спрячься!",
    };

    /// <summary>Once there is nothing left to run from.</summary>
    public static string Lesson(Grievance why) => $"{Reason(why)} {Words(why).Lesson}".Trim();

    /// <summary>What he minds, and how the boy does better.</summary>
    private static (string Reason, string Lesson) Words(Grievance why) => why switch
    {
        Grievance.Prank => ("Вуня злится за пакость.", "В другой раз убегай сразу!"),
        Grievance.Mood => ("Настроение вуни в красной зоне.", "В другой раз беги во двор и чисти дорожку!"),
        Grievance.Idling => ("Вуня решил, что ты без дела.", "Возьмись за работу!"),
        Grievance.Late => ("Вуня не дождался помощи.", "В другой раз поспеши!"),
        Grievance.Refused => ("Вуня обиделся на отказ.", "В другой раз помоги ему!"),
        Grievance.WrongTool => ("Вуня просил другой инструмент.", "Сначала посмотри, какой!"),
        Grievance.SnowAtDoor => ("На дорожке вуни ещё снег.", "Доведи дорожку до десяти кусков!"),
        Grievance.NoSoup => ("Вуня остался без борща.", "Свари новый!"),
        Grievance.NoMeat => ("Вуня остался без шашлыка.", "Пожарь новый!"),
        Grievance.BurntMeat => ("Шашлык вуни сгорел.", "В другой раз потуши мангал пораньше!"),
        Grievance.ColdBath => ("Вуня замёрз в бане.", "Подкинь в топку дров!"),
        Grievance.HotBath => ("Вуня обжёгся в бане.", "Поддавай воду вовремя!"),
        Grievance.InHouse => ("Вуня ещё не пускает тебя в дом.", "Расчисти десять кусков дорожки!"),
        Grievance.BeforeTelevision => ("Ты заслонил вуне телевизор.", "Не стой перед экраном!"),
        Grievance.AtOuthouse => ("Ты открыл туалет, а там сидел вуня.", "Не оставляй дверь открытой!"),
        Grievance.OnLadder => ("Вуня увидел тебя на лестнице.", "Лезь, пока он не видит!"),
        Grievance.AtSnowman => ("Вуня не любит, когда ты лепишь.", "Лепи, пока он не видит!"),
        Grievance.InWardrobe => ("Вуня понял, где ты спрятался.", "Прячься, пока он не видит!"),
        Grievance.AtGate => ("Вуня увидел тебя у калитки.", "Работай там, пока он не видит!"),
        Grievance.AtLaptop => ("Вуня застал тебя за ноутбуком.", "Садись за него, когда вуня далеко!"),
        Grievance.InCar => ("Вуня услышал мотор.", "В другой раз сначала отвлеки его!"),
        Grievance.InParkedCar => ("Вуне нужна машина.", "В другой раз вылезай, пока он не пришёл!"),
        _ => ("", ""),
    };
}
