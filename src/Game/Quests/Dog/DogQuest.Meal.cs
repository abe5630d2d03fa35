namespace Zumel.YardDog;

// The borscht: from the boy's hands into the dog.
public partial class DogQuest
{
    public const string EmptyDish = ItemIds.EmptyDish;
    public const string FullDish = ItemIds.FullDish;
    public const float ReleasedMealSeconds = 2;     // for a whole meal, once it is loose

    private const float BowlLift = 0.008f;          // m above the snow
    private const float SoupDepth = 0.12f;          // m
    private const float SoupTaper = 0.1f;           // share by which the dish is narrower at its bottom
    private const float AtMeal = 0.08f;             // m
    private const float MealStop = 0.025f;          // m
    private const float MealRetrySeconds = 0.5f;
    private const float MealPatience = 2;           // s without getting nearer
    private const float MealProgress = 0.015f;      // m that count as nearer
    private const float MealTurnSpeed = 220;        // degrees a second
    private const float MealFadeSeconds = 0.45f;
    private const int MealSides = 8;                // of the bowl, from which it may eat
    private const float OuterRing = 0.15f;          // m
    private const float MealMapReach = 0.6f;        // m
    private const float MealStep = 0.4f;            // m above or below its stand
    private const float MealPlay = 0.14f;           // m nearer to the bowl, or farther

    private float eatTime;
    private bool startedEating;
    private bool mealPointResolved;
    private Vector3 mealPoint;
    private double mealRetryAt;
    private float mealBlockedTime;
    private float previousMealDistance = float.PositiveInfinity;
    private Vector3 fullSoup;

    public static SceneObject? SoupIn(SceneObject dish) => dish.Find("Soup");

    private void PutOutBowl()
    {
        fullSoup = foodPile?.LocalPosition ?? default;
        if (bowl == null) return;
        bowl.Position = bowl.Position with { Y = DogSnowGrounding.Surface(bowl.Position, dog.Object) + BowlLift };
        if (dish is { Alive: true, Owner: null }) dish.Object.Position = bowl.Position;
    }

    public bool TryFeed(PlayerInventory inventory, out string message)
    {
        message = "Что-то злая она. Может ей борща налить?";
        var offersSoup = inventory.SelectedItem?.ItemId == FullDish;
        if (phase != Phase.Guarding || !offersSoup || inventory.TakeSelectedForUse(null) is not { } offered) return false;
        dish = offered;             // in the sandbox there may be many
        foodPile = SoupIn(dish.Object);
        PutOutBowl();               // the snow under it may have been shovelled since
        dish.PlaceAtBowl(bowl!.Position);
        foodPile?.IsEnabled = true;
        phase = Phase.Eating;
        message = "";
        return true;
    }

    private void Eat()
    {
        if (chainSevered && CanHunt) EndMeal();
        else if (!startedEating) WalkToMeal();
        else
        {
            dog.Face(bowl!.Position, MealTurnSpeed);
            dog.PlayQuestAnimation("EatFromBowl", MealFadeSeconds);
            eatTime += Time.Delta * (chainSevered ? MathF.Max(1, eatingSeconds / ReleasedMealSeconds) : 1);
            var eaten = Maths.Unlerp(0, MathF.Max(eatingSeconds, 1), eatTime);
            foodPile?.LocalPosition = fullSoup - Vector3.Up * (SoupDepth * eaten);
            foodPile?.LocalScale = new(1 - SoupTaper * eaten);
            if (eatTime >= eatingSeconds) EndMeal();
        }
    }

    private void EndMeal()
    {
        CrumblesAway.LeaveCopy(foodPile);
        foodPile?.IsEnabled = false;
        if (chainSevered) BeginSearch();
        else phase = Phase.Calm;
    }

    private void WalkToMeal()
    {
        if (!mealPointResolved && Time.Now >= mealRetryAt)
        {
            mealRetryAt = Time.Now + MealRetrySeconds;
            mealPointResolved = FindMealPoint(out mealPoint);
            mealBlockedTime = 0;
            previousMealDistance = float.PositiveInfinity;
        }
        var distance = DistanceTo(mealPoint);
        if (!mealPointResolved) dog.PlayQuestAnimation("Idle");
        else if (distance <= AtMeal)
        {
            StopNav();
            startedEating = true;
            Sound(eatingSound);
        }
        else
        {
            nav.StopDistance = MealStop;
            MoveNav(mealPoint, dog.walkSpeed);
            var isNearer = distance < previousMealDistance - MealProgress;
            if (isNearer) previousMealDistance = distance;
            mealBlockedTime = isNearer ? 0 : mealBlockedTime + Time.Delta;
            mealPointResolved = mealBlockedTime <= MealPatience;
        }
    }

    /// <summary>Its stand, or the nearest place round the bowl that it can walk to.</summary>
    private bool FindMealPoint(out Vector3 point)
    {
        var stand = feedingStand!.Position;
        var radius = (stand - bowl!.Position).Flat.Length();
        var best = float.PositiveInfinity;
        point = stand;
        if (!EnableNav()) return false;
        for (var i = -1; i < 2 * MealSides; i++)
        {
            var round = Rotation.Euler(0, 360f * i / MealSides, 0) * Vector3.Forward * (radius + (i < MealSides ? 0 : OuterRing));
            if (!Walking.Nearest(i < 0 ? stand : bowl.Position with { Y = stand.Y } + round, MealMapReach, out var place, nav.Areas)) continue;
            var fits = MathF.Abs(place.Y - stand.Y) <= MealStep && MathF.Abs((place - bowl.Position).Flat.Length() - radius) <= MealPlay;
            if (!fits || Vector3.Distance(place, stand) >= best || !CanReach(place)) continue;
            best = Vector3.Distance(place, stand);
            point = place;
        }
        return float.IsFinite(best);
    }
}
