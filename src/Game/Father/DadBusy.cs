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

    // Episodes.
    Anger = 1 << 7,
    Knockdown = 1 << 8,
    ToolPunishment = 1 << 9,
    ComputerCapture = 1 << 10,
    WardrobeCapture = 1 << 11,
    SpoiledSoup = 1 << 12,
    FoodPoisoning = 1 << 13,
    FrozenSeat = 1 << 14,
    BathBurn = 1 << 15,
    Dog = 1 << 16,
    Rocket = 1 << 17,
    SnowmanKnockout = 1 << 18,
    CarTheft = 1 << 19,
    RadioReturn = 1 << 20,
    PrankInspection = 1 << 21,
    GateInspection = 1 << 22,
    LadderPull = 1 << 23,
    BeltCapture = 1 << 24,

    Angry = Anger | Knockdown,
}
