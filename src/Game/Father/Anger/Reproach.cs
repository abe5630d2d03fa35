namespace Zumel.Leisure;

/// <summary>
/// Tells the boy why his father is after him, and what helps: as he sets out, again in a long chase, below the notice after a
/// capture, and for a moment after that notice. In between, a boy who runs reads how long he still has to, one who shovels how far he
/// is from peace, one who was not caught how it ended, and one who is left alone what helped and what did not.
/// </summary>
internal sealed class Reproach(DadLeisureAI dad)
{
    private const float ReadingSeconds = 4;
    private const float GlimpseSeconds = 1;     // of the line, after which the boy knows that he is chased
    private const float RepeatSeconds = 8;
    private const float CountdownSeconds = 12;  // before the end of a chase, in which nothing hides how long it still lasts
    private const float AfterCatchSeconds = 2.5f;
    private const float OutcomeSeconds = 4;
    private const float GlanceSeconds = 2.5f;   // after which an outcome gives way to what the boy has just done
    private const float SequelSeconds = 15;     // in which what follows from an outcome still holds: his peace may last 20
    private const float SignAfter = 300;        // s into the run: until then a boy without his ten pieces of path has enough to read
    private const float PathLookSeconds = 0.5f;
    private const float FallDelay = 0.3f;       // in which he may set out for it
    private const float FreshSeconds = 2;       // in which what he has set out for is the reason
    private const float Near = 15;              // m, within which the boy hears him run, unless there is a wall between them
    private const float InView = 0.7f;          // cosine: 45 degrees to each side

    private const string PeaceInBadMood = "Вуня пока оставил тебя в покое. Подними ему настроение из красного!";

    private readonly CachedText<int> cooling = new(cleared => $"Вуня остывает: {cleared}/{PathWorkTruce.BlocksForPeace}");
    private readonly CachedText<int> countdown = new(seconds => $"Вуня отстанет через {seconds} с");
    private readonly MoodFalls falls = new();
    private readonly Flight flight = new();
    private readonly Lessons lastLessons = new(dad);        // they give way to all others
    private float read;                         // seconds that the boy has had the line before his eyes
    private float explainFor;                   // seconds that he still has for what he was caught for
    private float explainBootFor;               // seconds that he still has for what has felled him
    private bool hasRead;                       // the line, since his father set out
    private bool isRepeat;                      // he has read the line, and it still holds
    private bool hasNoticed;                    // that he is chased
    private bool isPathNear;                    // enough of it to make peace
    private double nextPathLook;
    private bool wasIndoors;                    // the boy, in the frame before
    private double tellAt;
    private string outcome = "";
    private string sequel = "";                 // follows the outcome, once it is read
    private double outcomeFrom;
    private double outcomeUntil;
    private string fall = "";                   // why his mood has just fallen
    private double fallFrom;
    private float explainFallFor;               // seconds that he still has for it
    private double begunAt = double.NegativeInfinity;
    private ReasonLine? line;

    /// <summary>Whoever clears the screen while the boy can still act leaves it there.</summary>
    public Canvas Canvas { get; private set; } = null!;

    public Grievance Why { get; private set; }

    /// <summary>They wait until there is nothing else to say.</summary>
    public Lessons Lessons { get; } = new(dad);

    /// <summary>Of use only where the boy is now, at the gate or at a fire: they go before the others, on an errand too.</summary>
    public Lessons UrgentLessons { get; } = new(dad);

    /// <summary>When the line was last to be read.</summary>
    public double SeenAt { get; private set; } = double.NegativeInfinity;

    /// <summary>What he minds, and what helps where the boy is now.</summary>
    public string Line => Why switch
    {
        Grievance.Prank when IsBoyIndoors => "Пакость злит вуню! Беги подальше или тайком в шкаф в синей комнате!",
        Grievance.Prank when !isPathNear => "Вуня злится за пакость. Беги, пока не отстанет!",
        Grievance.Mood when IsBoyIndoors => "Настроение в красном! Беги прочь или тайком в шкаф в синей комнате!",
        Grievance.Mood when !isPathNear => "Настроение в красном! Беги или спрячься!",
        Grievance.AtGate => "Вуня увидел тебя у калитки. Беги или спрячься!",
        Grievance.Idling when IsBoyIndoors || !isPathNear => "Вуня решил, что ты без дела. Беги или спрячься!",
        _ => LineFor(Why),
    };

