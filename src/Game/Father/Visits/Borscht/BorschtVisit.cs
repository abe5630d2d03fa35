namespace Zumel.Leisure;

/// <summary>Borscht: he serves himself at the stove, eats at the table, and brings the bowl back.</summary>
internal sealed class BorschtVisit(DadLeisureAI dad) : DadVisit(dad)
{
    private const string Eat = "HouseSoupEat";
    private const float StoveStep = 0.5f;           // m from the place he walks to, to where he stands at the stove
    private const float SeatClearance = 1;          // m that he stands before the pulled-out seat
    private const float StepUpSeconds = 0.5f;
    private const float TurnSeconds = 0.35f;
    private const float StepInSeconds = 1;
    private const float AngryExitSeconds = 0.45f;
    private const float SlideSeconds = 0.85f;
    private const float ServeTempo = 1.32f;
    private const float MouthfulSeconds = 3.6f;
    private const float ChewsFrom = 0.7f;           // share of a mouthful

    private static readonly Vector3 besideChair = new(-1.15f, 0, -0.55f);       // m from his place at the table

    private SceneObject seatPulledOut = null!;
    private SceneObject chairSide = null!;          // he stands here to move the chair
    private KitchenChair? chair;
    private bool isAtTable;                         // between chair and table, standing or seated
    private bool hasBowl;

    public MealDishes? Dishes { get; private set; }
    public SoupServingPose? Serving { get; private set; }

    public override DadActivityKind Kind => DadActivityKind.Borscht;
    public override DadBusy Busy => DadBusy.Home;
    public override bool HoldsHim => isAtTable;

    /// <summary>He begins to talk only when he has swallowed, and is done before the next spoonful.</summary>
    public override bool HoldsTongue => HasMishap || Dad.Body.Shown == Eat && Dad.Body.Progress is < ChewsFrom or > 0.85f;
    public override bool HoldsGaze => HasMishap || Dad.Body.Shown == Eat;

    private bool HasMishap => Dad.Is(DadBusy.SpoiledSoup | DadBusy.FoodPoisoning);
    private MotionGraph Carrying => field ??= Dad.Body.CarryingClips("HouseMealMotion/HouseSoupCarry");

    public override bool IsReady(DadActivityStation station) => Dad.Opening.OpeningSoupAllowed && station.foodReady;

    public override void SetUp()
    {
        if (Station is not { pose: { } seat } table || Lacking != null) return;
        seatPulledOut = new SceneObject("Pulled-out seat", seat) { LocalPosition = -Vector3.Forward * KitchenChair.Travel };
        chairSide = new SceneObject("Beside the chair", seat) { LocalPosition = besideChair, LocalRotation = Rotation.Euler(0, 100, 0) };
        chair = new(Dad, seat, Dad.kitchenChair!);
        Dishes = new(Dad, table);
        Serving = new(Dad, Dishes);
    }

    /// <summary>Why there can be no meal; null when everything is there.</summary>
    private string? Lacking =>
        !Dad.kitchenChair.Alive ? "Не найден кухонный стул"
        : MealDishes.Missing(Dad) is { } dish ? "Не найден предмет HouseMeal/" + dish
        : Dad.CareSoup == null ? "Не найден предмет BorschtPot" : null;

