namespace Zumel.Leisure;

/// <summary>
/// Tells the boy why his father is after him, and what helps: as he sets out, again in a long chase, and below the notice
/// after a capture.
/// </summary>
internal sealed class Reproach(DadLeisureAI dad)
{
    private const float ReadingSeconds = 4;
    private const float RepeatSeconds = 8;

    private float read;                         // seconds that the boy has had the line before his eyes
    private double tellAt;

    public Grievance Why { get; private set; }

    /// <summary>When the line was last to be read.</summary>
    public double SeenAt { get; private set; } = double.NegativeInfinity;

    public string Line => LineFor(Why);

    public static string LineFor(Grievance why) => why switch
    {
        Grievance.Prank => "Вуня злится за пакость. Беги или расчисти при нём дорожку!",
        Grievance.Mood => "Настроение в красном: вуня ловит тебя! Чисти снег, готовь, топи баню.",
        Grievance.Idling => "Вуня увидел, что ты без дела. Возьмись за работу!",
        Grievance.Late => "Вуня не дождался помощи. Отдай, что он просил, и он остынет!",
        Grievance.Missed => "Вуня не дождался помощи. В другой раз поспеши!",
        Grievance.Refused => "Вуня обиделся на отказ. В другой раз помоги ему!",
        Grievance.WrongTool => "Вуня просил другой инструмент. Сначала посмотри, какой!",
        Grievance.SnowAtDoor => "У порога вуни лежит снег. Расчисти десять кусков дорожки!",
        Grievance.NoSoup => "Вуня остался без борща. Свари новый!",
        Grievance.NoMeat => "Вуня остался без шашлыка. Пожарь новый!",
        Grievance.BurntMeat => "Шашлык вуни сгорел. В другой раз снимай его вовремя!",
        Grievance.ColdBath => "Вуня замёрз в бане. Подкинь в топку дров!",
        Grievance.HotBath => "Вуня обжёгся в бане. Поддавай воду вовремя!",
        Grievance.InHouse => "Вуня ещё не пускает тебя в дом. Расчисти десять кусков дорожки!",
        Grievance.BeforeTelevision => "Ты загородил вуне телевизор. Отойди от экрана!",
        Grievance.AtOuthouse => "Вуня сидел в туалете, а дверь была открыта. Закрывай её сразу!",
        Grievance.OnLadder => "Вуня увидел тебя на лестнице. Лезь, пока он не видит!",
        Grievance.AtSnowman => "Вуня не любит, когда ты лепишь. Лепи, пока он не видит!",
        Grievance.InWardrobe => "Вуня понял, где ты спрятался. Прячься, пока он не видит!",
        Grievance.AtGate => "Вуня застал тебя у калитки. Работай там, пока он не видит!",
        Grievance.AtLaptop => "Вуня застал тебя за ноутбуком. Садись за него, когда вуня далеко!",
        Grievance.InCar => "Вуня услышал мотор и бежит наперерез. Сначала отвлеки его!",
        _ => "",
    };

    /// <summary>He sets out, or has a new reason to run on.</summary>
    public void Begin(Grievance why)
    {
        Why = why;
        read = 0;
        tellAt = Time.Now;
    }

    public void Tick()
    {
        var isAfterBoy = dad.aggressive || dad.carEscapeBusy;
        if (!isAfterBoy || Why == Grievance.None || Time.Now < tellAt) return;
        if (Controller.instance?.Get<PlayerInventory>() is not { } pockets) return;
        pockets.Reproach(Line);
        if (pockets.hud is not { IsPromptSeen: true } || pockets.Prompt != Line) return;    // something else has to be said first

        SeenAt = Time.Now;
        read += Time.Delta;
        if (read < ReadingSeconds) return;
        read = 0;
        tellAt = Time.Now + RepeatSeconds;
    }
}