    /// <summary>The same for a boy who has been caught: there is nothing left to run from.</summary>
    public string LineOnceCaught => Why switch
    {
        Grievance.Prank when flight.HasStopped => "Это тебе за пакость. В другой раз беги, пока не отстанет!",
        Grievance.Prank when flight.IsInDeepSnow => "Это тебе за пакость. В глубоком снегу ты еле идёшь: беги по дорожкам!",
        Grievance.Prank => "Это тебе за пакость. В другой раз убегай сразу!",
        Grievance.Mood => "Настроение вуни было в красном. Чисти дорожки и помогай ему!",
        Grievance.Idling => "Вуня решил, что ты без дела. Возьмись за работу!",
        Grievance.Late => LineFor(Grievance.Missed),
        _ => LineFor(Why),
    };

    private bool TellsToRun => Why is Grievance.Prank or Grievance.Mood or Grievance.AtGate or Grievance.Idling;

    private bool IsAtPeace => Time.Now < dad.Complaint.careGraceUntil;
    private bool IsInBadMood => dad.Mood.State?.Mood < dad.huntEnterMood;

    private bool IsAfterBoy => dad.aggressive || dad.carEscapeBusy || dad.Stomp.ThreatensBoy;

    private static bool IsBoyIndoors => Controller.instance is { } boy && ComputerPrank.Active is { houseArea: not null } house
        && house.InHouse(boy.Object.Position);

    public static string LineFor(Grievance why) => why switch
    {
        Grievance.Prank => "Пакость злит вуню! Беги или расчисти пять кусков: держи кнопку и иди!",
        Grievance.Mood => "Настроение в красном! Расчисти пять кусков: держи кнопку и иди!",
        Grievance.Idling => "Вуня решил, что ты без дела. Беги или расчисти пять кусков дорожки!",
        Grievance.Late => "Вуня не дождался помощи. Отдай, что он просил, и он остынет!",
        Grievance.Missed => "Вуня не дождался помощи. В другой раз поспеши!",
        Grievance.Refused => "Вуня обиделся на отказ. В другой раз помоги ему!",
        Grievance.WrongTool => "Вуня просил другой инструмент. Сначала посмотри, какой!",
        Grievance.SnowAtDoor => "У порога вуни ещё снег. Доведи дорожку до десяти кусков!",
        Grievance.NoSoup => "Вуня остался без борща. Свари новый!",
        Grievance.NoMeat => "Вуня остался без шашлыка. Пожарь новый!",
        Grievance.BurntMeat => "Шашлык вуни сгорел. В другой раз потуши мангал пораньше!",
        Grievance.ColdBath => "Вуня замёрз в бане. Подкинь в топку дров!",
        Grievance.HotBath => "Вуня обжёгся в бане. Поддавай воду вовремя!",
        Grievance.InHouse => "Вуня ещё не пускает тебя в дом. Расчисти десять кусков дорожки!",
        Grievance.BeforeTelevision => "Ты загородил вуне телевизор. В другой раз отойди!",
        Grievance.AtOuthouse => "Вуня сидел в туалете, а дверь была открыта. В другой раз закрой!",
        Grievance.OnLadder => "Вуня увидел тебя на лестнице. Лезь, пока он не видит!",
        Grievance.AtSnowman => "Вуня не любит, когда ты лепишь. Лепи, пока он не видит!",
        Grievance.InWardrobe => "Вуня понял, где ты спрятался. Прячься, пока он не видит!",
        Grievance.AtGate => "Вуня застал тебя у калитки. Работай там, пока он не видит!",
        Grievance.AtLaptop => "Вуня застал тебя за ноутбуком. Садись за него, когда вуня далеко!",
        Grievance.InCar => "Вуня услышал мотор. В другой раз сначала отвлеки его!",
        Grievance.InParkedCar => "Вуне нужна машина. В другой раз вылезай, пока он не пришёл!",
        _ => "",
    };

    public void SetUp()
    {
        var root = Scenes.Active.Create("Reproach");
        root.Layer = GameplayHudTheme.Layer;
        Canvas = root.Add(new Canvas { Order = CanvasOrder.Hud, CatchesPointer = false });
        line = new(GameplayHudTheme.SafeRect("Safe area", Canvas));
    }

    /// <summary>He sets out, or has a new reason to run on.</summary>
    public void Begin(Grievance why)
    {
        Why = why;
        if (!dad.aggressionBusy)
        {
            hasNoticed = false;
            flight.Begin();
        }
        read = 0;
        hasRead = false;
        isRepeat = false;
        tellAt = Time.Now;
        begunAt = Time.Now;
        outcomeUntil = 0;
        sequel = "";
        KeepFall();
        MechanicsJournalHUD.Active?.Close();        // the boy must see him come, and read why
    }

