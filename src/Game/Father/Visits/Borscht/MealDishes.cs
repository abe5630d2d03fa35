namespace Zumel.Leisure;

/// <summary>
/// His bowl, ladle and spoon. Each has its place in the kitchen, and his hand is led exactly there when he takes it or
/// puts it down, so that nothing jumps.
/// </summary>
internal sealed class MealDishes
{
    public const float HeldScale = 1.2f;            // what he holds is modelled in human size
    public const float SpoonScale = 1.56f;

    // Shares of his clips.
    public const float BowlTakenAt = 0.55f;
    public const float BowlServedAt = 0.65f;
    public const float BowlReturnedAt = 0.62f;
    public const float SpoonTakenAt = 0.6f;
    public const float SpoonLaidAt = 0.62f;
    private const float DipsAt = 0.14f;

    private const float BowlAhead = 0.15f;          // m from the tip of his middle finger, when he scoops it up
    private const float BowlAbove = 0.035f;         // m above his fingers, when he carries it
    private const float SoupRadius = 0.145f;        // m, of the model
    private const float Puddle = 0.1f;              // of a serving: less does not cover the bottom of the bowl
    private const float SlipSeconds = 0.25f;        // in which spoon and ladle slip out of his hand to their place
    private const float AtHome = 0.02f;             // m
    private const float LadleDropSeconds = 0.4f;
    private const float LadleThickness = 0.055f;    // m from its middle to the floor
    private const float SpoonDip = 24;              // degrees that it points down into the bowl

    private static readonly Vector3 spoonBesideBowl = new(0.36f, 0.03f, -0.12f);
    private static readonly Vector3 spoonGrip = new Vector3(0, 0, -0.07f) * SpoonScale;
    private static readonly Vector3 spoonCup = new Vector3(0, 0, 0.14f) * SpoonScale;
    private static readonly Vector3 ladleInPot = new(0.13f, -0.2f, -0.2f);      // m from the middle of the rim, as he sees it

    private readonly DadLeisureAI dad;
    private readonly DadActivityStation station;
    private readonly SceneObject? mealSoup;
    private readonly SceneObject? spoonSoup;
    private readonly SceneObject? ladleSoup;
    private readonly SceneObject ladleHook;
    private bool mealHoldBowl;
    private bool mealSpoonHeld;
    private bool isBowlAbandoned;

    public MealDishes(DadLeisureAI dad, DadActivityStation station)
    {
        this.dad = dad;
        this.station = station;
        mealSoup = Bowl.Find("Soup");
        spoonSoup = Spoon.Find("Soup");
        ladleSoup = Ladle.Find("Soup");

        var facing = station.preparation!.Rotation;
        ladleHook = new SceneObject("Place of the ladle", dad.mealPot);
        ladleHook.Place(dad.mealPot!.Position + facing * ladleInPot, facing);
        LaySpoon();
        ReturnBowl();
        HangLadle();
    }

    public SceneObject Bowl => dad.heldPlate!;
    public SceneObject Ladle => dad.heldLadle!;
    public SceneObject Spoon => dad.heldSpoon!;
    public float mealFill { get; private set; }

    /// <summary>In his hand, or before him on the table.</summary>
    private bool IsBowlInUse => !isBowlAbandoned && dad.heldPlate.Alive && Bowl.Position != BowlHome.Position;

    /// <summary>Which of them is gone; null when all are there.</summary>
    public static string? Missing(DadLeisureAI dad) =>
        !dad.heldPlate.Alive ? "Bowl" : !dad.heldLadle.Alive ? "Ladle" : !dad.heldSpoon.Alive ? "Spoon" : null;

    public PropPlace BowlHome => new(station.emptyServingPlate!.Position, station.preparation!.Rotation);
    public PropPlace LadleHome => PropPlace.Of(ladleHook);
    private PropPlace BowlOnTable => PropPlace.Of(station.tableMeal!);
    private PropPlace SpoonHome => new(station.tableMeal!.PointToWorld(spoonBesideBowl), station.tableMeal.Rotation);