    public override Steps Run(DadActivityStation station, DadActivityOptions options)
    {
        if (Lacking is { } why)
        {
            Dad.Walk.GiveUp(why);
            yield break;
        }
        var pot = Dad.CareSoup!;
        var isOpening = Dad.Opening.IsOpeningMeal;
        try
        {
            yield return Wait.For(WalkTo(station, options.travelTimeoutSeconds, station.preparation));
            if (!Dad.Walk.arrived) yield break;
            yield return Wait.For(Dad.Body.Align(station.preparation!, StepUpSeconds, StoveStep));
            if (HasSoup(pot)) yield return Wait.For(ServeHimself(station, pot, isOpening));
            if (!HasSoup(pot))
            {
                yield return Wait.For(MissTheSoup(station));
                yield break;
            }
            var taintedMeal = pot.ReserveTaintedServing();
            pot.TryTakeServing();

            Dad.Now(DadPhase.Preparing, "Несёт миску к столу");
            yield return Wait.For(Dad.Walk.MoveDirect(chairSide.Position, options.travelTimeoutSeconds, finishBeforeSwitch: true));
            if (!Dad.Walk.arrived) yield break;
            yield return Wait.For(SitDownAtTable(station, isOpening));
            yield return Wait.For(EatUp(options, taintedMeal));

            if (taintedMeal) yield return Wait.For(SufferPrank(station, pot));
            else if (isOpening && Dad.Opening.quickOpening) yield return Wait.For(RushOff());
            else yield return Wait.For(ClearTheTable(station, options));
        }
        finally
        {
            pot.IfAlive?.DadServing = false;
            pot.IfAlive?.ReleaseTaintedServing();
            Serving!.Pour(false);
            Dishes!.PutAway();
            hasBowl = false;
            Dad.activityTimeLeft = 0;
            Dad.Body.Carry(null);
            ReleaseChair();
        }
    }

    private static bool HasSoup(BorschtCooking pot) => pot is { Servings: > 0, PrankLocked: false };

    /// <summary>The visit counts, however the mishap ends.</summary>
    private Steps SufferPrank(DadActivityStation station, BorschtCooking pot)
    {
        Dad.Body.Carry(null);
        yield return Wait.For(pot.Contaminant == SoupContaminant.RottenPickle
            ? Dad.Poisoning.ReactToRottenPickle(pot)
            : Dad.SpoiledSoup.ReactToSpoiledBorscht(station, pot));
        Dad.Walk.CountAsArrived();
    }

    private Steps MissTheSoup(DadActivityStation station)
    {
        Dishes!.PutAway();
        Dad.Meals.ObserveFoodOnArrival(station, ready: false);
        return Dad.Stomp.Protest(Dad.Voice.PickPhrase(Dad.eventsVoice.noSoup) ?? Dad.missingSoupShout, "Злится: борщ пропал",
            Grievance.NoSoup);
    }

    /// <summary>The last serving is his from the start. Only the first one of the run can be taken from under his ladle.</summary>
    private Steps ServeHimself(DadActivityStation station, BorschtCooking pot, bool isOpening)
    {
        Dad.Meals.ObserveFoodOnArrival(station, ready: true);
        pot.DadServing = !isOpening;
        Dishes!.TakeBowlBack();
        Dad.Now(DadPhase.Preparing, "Берёт тарелку у кастрюли");
        yield return Wait.For(Dad.Body.Play("HouseSoupTakeBowl", 1.5f, TakeBowl));

        Dad.Body.Carry(Carrying);
        Dad.Now(DadPhase.Preparing, "Наливает борщ в миску");
        yield return Wait.For(Dad.Body.Play(SoupServingPose.Clip, 4.6f, share => Ladle(pot, share), ServeTempo));
        Dishes!.HangLadle();
        pot.DadServing = false;
    }

    private void TakeBowl(float share)
    {
        if (share < MealDishes.BowlTakenAt) return;
        Dishes!.TakeBowl();
        hasBowl = true;
    }

    private void Ladle(BorschtCooking pot, float share)
    {
        if (share >= SoupServingPose.PoursFrom) pot.DadServing = true;
        var hasSoup = pot.Servings > 0;
        var poured = Maths.Smooth(Maths.Unlerp(SoupServingPose.PoursFrom, SoupServingPose.PoursUntil, share));
        Dishes!.FillLadle(hasSoup && share > SoupServingPose.LoadedAt ? 1 - poured : 0);
        Serving!.Pour(hasSoup && share is > SoupServingPose.PoursFrom and < SoupServingPose.PoursUntil);
        if (hasSoup) Dishes.MealLevel(poured);
    }