    /// <summary>
    /// He runs no more: first why, then what to do now. Peace lasts for a while, however it was made; one who has only lost the boy
    /// comes again as soon as he sees him, if his mood is bad. A boy who never noticed the chase would only wonder.
    /// </summary>
    public void TellOutcome(bool escaped)
    {
        if (!hasNoticed) return;
        Warn(!escaped ? dad.Truce.chaseCareRewarded ? "Пять кусков дорожки! Вуня успокоился." : "Вуня успокоился."
            : WardrobeHideSpot.IsHidden(dad.PursuitPlayer) ? "Ты спрятался, и вуня тебя не нашёл."
            : dad.Memory.SeesBoy ? "Вуня выдохся и пока отстал."
            : "Вуня не нашёл тебя и отстал.");
        sequel = (IsAtPeace, IsInBadMood) switch
        {
            (false, true) => "Вуня отстал, но ещё сердится. Не попадайся ему на глаза!",
            (false, false) => "Вуня больше не гонится за тобой. Займись делом!",
            (true, true) => PeaceInBadMood,
            (true, false) => "",
        };
    }

    /// <summary>His father is not after him yet, and may still find him innocent.</summary>
    /// <param name="delay">In seconds; until then the line is empty.</param>
    public void Warn(string text, float delay = 0)
    {
        outcome = text;
        sequel = "";
        outcomeFrom = Time.Now + delay;
        outcomeUntil = outcomeFrom + OutcomeSeconds;
    }

    /// <summary>As soon as the boy can see it.</summary>
    public void ExplainFall(string reason, float from, float to)
    {
        if (falls.CanBeSeen(from, to)) ExplainFall(reason);
    }

    /// <summary>On Easy no fall of his mood goes without a reason, not even in a chase.</summary>
    public void ExplainFall(string reason)
    {
        if (!Patience.IsEasy || reason == "") return;
        fall = reason;
        fallFrom = Math.Max(Time.Now + FallDelay, begunAt + GlanceSeconds);
        var isToldAlready = dad.aggressive && Time.Since(begunAt) < FreshSeconds && TellsFall;
        explainFallFor = isToldAlready ? 0 : ReadingSeconds;
    }

    /// <summary>He sets out so soon after it that the boy has not read why: first he reads that he must run.</summary>
    private void KeepFall()
    {
        var isRead = explainFallFor < ReadingSeconds - GlanceSeconds;
        if (isRead || TellsFall) explainFallFor = 0;
        fallFrom = Time.Now + GlanceSeconds;
    }

    /// <summary>What he has set out for is also why his mood has fallen.</summary>
    private bool TellsFall => Why switch
    {
        Grievance.Prank or Grievance.AtGate => fall == Lessons.PrankReason,
        Grievance.Late => fall == LineFor(Grievance.Missed),
        _ => fall == LineFor(Why),
    };

    /// <summary>The boy is caught, and may not be done with reading when the notice goes.</summary>
    public void ExplainCatch()
    {
        explainFor = AfterCatchSeconds;
        explainBootFor = 0;
        explainFallFor = 0;
    }

    /// <summary>A boot has felled the boy. It came from behind, so he is told what it was as he gets up.</summary>
    public void ExplainBoot() => explainBootFor = AfterCatchSeconds;

    /// <summary>In a line of its own, so that neither a prompt nor busy hands hide it.</summary>
    public void Tick()
    {
        if (dad.Anger.chasing && !hasNoticed) hasNoticed = IsNoticeable();
        if (dad.Anger.chasing && Controller.instance is { } boy) flight.Follow(boy);
        var text = IsBoyReading && Canvas.IsEnabled ? Told() : "";
        if (text == "") line?.Hide();
        else line?.Show(text, isAlarm: IsAfterBoy || GateInspection.IsWarning(text));
    }

    private bool IsNoticeable()
    {
        if (Controller.instance?.cameraTransform is not { Alive: true } eye) return false;
        var way = dad.Body.Position - eye.Position;
        var isNoticeable = way.Length() < Near || Vector3.Dot(way.Normalized, eye.Forward) > InView;
        return isNoticeable && dad.Senses.ClearPlayer();
    }

