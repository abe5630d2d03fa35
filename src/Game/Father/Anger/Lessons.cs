namespace Zumel.Leisure;

/// <summary>Each lesson is told once in a run, one after another.</summary>
internal sealed class Lessons
{
    private const float ReadingSeconds = 5;

    private readonly HashSet<Lesson> learnt = [];
    private readonly Queue<Lesson> waiting = [];
    private float read;                         // seconds that the boy has had the first of them before his eyes

    public static string LineFor(Lesson lesson) => lesson switch
    {
        Lesson.SnowyWay => "Вуне пришлось идти по снегу, и настроение упало. Расчисти ему путь!",
        Lesson.BathWentCold => "Баня остыла раньше, чем вуня напарился. Подкидывай дрова вовремя!",
        Lesson.EnoughPath => "Дорожки пока больше не радуют вуню. Готовь, топи баню, помогай ему!",
        Lesson.BucketWentCold => "Горячая вода в ведре остыла. Нагрей её снова!",
        Lesson.BucketTakenTooSoon => "Вода ещё не нагрелась. Поставь ведро снова и подожди!",
        Lesson.WaterBeforeFire => "Для бани поставь там полное ведро, потом неси 12 поленьев!",
        Lesson.BathBurntOut => "Дрова в бане прогорели. В другой раз сначала принеси воду!",
        Lesson.MeatWanted => "Шашлык: поставь у беседки ведро воды, потом 12 поленьев в мангал!",
        Lesson.MeatOnFire => "Жди у мангала с ведром воды: шашлык поспеет — туши!",
        Lesson.WoodUsedUp => "Готовые дрова кончились. Наруби ещё топором на колоде у сарая!",
        Lesson.SeedsToSow => "Посей семена на грядках за окном кухни и полей из ведра!",
        Lesson.OuthouseLeftOpen => "Вуня рад бумаге. В другой раз закрой за собой дверь туалета!",
        Lesson.ErrandTooLate => "Вуня больше этого не ждёт. Принеси, когда снова попросит!",
        Lesson.SnowedOver => "Расчищенные дорожки снова заносит снегом. Чисти там, где ходит вуня!",
        Lesson.Cushion => "Положи подушку на диван, пока вуня не сел смотреть телевизор!",
        Lesson.GateTools => "Для калитки возьми в гараже гвоздодёр, плоскогубцы и маслёнку!",
        Lesson.GateSupplies => "Ещё возьми лопату и тряпку с кухни, а горячую воду в конце: стынет!",
        Lesson.GoodBath => "Баня подняла вуне настроение!",
        Lesson.GoodMeat => "Шашлык поднял вуне настроение!",
        Lesson.GoodSoup => "Борщ поднял вуне настроение!",
        Lesson.GoodHelp => "Твоя помощь подняла вуне настроение!",
        _ => "",
    };

    /// <summary>What there is to say when this has lifted his mood; nothing when the boy reads it elsewhere.</summary>
    public static Lesson? PraiseFor(MoodEventKind kind) => kind switch
    {
        MoodEventKind.BathEnjoyed => Lesson.GoodBath,
        MoodEventKind.ShashlikEaten => Lesson.GoodMeat,
        MoodEventKind.BorschtEaten => Lesson.GoodSoup,
        MoodEventKind.PathsCleared => null,
        _ => Lesson.GoodHelp,
    };

    public void Teach(Lesson lesson)
    {
        if (learnt.Add(lesson)) waiting.Enqueue(lesson);
    }

    /// <summary>They are of no use to him any more. Whoever has not read them all is taught anew.</summary>
    public void Lapse()
    {
        if (waiting.Count == 0) return;
        waiting.Clear();
        learnt.Clear();
        read = 0;
    }

    /// <summary>What the boy reads in this frame, as nothing else is said.</summary>
    public string Next()
    {
        if (waiting.Count == 0) return "";
        var lesson = waiting.Peek();
        read += Time.Delta;
        if (read >= ReadingSeconds)
        {
            read = 0;
            waiting.Dequeue();
        }
        return LineFor(lesson);
    }
}