    private Steps SitDownAtTable(DadActivityStation station, bool isOpening)
    {
        Dad.Now(DadPhase.Entering, "Отодвигает стул");
        chair!.Grip();
        yield return Wait.For(Dad.Body.Align(chairSide, TurnSeconds));
        yield return Wait.For(chair.MoveChairOnly(outward: true));

        isAtTable = true;
        var stepSeconds = !isOpening ? StepInSeconds : Dad.Opening.quickOpening ? 0.58f : 0.75f;
        yield return Wait.For(Dad.Body.Align(seatPulledOut, stepSeconds, SeatClearance, faceTravel: true));
        yield return Wait.For(Dad.Body.TurnTo(station.pose!.Rotation, TurnSeconds));
        Dad.Now(DadPhase.Entering, "Ставит миску на стол");
        yield return Wait.For(Dad.Body.Play("HouseSoupPutBowl", 1.4f, share =>
        {
            if (share < MealDishes.BowlServedAt) return;
            Dishes!.ServeBowl();
            hasBowl = false;
        }));

        Dad.Now(DadPhase.Entering, "Садится на кухонный стул");
        yield return Wait.For(SitDown("HouseSoupSit", seatPulledOut, SeatClearance));
        Dad.Body.SetColliderPose(DadBody.SeatedHeight);
        Dad.Body.Trigger("HouseSoupRest");
        Dad.Now(DadPhase.Entering, "Подвигает стул к столу");
        yield return Wait.For(chair.HomeChairSlide(inward: true, isOpening ? 0.62f : SlideSeconds));

        Dad.Now(DadPhase.Entering, "Берёт ложку");
        yield return Wait.For(Dad.Body.Play("HouseSoupSpoonPickup", 1.3f, share =>
        {
            if (share >= MealDishes.SpoonTakenAt) Dishes!.TakeSpoon();
        }));
    }

    /// <summary>As many whole spoonfuls as fit the length of the meal. Of a tainted one the first is enough.</summary>
    private Steps EatUp(DadActivityOptions options, bool isTainted)
    {
        var seconds = Dad.Opening.MealSeconds(Dad.Schedule.RoutineDuration(options.DrawSeconds()));
        var mouthfuls = Math.Max(1, (int)MathF.Round(seconds / MouthfulSeconds));
        var tempo = mouthfuls * MouthfulSeconds / (seconds * Dad.Schedule.RoutineAnimationSpeed);
        for (var eaten = 0; eaten < mouthfuls; eaten++)
        {
            Dad.Now(DadPhase.Resting, eaten == 0 ? "Пробует борщ" : "Ест борщ");
            Dad.activityTimeLeft = seconds * (mouthfuls - eaten) / mouthfuls;
            yield return Wait.For(Dad.Body.Play(Eat, MouthfulSeconds, share =>
            {
                if (share >= ChewsFrom && !isTainted) Dad.Now(DadPhase.Resting, "Ест борщ");
                Spoonful(share, eaten, mouthfuls);
            }, tempo));
            if (isTainted || Dad.Schedule.requested != null) break;
        }
    }

    /// <summary>Called away after the first mouthful he leaves nearly all of it. It goes down meanwhile, for he carries an empty bowl.</summary>
    private Steps PutSpoonDown()
    {
        Dad.Now(DadPhase.Leaving, "Кладёт ложку");
        var left = Dishes!.mealFill;
        yield return Wait.For(Dad.Body.Play("HouseSoupSpoonPutDown", 1.4f, share =>
        {
            Dishes.MealLevel(left * (1 - share));
            if (share >= MealDishes.SpoonLaidAt) Dishes.LaySpoon();
        }));
        Dishes.MealLevel(0);
    }

    private void Spoonful(float share, int eaten, int mouthfuls)
    {
        Dishes!.FillSpoon(share is > 0.16f and < 0.64f);
        Dishes.MealLevel(1 - (eaten + Maths.Smooth((share - 0.53f) / 0.12f)) / mouthfuls);
        Dad.Face.OpenMouth(SoupMouthPhase(share));
    }

    private float SoupMouthPhase(float share) => Dad.soupBiteMouthOpen * DadArms.During(share, 0.34f, 0.46f, 0.67f, 0.76f);