    private string Told()
    {
        if (explainBootFor > 0)
        {
            explainBootFor -= Time.Delta;
            return "Вуня сбил тебя сапогом. Беги!";
        }
        if (HasWon) return "Настроение вуни выше некуда!";
        if (explainFallFor > 0 && Time.Now >= fallFrom)
        {
            explainFallFor -= Time.Delta;
            return fall;
        }
        if (IsAfterBoy)
        {
            explainFor = 0;
            return Accusation();
        }
        if (explainFor > 0)
        {
            explainFor -= Time.Delta;
            return GameRunState.Active?.CaptureReason ?? "";
        }
        if (dad.GateInspection.StandingWarning is { Length: > 0 } coming) return coming;
        if (Time.Since(outcomeFrom) > SequelSeconds) sequel = "";        // the boy was in a film, say
        if (sequel != "" && Time.Since(outcomeFrom) > GlanceSeconds) Warn(sequel);
        var givesWay = dad.SnowManners.IsTallyNews && Time.Since(outcomeFrom) > GlanceSeconds;
        if (Time.Now < outcomeUntil && !givesWay) return Time.Now < outcomeFrom ? "" : outcome;
        if (UrgentLessons.Next() is { Length: > 0 } here) return here;
        var tally = dad.SnowManners.TellTally();
        if (tally != "") return tally;
        if (dad.HuntsOnSight) Lessons.Teach(Lesson.HuntsOnSight);       // his mood has begun to glow, and he may be far away
        if (dad.KeepingCarePromise) return "";                          // an errand leaves no time for lessons
        if (Lessons.Next() is { Length: > 0 } lesson) return lesson;
        if (dad.IsAngryInPeace) lastLessons.Teach(Lesson.AngryInPeace);
        if (dad.Mood.Director is { ClearedPathBlockCount: >= SnowManners.ClearedEnough } || GameRunState.Active is { ElapsedSeconds: > SignAfter }) lastLessons.Teach(Lesson.RoundSign);
        if (lastLessons.Next() is { Length: > 0 } last) return last;
        if (dad.SnowManners.StandingTally is { Length: > 0 } standing) return standing;
        return dad.LastStretch.Told is { Length: > 0 } advice ? advice : dad.SnowManners.FirstStep;
    }

    /// <summary>His mood is at the top: the film begins as soon as he has what he is just being given. No other wish matters any more.</summary>
    private bool HasWon => dad.CareDeliveryBusy && dad.Mood.Director?.MeetsEndingConditions(MoodEndingKind.BestMood) == true;

    /// <summary>
    /// Again and again, until he has begun to shovel: from then on he sees what that has brought. In between it says how long his father
    /// still runs.
    /// </summary>
    private string Accusation()
    {
        FollowPath();
        if (hasRead && dad.Truce.IsBegun && (isPathNear || !Patience.IsEasy)) return cooling.Of(dad.Truce.WitnessedCount);
        if (IsBoyIndoors != wasIndoors) TellAnew();
        if (Why == Grievance.None) return "";
        var secondsLeft = dad.Anger.aggressionTimeLeft;
        var isNearlyOver = dad.Anger.chasing && isRepeat && read == 0 && secondsLeft < CountdownSeconds;
        if (Time.Now < tellAt || isNearlyOver) return dad.Anger.chasing ? countdown.Of((int)MathF.Ceiling(secondsLeft)) : "";

        if (read == 0)
        {
            isPathNear = dad.Truce.IsWithinReach(isAtIt: hasRead && isPathNear);
            nextPathLook = Time.Now + GlanceSeconds;
        }
        SeenAt = Time.Now;
        read += Time.Delta;
        if (read >= GlimpseSeconds) hasNoticed = true;
        if (read >= ReadingSeconds)
        {
            read = 0;
            hasRead = true;
            isRepeat = true;
            tellAt = Time.Now + RepeatSeconds;
        }
        return Line;
    }

    /// <summary>On Easy the line changes as soon as he has no time left to shovel, or has it again; but he has a moment to read each.</summary>
    private void FollowPath()
    {
        if (!Patience.IsEasy || Time.Now < nextPathLook) return;
        nextPathLook = Time.Now + PathLookSeconds;
        if (dad.Truce.IsWithinReach(isAtIt: isPathNear) == isPathNear) return;
        var told = Line;
        isPathNear = !isPathNear;
        nextPathLook = Time.Now + GlanceSeconds;
        var isShown = read > 0 || !isRepeat;
        if (isShown && Line != told) TellAnew();
    }

    /// <summary>Nobody is safe on the porch: whoever has run out of the house reads what helps there.</summary>
    private void TellAnew()
    {
        wasIndoors = IsBoyIndoors;
        if (!TellsToRun) return;
        read = 0;
        isRepeat = false;
        tellAt = Time.Now;
    }

    public void FallSilent() => line?.Hide();

    /// <summary>At the wheel too, until his father has him. With the journal open the line waits: there is no room for both.</summary>
    private bool IsBoyReading
    {
        get
        {
            var standsStill = Time.Scale <= 0 || GameRunState.Active is { IsFinished: true };
            if (standsStill || MechanicsJournalHUD.IsShowing || Controller.instance is not { } boy) return false;
            var isAtWheel = boy.Get<PlayerInventory>() is { IsInVehicleSeat: true } || dad.carEscapeBusy && dad.Phase != DadPhase.Slapping;
            return !boy.IsInCinematic || isAtWheel;
        }
    }
}