    /// <summary>Level, however he turns his hand.</summary>
    public PropPlace BowlInHand => new(dad.Body.Find(Bone.LeftMiddle2)!.Position + Vector3.Up * BowlAbove, dad.Object.Rotation);

    /// <summary>His hand does not fit under a bowl that stands, so he takes it on the tips of his fingers.</summary>
    private Vector3 BowlOnFingertips => dad.Body.Find(Bone.LeftMiddle3)!.Position + dad.Arms.Fingers(left: true).Flat.Normalized * BowlAhead;

    /// <summary>Pinched, and level however he turns his hand.</summary>
    private PropPlace SpoonInHand
    {
        get
        {
            var pinch = Vector3.Lerp(dad.Body.Find(Bone.RightThumb3)!.Position, dad.Body.Find(Bone.RightIndex2)!.Position, 0.6f);
            return PropPlace.With(spoonGrip, pinch, Rotation.Look(dad.Arms.Fingers(left: false).Flat));
        }
    }

    public void TakeBowl() => mealHoldBowl = true;
    public void TakeSpoon() => mealSpoonHeld = true;
    public void FillSpoon(bool isFull) => spoonSoup?.IsEnabled = isFull;

    public void ServeBowl()
    {
        mealHoldBowl = false;
        BowlOnTable.Put(Bowl);
    }

    public void ReturnBowl()
    {
        mealHoldBowl = false;
        if (!dad.heldPlate.Alive) return;
        BowlHome.Put(Bowl);
        MealLevel(0);
    }

    public void LaySpoon()
    {
        mealSpoonHeld = false;
        if (!dad.heldSpoon.Alive) return;
        SpoonHome.Put(Spoon);
        FillSpoon(false);
    }

    public void HangLadle()
    {
        if (!dad.heldLadle.Alive) return;
        Ladle.SetParent(ladleHook);
        LadleHome.Put(Ladle);
        FillLadle(0);
    }

    public void PutAway()
    {
        mealSpoonHeld = false;
        Slip(Spoon, SpoonHome, LaySpoon);
        if (isBowlAbandoned) return;
        LeaveBowl();
        Slip(Ladle, LadleHome, HangLadle);
    }

    /// <summary>Out of his hand it falls, or it stays on the table for a moment. Meanwhile a clean one stands in its place.</summary>
    private void LeaveBowl()
    {
        if (IsBowlInUse)
        {
            dad.Props.Drop(Bowl);
            GrowsAnew.Begin(Bowl);
        }
        ReturnBowl();
    }

    private void Slip(SceneObject thing, PropPlace home, Action putBack)
    {
        if (!thing.Alive || !dad.IsActive || Vector3.Distance(thing.Position, home.Position) < AtHome)
        {
            putBack();
            return;
        }
        var from = PropPlace.Of(thing);
        dad.Run(DadBody.Ease(SlipSeconds, share => PropPlace.Mix(from, home, share).Put(thing)), _ => putBack());
    }

    /// <summary>The spoon drops from his hand, and the bowl is none of his business until it is brought back.</summary>
    public void Abandon()
    {
        isBowlAbandoned = true;
        mealSpoonHeld = false;
        Slip(Spoon, SpoonHome, LaySpoon);
    }

    /// <summary>Out of the turned pot it slides onto the floor with the soup, and lies there until the pot is back.</summary>
    public void DropLadle(Vector3 ground)
    {
        Ladle.SetParent(dad.mealPot!.Parent);
        var from = PropPlace.Of(Ladle);
        var onItsSide = new PropPlace(ground + Vector3.Up * LadleThickness, dad.Object.Rotation * Rotation.Euler(0, 0, 90));
        dad.Run(DadBody.Over(LadleDropSeconds, share => PropPlace.Mix(from, onItsSide, share * share).Put(Ladle)), _ => onItsSide.Put(Ladle));
    }