    /// <summary>On Hard he does not clear the table after his first meal.</summary>
    private Steps RushOff()
    {
        yield return Wait.For(PutSpoonDown());
        Dad.Now(DadPhase.Leaving, "Встаёт");
        Dad.Body.Carry(null);
        yield return Wait.For(GetUpFromTable(0.65f));
        yield return Wait.For(StepOut(SlideSeconds));
    }

    private Steps ClearTheTable(DadActivityStation station, DadActivityOptions options)
    {
        yield return Wait.For(PutSpoonDown());
        Dad.Now(DadPhase.Leaving, "Берёт пустую тарелку");
        yield return Wait.For(Dad.Body.Play("HouseSoupTakeEmptyBowl", 1.6f, TakeBowl));
        Dad.Now(DadPhase.Leaving, "Отодвигается от стола");
        Dad.Body.Trigger("HouseSoupCarrySeated");
        yield return Wait.For(chair!.HomeChairSlide(inward: false, SlideSeconds));
        Dad.Now(DadPhase.Leaving, "Встаёт");
        yield return Wait.For(GetUp("HouseSoupStandCarry", "HouseSoupSit", seatPulledOut, SeatClearance));
        yield return Wait.For(StepOut(StepInSeconds));
        yield return Wait.For(PushChairIn());

        Dad.Now(DadPhase.Leaving, "Относит пустую тарелку к кастрюле");
        yield return Wait.For(StepUpToStove(station, options.travelTimeoutSeconds));
        if (!Dad.Walk.arrived) yield break;
        Dad.Now(DadPhase.Leaving, "Возвращает пустую тарелку на место");
        yield return Wait.For(Dad.Body.Play("HouseSoupReturnBowl", 1.5f, share =>
        {
            if (share >= MealDishes.BowlReturnedAt) Dishes!.ReturnBowl();
        }));
    }

    public Steps StepUpToStove(DadActivityStation station, float timeout)
    {
        yield return Wait.For(Dad.Walk.MoveDirect(station.preparation!.Position, timeout, finishBeforeSwitch: true));
        if (Dad.Walk.arrived) yield return Wait.For(Dad.Body.Align(station.preparation, StepUpSeconds, StoveStep));
    }

    /// <summary>With empty hands. Startled on his way down or up, he rises from where he is.</summary>
    public Steps GetUpFromTable(float slideSeconds)
    {
        var clip = Dad.Body.Shown == "HouseSoupStandCarry" ? "HouseSoupStandCarry" : "HouseSoupStand";
        if (Dad.Body.Shown != clip && Dad.Body.Shown != "HouseSoupSit")
        {
            Dad.Body.Trigger("HouseSoupRest");
            yield return Wait.For(chair!.HomeChairSlide(inward: false, slideSeconds));
        }
        yield return Wait.For(GetUp(clip, "HouseSoupSit", seatPulledOut, SeatClearance));
    }

    public Steps StepOut(float seconds)
    {
        Dad.Body.Trigger("Locomotion");
        yield return Wait.For(Dad.Body.Align(chairSide, seconds, faceTravel: true));
        isAtTable = false;
    }

    public Steps PushChairIn()
    {
        Dad.Now(DadPhase.Leaving, "Задвигает стул");
        yield return Wait.For(Dad.Body.TurnTo(chairSide.Rotation, StepUpSeconds));
        yield return Wait.For(chair!.MoveChairOnly(outward: false));
    }

    public override Steps LeaveInterruptedActivity(DadActivityStation station)
    {
        try
        {
            TellOfAngryExit();
            if (Dad.Body.Seated) yield return Wait.For(GetUpFromTable(AngryExitSeconds));
            yield return Wait.For(StepOut(AngryExitSeconds));
        }
        finally
        {
            ReleaseChair();
        }
    }

    /// <summary>The chair stays where it is as long as he has still to get out from behind the table.</summary>
    private void ReleaseChair()
    {
        if (isAtTable && Dad.IsActive && Dad.Phase == DadPhase.BreakingOff) return;
        isAtTable = false;
        chair!.PutBack();
    }

    public override void Pose() => chair?.Pose(isLeftHandFree: !hasBowl);
}
