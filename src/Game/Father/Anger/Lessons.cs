namespace Zumel.Leisure;

/// <summary>Each lesson is told once in a run, one after another, unless the boy is reminded of it.</summary>
internal sealed class Lessons(DadLeisureAI dad)
{
    public const string PrankReason = "Твоя пакость испортила вуне настроение!";
    private const float ReadingSeconds = 5;
    private const float PraiseSeconds = 8;      // after which the boy no longer knows what he is thanked for

    private readonly HashSet<Lesson> learnt = [];
    private readonly List<Lesson> waiting = [];
    private readonly Dictionary<Lesson, string> lines = [];     // of those that he was reminded of
    private double praisedAt;
    private Lesson? told;                       // the boy has begun to read it
    private float read;                         // seconds that he has had it before his eyes
    private int readFrame;                      // the last of them

    public static string LineFor(Lesson lesson) => lesson switch
    {
        Lesson.SnowyWay => "Вуня шёл по снегу, и настроение упало. Чисти дорожки, где он ходит!",
        Lesson.BathWentCold => "Баня остыла раньше, чем вуня напарился. Подкидывай дрова вовремя!",
        Lesson.EnoughPath => "Больше дорожек настроение не поднимут. Теперь готовь, топи баню!",
        Lesson.BucketWentCold => "Горячая вода в ведре остыла. Нагрей её снова!",
        Lesson.BucketTakenTooSoon => "Рано! Вода снова холодная. Поставь ведро обратно и подожди!",
        Lesson.WaterBeforeFire => "Для бани поставь там полное ведро, потом неси 12 поленьев!",
        Lesson.BathBurntOut => "Дрова в бане прогорели. В другой раз поддай воды раньше!",
        Lesson.BathIsReady => "Вуня сам придёт в баню. Подкидывай дрова, чтобы она не остыла!",
        Lesson.MeatWanted => "Вуня скоро захочет шашлык: ведро воды к беседке, 12 поленьев в мангал!",
        Lesson.MeatOnFire => "Жди у мангала с ведром воды: шашлык поспеет — туши!",
        Lesson.WoodUsedUp => "Готовые дрова кончились. Наруби ещё топором на колоде у сарая!",
        Lesson.SeedsToSow => "Посей семена и посади лук за окном кухни, потом полей из ведра!",
        Lesson.ErrandTooLate => "Вуня больше этого не ждёт. Принеси, когда снова попросит!",
        Lesson.SnowedOver => "Расчищенные дорожки снова заносит снегом. Чисти там, где ходит вуня!",
        Lesson.Cushion => "Положи подушку на диван, пока вуня не сел смотреть телевизор!",
        Lesson.SoupEaten => "Вуня доел борщ. Свари новый в кухне, за гостиной!",
        Lesson.AngryInPeace => "Вуня злой. Уйдёт настроение в красное — увидит тебя и погонится!",
        Lesson.RoundSign => "Круглая картинка у настроения показывает, чем вуня занят!",
        Lesson.HuntsOnSight => "Вуня сердит: увидит тебя — погонится. Подними ему настроение делами!",
        Lesson.BackGate => "Ещё путь: калитка за домом, за яблонями. Инструменты: гараж у беседки!",
        Lesson.Coins => "Монеты! За них в меню, в гардеробе, можно нарядить вуню.",
        Lesson.GateTools => BackGateEscape.ListOf([ItemIds.Rag, ItemIds.SnowShovel, ItemIds.Crowbar, ItemIds.Pliers, ItemIds.OilCan]),
        Lesson.GateWater => "Горячую воду — в конце, стынет: нагрей полное ведро на печи в кухне!",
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

    /// <summary>Why his mood has fallen; empty when the boy reads it elsewhere.</summary>
    public static string ReasonFor(MoodEventKind kind) => kind switch
    {
        MoodEventKind.TaskMissed => "",
        MoodEventKind.UnclearedSnowWalk => LineFor(Lesson.SnowyWay),
        MoodEventKind.ShashlikBurnt => Reproach.LineFor(Grievance.BurntMeat),
        MoodEventKind.BathOverheated => Reproach.LineFor(Grievance.HotBath),
        MoodEventKind.TelevisionObstructed => Reproach.LineFor(Grievance.BeforeTelevision),
        MoodEventKind.GarageToolMissed => Reproach.LineFor(Grievance.WrongTool),
        MoodEventKind.IceSlip => "Вуня поскользнулся на льду: ты разлил там воду!",
        _ => PrankReason,
    };

    public void Teach(Lesson lesson)
    {
        if (learnt.Add(lesson)) waiting.Add(lesson);
    }

    /// <summary>At once, and only for what he has just done.</summary>
    public void Thank(Lesson praise)
    {
        foreach (var late in waiting.FindAll(IsPraise))
        {
            waiting.Remove(late);
            learnt.Remove(late);
        }
        praisedAt = Time.Now;
        told = null;
        if (learnt.Add(praise)) waiting.Insert(0, praise);
    }

    private static bool IsPraise(Lesson lesson) => lesson is Lesson.GoodBath or Lesson.GoodMeat or Lesson.GoodSoup or Lesson.GoodHelp;

    /// <summary>He is told once more: what he has forgotten, or what has changed since.</summary>
    /// <param name="line">In place of the lesson's own.</param>
    public void Remind(Lesson lesson, string? line = null)
    {
        learnt.Remove(lesson);
        waiting.Remove(lesson);
        lines[lesson] = line ?? LineFor(lesson);
        Teach(lesson);
    }

    public bool HasRead(Lesson lesson) => learnt.Contains(lesson) && !waiting.Contains(lesson);

    /// <summary>They are of no use to him any more. Whoever has not read them all is taught anew.</summary>
    public void Lapse()
    {
        if (waiting.Count == 0) return;
        waiting.Clear();
        learnt.Clear();
        told = null;
    }

    /// <summary>What the boy reads in this frame, as nothing else is said.</summary>
    public string Next()
    {
        var isInterrupted = Time.Frame > readFrame + 1;
        if (told is not { } lesson || isInterrupted && !IsTimely(lesson))
        {
            if (FirstTimely is not { } next) return "";
            told = lesson = next;
            read = 0;
        }
        readFrame = Time.Frame;
        read += Time.Delta;
        if (read >= ReadingSeconds)
        {
            waiting.Remove(lesson);
            told = null;
        }
        return lines.GetValueOrDefault(lesson) ?? LineFor(lesson);
    }

    private Lesson? FirstTimely
    {
        get
        {
            foreach (var lesson in waiting)
                if (IsTimely(lesson)) return lesson;
            return null;
        }
    }

    /// <summary>Some wait until the boy can make use of them: with his father about to sit down, a cushion only leads into his arms.</summary>
    private bool IsTimely(Lesson lesson) => lesson switch
    {
        Lesson.Cushion => dad is not { HasCurrentActivity: true, CurrentActivity: DadActivityKind.Television },
        Lesson.BathIsReady => dad is not { HasCurrentActivity: true, CurrentActivity: DadActivityKind.Bath },
        Lesson.SoupEaten => dad.CareSoup is not ({ Servings: > 0 } or { IsCooking: true }),
        Lesson.AngryInPeace => dad.IsAngryInPeace && !dad.Reproach.Lessons.HasRead(Lesson.HuntsOnSight),
        Lesson.HuntsOnSight => dad.HuntsOnSight,
        Lesson.RoundSign => dad.HasCurrentActivity,         // else it is empty
        _ => !IsPraise(lesson) || Time.Since(praisedAt) < PraiseSeconds,
    };
}