    public void TakeBowlBack()
    {
        if (!isBowlAbandoned) return;
        isBowlAbandoned = false;
        if (dad.heldPlate.Alive)
        {
            CrumblesAway.LeaveCopy(Bowl);
            Bowl.IsEnabled = true;
            GrowsAnew.Begin(Bowl);
        }
        ReturnBowl();
        if (dad.heldLadle.Alive && Ladle.Parent != ladleHook)
        {
            CrumblesAway.LeaveCopy(Ladle);
            GrowsAnew.Begin(Ladle);
        }
        HangLadle();
    }

    /// <summary>The less is left in the ladle, the narrower it is; 1 is a full one.</summary>
    public void FillLadle(float amount)
    {
        ladleSoup?.IsEnabled = amount > 0;
        ladleSoup?.LocalScale = new(amount, 1, amount);
    }

    /// <summary>The soup rises in the bowl and grows wider with it; 1 is a full serving.</summary>
    public void MealLevel(float amount)
    {
        mealFill = Math.Clamp(amount, 0, 1);
        if (mealSoup == null) return;
        var height = 0.026f + 0.047f * mealFill;
        var radius = height <= 0.044f
            ? Maths.Lerp(0.07f, 0.12f, Maths.Unlerp(0.023f, 0.044f, height))
            : Maths.Lerp(0.12f, 0.157f, Maths.Unlerp(0.044f, 0.09f, height));
        radius *= Maths.Smooth(mealFill / Puddle);
        mealSoup.IsEnabled = mealFill > 0;
        mealSoup.LocalPosition = Vector3.Up * height;
        mealSoup.LocalScale = new(radius / SoupRadius, 1, radius / SoupRadius);
    }

    public void UpdateHeldMeal()
    {
        if (!dad.Is(DadBusy.Home) || dad.CurrentActivity != DadActivityKind.Borscht || Missing(dad) != null) return;
        var clip = dad.Body.Shown;
        var share = dad.Body.Progress;
        PoseBowl(clip, share);
        PoseSpoon(clip, share);
    }

    private void PoseBowl(string? clip, float share)
    {
        var (place, at) = clip switch
        {
            "HouseSoupTakeBowl" => (BowlHome, BowlTakenAt),
            "HouseSoupPutBowl" => (BowlOnTable, BowlServedAt),
            "HouseSoupTakeEmptyBowl" => (BowlOnTable, BowlTakenAt),
            "HouseSoupReturnBowl" => (BowlHome, BowlReturnedAt),
            _ => (BowlInHand, -1),
        };
        var touch = DadArms.Touch(share, at);
        var held = BowlInHand with { Position = Vector3.Lerp(BowlInHand.Position, BowlOnFingertips, touch) };
        held = dad.Arms.MoveHand(left: true, held, place, touch);
        if (mealHoldBowl) held.Put(Bowl);
    }

    private void PoseSpoon(string? clip, float share)
    {
        var held = SpoonInHand;
        if (clip == "HouseSoupSpoonPickup") held = MoveSpoon(held, SpoonHome, DadArms.Touch(share, SpoonTakenAt));
        else if (clip == "HouseSoupSpoonPutDown") held = MoveSpoon(held, SpoonHome, DadArms.Touch(share, SpoonLaidAt));
        else if (clip == "HouseSoupEat") held = Spoonful(held, share);
        if (mealSpoonHeld) held.Put(Spoon);
    }

    /// <summary>Into the soup, however little is left, and then between his lips.</summary>
    private PropPlace Spoonful(PropPlace held, float share)
    {
        var dipped = held.Rotation * Rotation.Euler(SpoonDip, 0, 0);
        var inSoup = PropPlace.With(spoonCup, (mealSoup ?? Bowl).Position + Vector3.Up * 0.005f, dipped);
        held = MoveSpoon(held, inSoup, DadArms.During(share, 0, DipsAt - 0.04f, DipsAt + 0.03f, 0.28f));
        var inMouth = PropPlace.With(spoonCup, dad.Body.Lips, held.Rotation);
        return MoveSpoon(held, inMouth, DadArms.During(share, 0.38f, 0.5f, 0.6f, 0.7f));
    }

    private PropPlace MoveSpoon(PropPlace from, PropPlace to, float weight) => dad.Arms.MoveHand(left: false, from, to, weight);
}
