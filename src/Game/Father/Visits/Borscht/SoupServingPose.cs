namespace Zumel.Leisure;

/// <summary>
/// His arms while he serves himself. The left holds the bowl beside the pot. The right takes the ladle from the rim, dips
/// it, lifts it over the rim, pours and hangs it back.
/// </summary>
internal sealed class SoupServingPose(DadLeisureAI dad, MealDishes dishes)
{
    public const string Clip = "HouseSoupServe";

    // Shares of the clip.
    public const float LoadedAt = 0.3f;
    public const float PoursFrom = 0.69f;
    public const float PoursUntil = 0.8f;
    private const float LadleTakenAt = 0.08f;
    private const float LadleHungAt = 0.95f;

    private const float DipNearer = 0.12f;          // m from the middle of the pot towards him
    private const float DipDepth = 0.13f;           // m below the rim
    private const float LiftHeight = 0.12f;         // m above it
    private const float PourHeight = 0.36f;         // m above the foot of the bowl
    private const float PourTilt = 52;              // degrees

    public static readonly Color Broth = Color.Hex("86182a");

    private static readonly Vector3 bowlBesidePot = new(-0.56f, -0.24f, -0.1f);     // m from the middle of the rim, as he sees it
    private static readonly Vector3 ladleGrip = new Vector3(0, 0.3f, 0) * MealDishes.HeldScale;
    private static readonly Vector3 ladleCup = new Vector3(0, 0, 0.08f) * MealDishes.HeldScale;
    private static readonly Vector3 ladleLip = new(0.055f, 0.01f, 0.08f);
    private static readonly Vector3 bowlMiddle = new(0, 0.03f, 0);

    private readonly LineVisual mealStream = new SceneObject("Pouring borscht", dad.Object) { IsEnabled = false }.Add(new LineVisual
    {
        Points = new Vector3[2],
        Count = 2,
        StartWidth = 0.03f,
        EndWidth = 0.018f,
        StartColor = Broth,
        EndColor = Broth,
    });

    public void Pour(bool pours) => mealStream.Object.IsEnabled = pours;

    public void UpdateSoupServingPose()
    {
        if (dad.Body.Shown != Clip || dad.Phase != DadPhase.Preparing || MealDishes.Missing(dad) != null) return;
        var share = MathF.Min(dad.Body.Progress, 1);
        var facing = dad.Object.Rotation;

        var beside = new PropPlace(dad.mealPot!.Position + facing * bowlBesidePot, facing);
        dad.Arms.MoveHand(left: true, dishes.BowlInHand, beside, DadArms.During(share, 0, 0.13f, 0.88f, 1)).Put(dishes.Bowl);

        var tilt = PourTilt * DadArms.During(share, 0.64f, 0.7f, PoursUntil, 0.86f);
        var wanted = PropPlace.With(ladleCup, SoupPath(share), Rotation.About(dad.Body.Forward, -tilt) * facing);
        var inFist = PropPlace.With(ladleGrip, dad.Arms.Fist(left: false), LadleTurn);
        if (share < LadleHungAt) dad.Arms.MoveHand(left: false, inFist, wanted, Maths.Smooth(share / LadleTakenAt));
        wanted.Put(dishes.Ladle);

        mealStream.Points[0] = dishes.Ladle.PointToWorld(ladleLip);
        mealStream.Points[1] = dishes.Bowl.PointToWorld(bowlMiddle);
        mealStream.Changed();
    }

    /// <summary>The handle runs through his fist, and the cup looks where his fingers point.</summary>
    private Quaternion LadleTurn
    {
        get
        {
            var handle = dad.Arms.Knuckles(left: false);
            return Rotation.Look(dad.Arms.Fingers(left: false).Along(handle), handle);
        }
    }

    /// <summary>The way of the cup. It crosses the rim only at the height to which it is lifted.</summary>
    private Vector3 SoupPath(float share)
    {
        var home = dishes.LadleHome;
        var rest = home.Position + home.Rotation * ladleCup;
        var rim = dad.mealPot!.Position - dad.Body.Forward * DipNearer;
        var lift = rim + Vector3.Up * LiftHeight;
        var dip = rim - Vector3.Up * DipDepth;
        var pour = dishes.Bowl.Position + Vector3.Up * PourHeight - dad.Body.Right * 0.04f;
        var over = pour with { Y = lift.Y };

        var cup = rest;
        Towards(lift, LadleTakenAt, 0.18f);
        Towards(dip, 0.18f, LoadedAt);
        Towards(lift, 0.38f, 0.51f);
        Towards(over, 0.51f, 0.62f);
        Towards(pour, 0.62f, PoursFrom);
        Towards(rest with { Y = lift.Y }, 0.81f, 0.91f);
        Towards(rest, 0.89f, LadleHungAt);
        return cup;

        void Towards(Vector3 point, float from, float until) =>
            cup = Vector3.Lerp(cup, point, Maths.Smoother(Maths.Unlerp(from, until, share)));
    }
}
