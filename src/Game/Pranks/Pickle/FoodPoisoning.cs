namespace Zumel.Leisure;

/// <summary>A rotten pickle was in his borscht: he grips his belly, dashes to the outhouse, and goes home for his coat.</summary>
internal sealed class FoodPoisoning(DadLeisureAI dad)
{
    private const float BowlStaysSeconds = 15;
    private const float CrampSeconds = 0.8f;
    private const float GripSeconds = 0.25f;
    private const float GetUpTempo = 1.45f;
    private const float SlideSeconds = 0.35f;
    private const float StepOutSeconds = 0.5f;
    private const float RushAcceleration = 30;      // m/s²
    private const float RushTurnSpeed = 720;        // degrees a second
    private const float WayHomeSeconds = 60;
    private const float BellyHeight = 0.4f;         // share of the way from his hips to his chest

    private float foodPoisonGrip;
    private float foodPoisonBellyDepth = 0.4f;      // m from his spine to his palms
    private bool rushLinePending;
    private double began;

    public bool cucumberUrgentRush { get; private set; }

    private Walker Agent => dad.Body.agent;

    public Steps ReactToRottenPickle(BorschtCooking pot) => dad.Meanwhile(DadBusy.FoodPoisoning, Suffer(pot));

    private Steps Suffer(BorschtCooking pot)
    {
        try
        {
            began = Time.Now;
            dad.ReportMood(MoodEventKind.RottenPickleBorscht);
            AbandonPoisonedBowl();
            pot.ClearRecipe();
            yield return Wait.For(GripBelly());
            yield return Wait.For(LeaveTable());
            if (dad.toiletStation is not { Alive: true } outhouse || !dad.toiletDoor.Alive)
            {
                dad.lastNavigationError = "Не настроен туалет";
                yield break;
            }
            yield return Wait.For(Dash(outhouse));
            yield return Wait.For(dad.Wardrobe.FetchCoat(WayHomeSeconds, "Ищет свободный путь домой за одеждой"));
        }
        finally
        {
            foodPoisonGrip = 0;
            dad.animator.IfAlive?.Speed = 1;
        }
    }

    private void AbandonPoisonedBowl()
    {
        var dishes = dad.Borscht.Dishes!;
        dishes.Abandon();
        dishes.Bowl.GetOrAdd<PoisonedMealReturn>().Configure(dad, BowlStaysSeconds);
    }

    private Steps GripBelly()
    {
        MeasureFoodPoisonBelly();
        dad.Body.FadeTo("HouseSoupRest", 0.15f);
        dad.Now(DadPhase.Leaving, "Отравился борщом: схватился за живот");
        dad.Foley.Play("belly");
        dad.Voice.EventLine(dad.eventsVoice.pickle);
        return DadBody.Over(CrampSeconds, share => foodPoisonGrip = Maths.Smoother(share * CrampSeconds / GripSeconds));
    }

    private Steps LeaveTable()
    {
        dad.Now(DadPhase.Leaving, "Спешно встаёт из-за стола");
        dad.animator!.Speed = GetUpTempo;
        yield return Wait.For(dad.Borscht.GetUpFromTable(SlideSeconds));
        foodPoisonGrip = 0;
        dad.animator.Speed = 1;
        yield return Wait.For(dad.Borscht.StepOut(StepOutSeconds));
    }

    private Steps Dash(DadActivityStation outhouse)
    {
        var usual = WalkerPace.Of(Agent);
        try
        {
            dad.Schedule.TurnTo(DadActivityKind.Toilet);
            dad.Now(DadPhase.Walking, "Срочно бежит в туалет");
            cucumberUrgentRush = true;
            rushLinePending = true;
            Agent.Speed = dad.UrgentToiletSpeed;
            Agent.Acceleration = MathF.Max(RushAcceleration, 2 * dad.settings.acceleration);
            Agent.TurnSpeed = RushTurnSpeed;
            yield return Wait.For(dad.Schedule.MakeVisit(outhouse));
        }
        finally
        {
            EndRush();
            usual.Put(Agent);
            Agent.Speed = dad.Schedule.RoutineWalkSpeed;        // his mood has changed meanwhile
        }
    }

    /// <summary>He has made it to the seat.</summary>
    public void EndRush()
    {
        cucumberUrgentRush = false;
        rushLinePending = false;
    }

    private Vector3 Spine => Vector3.Lerp(dad.Body.Find(Bone.Hips)!.Position, dad.Body.Find(Bone.Chest)!.Position, BellyHeight);

    /// <summary>Each outfit and costume has a belly of its own.</summary>
    private void MeasureFoodPoisonBelly()
    {
        var depth = 0.25f;
        var spine = Spine;
        foreach (var skin in dad.animator!.AllBelow<SkinnedVisual>())
        {
            var points = new Vector3[skin.Mesh?.Points.Length ?? 0];
            skin.Deform(points);
            foreach (var point in points)
            {
                var own = dad.Object.DirectionToLocal(point - spine);
                if (MathF.Abs(own.X) < 0.24f && MathF.Abs(own.Y) < 0.09f && own.Z < 0.75f) depth = MathF.Max(depth, own.Z);
            }
        }
        foodPoisonBellyDepth = MathF.Min(depth, 0.62f) + 0.065f;
    }

    public void UpdateFoodPoisonPose()
    {
        if (!dad.Is(DadBusy.FoodPoisoning) || dad.Is(DadBusy.FrozenSeat)) return;
        if (rushLinePending && !dad.Voice.IsSpeaking && !dad.CallingForHelp)
        {
            rushLinePending = false;
            dad.Voice.EventLine(dad.eventsVoice.rush);
        }
        dad.Face.Wear(DadLook.Shocked, Maths.Smooth(Time.Since(began) / GripSeconds));

        var letGo = dad.Body.Shown == "HouseSoupStand" ? Maths.Smoother(Maths.Unlerp(0.12f, 0.6f, dad.Body.Progress)) : 0;
        var grip = foodPoisonGrip * (1 - letGo);
        if (grip <= 0) return;
        dad.Body.Bend(Bone.Spine, 12 * grip);
        dad.Body.Bend(Bone.Chest, 4 * grip);
        HoldBelly(left: true, grip);
        HoldBelly(left: false, grip);
    }

    /// <summary>The left hand lies above the right one.</summary>
    private void HoldBelly(bool left, float weight)
    {
        var outwards = left ? -dad.Body.Right : dad.Body.Right;
        var above = left ? Vector3.Up : -Vector3.Up;
        var contact = Spine + dad.Body.Forward * foodPoisonBellyDepth + outwards * 0.12f + above * 0.075f;
        var elbow = Spine + outwards + dad.Body.Forward * 0.15f;
        dad.Arms.CloseFingers(left, 0.2f, weight);
        dad.Arms.LayHand(left, contact, fingers: -outwards - above * 0.12f, palm: -dad.Body.Forward, elbow, weight);
    }
}
