namespace Zumel.Leisure;

/// <summary>
/// What the boy could hardly find out by himself: what moved his father's mood, what he will want, or why a chore came to nothing.
/// </summary>
public enum Lesson
{
    SnowyWay,
    BathWentCold,
    EnoughPath,
    BucketWentCold,
    BucketTakenTooSoon,
    WaterBeforeFire,
    BathBurntOut,
    BathIsReady,
    MeatWanted,
    MeatOnFire,
    WoodUsedUp,
    SeedsToSow,
    ErrandTooLate,
    SnowedOver,
    Cushion,
    SoupEaten,
    AngryInPeace,
    RoundSign,
    HuntsOnSight,
    BackGate,
    Coins,
    GateTools,
    GateWater,

    // What has lifted his mood.
    GoodBath,
    GoodMeat,
    GoodSoup,
    GoodHelp,
}
