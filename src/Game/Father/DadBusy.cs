namespace Zumel.Leisure;

/// <summary>
/// What the father is busy with. Several can hold at once: the seat freezes to him during his outhouse visit.
/// <see cref="TooBusy"/> says what may tear him from it.
/// </summary>
[Flags]
internal enum DadBusy
{
    Nothing = 0,
    Switching = 1 << 0,

    // His visits, with the way there.
    Home = 1 << 1,
    Laptop = 1 << 2,
    Toilet = 1 << 3,
    Shashlik = 1 << 4,
    Garage = 1 << 5,
    Bath = 1 << 6,

    // Episodes, and what holds beside them.
    Anger = 1 << 7,
    Knockdown = 1 << 8,             // where nobody is chased, a heavy hit only fells him
    ToolPunishment = 1 << 9,        // Anger
    ComputerCapture = 1 << 10,      // Anger
    WardrobeCapture = 1 << 11,      // Anger
    SpoiledSoup = 1 << 12,          // Home
    FoodPoisoning = 1 << 13,        // Home, then also Toilet
    FrozenSeat = 1 << 14,           // Toilet
    BathBurn = 1 << 15,             // Anger
    Dog = 1 << 16,
    Rocket = 1 << 17,
    SnowmanKnockout = 1 << 18,
    CarTheft = 1 << 19,             // Garage, when the boy only sits in the parked car
    RadioReturn = 1 << 20,          // Garage, once he is dressed
    PrankInspection = 1 << 21,      // Laptop
    GateInspection = 1 << 22,
    LadderPull = 1 << 23,           // Anger
    BeltCapture = 1 << 24,          // Anger, or CarTheft

    Angry = Anger | Knockdown,
}
