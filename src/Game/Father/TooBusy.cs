namespace Zumel.Leisure;

/// <summary>
/// Who may break in on the father: a line for each who comes. It is true while he is too busy for that, and names all that he will
/// not be torn from. Where several things hold at once, as his anger and a slap, one that is named is enough. An episode that no line
/// names is broken off by everything but a request, so whoever adds one to <see cref="DadBusy"/> goes through them all.
/// </summary>
internal sealed class TooBusy(DadLeisureAI dad)
{
    /// <summary>Something has him in its power.</summary>
    private const DadBusy Overpowered = DadBusy.Dog | DadBusy.Rocket | DadBusy.SnowmanKnockout;

    /// <summary>Hardly anybody breaks in on these. The lines without this word still may, as for his car he leaves most of them.</summary>
    private const DadBusy PlaysOut = Overpowered | DadBusy.FoodPoisoning | DadBusy.FrozenSeat | DadBusy.BathBurn
        | DadBusy.ComputerCapture | DadBusy.ToolPunishment;

    /// <summary>A visit, or the way there. At his laptop he only sits.</summary>
    private const DadBusy Absorbed = DadBusy.Home | DadBusy.Toilet | DadBusy.Shashlik | DadBusy.Garage | DadBusy.Bath;

    // What takes hold of him

    public bool ForRocket => SlapsOrFalls || dad.Is(PlaysOut | DadBusy.CarTheft | DadBusy.Knockdown);

    public bool ForSnowman => SlapsOrFalls || dad.Phase == DadPhase.BreakingOff || dad.Is(PlaysOut | DadBusy.CarTheft | Absorbed);

    /// <summary>It gets him on his way to a visit, to his car, or after the boy.</summary>
    public bool ForDog => dad.Is(PlaysOut | DadBusy.SpoiledSoup) || dad.CareDeliveryBusy
        || dad.Is(Absorbed) && !IsOnHisWay
        || dad.Is(DadBusy.Angry) && dad.Phase is not (DadPhase.Chasing or DadPhase.Searching)
        || dad.Theft is { CarEscapePreparing: true } or { carEscapeCapturing: true };

    public bool ForStolenCar => dad.IsSlapping || dad.Is(Overpowered);

    // What the boy does

    /// <summary>To mind what he sees. In anger he is after the boy already.</summary>
    public bool ForMischief => dad.Is(PlaysOut | DadBusy.CarTheft | DadBusy.Angry);

    public bool ForLaptopUser => dad.Is(DadBusy.Angry | DadBusy.CarTheft | DadBusy.Dog | DadBusy.FoodPoisoning);

    /// <summary>To mind what he hears.</summary>
    public bool ForCarMusic => ForMischief || dad.CareDeliveryBusy || dad.Is(DadBusy.PrankInspection);
    public bool ForCrowbar => ForMischief || dad.CareDeliveryBusy || dad.Is(DadBusy.SpoiledSoup | DadBusy.GateInspection);
    public bool ForGateNoise => ForCrowbar || dad.Is(Absorbed) || dad.Body.Seated || dad.CurrentOutfit != DadOutfit.Winter;

    /// <summary>To mind what is done to him, as with a snowball. In anger it makes the chase longer.</summary>
    public bool ForProvocation => ForIntruder || dad.Is(DadBusy.FoodPoisoning);

    /// <summary>To mind who disturbs him in the outhouse.</summary>
    public bool ForIntruder => dad.Is(Overpowered | DadBusy.CarTheft | DadBusy.FrozenSeat);

    // What he asks, and is asked

    public bool ForErrands => dad.Is(DadBusy.Rocket | DadBusy.SnowmanKnockout) || dad.Slap.waitingForSnowman;

    /// <summary>To take what the boy brings. In anger he does so only while he complains that it never came.</summary>
    public bool ForDelivery => ForErrands || dad.CareDeliveryBusy || dad.IsSlapping
        || dad.Is(DadBusy.Dog | DadBusy.CarTheft | DadBusy.FoodPoisoning)
        || dad.Is(DadBusy.Angry) && !dad.CareComplaintActive;

    /// <summary>To take the tool that he has called for.</summary>
    public bool ForTool => dad.IsSlapping || dad.Is(DadBusy.Angry | DadBusy.CarTheft | DadBusy.Dog | DadBusy.FoodPoisoning);

    /// <summary>To begin another visit: for that he leaves only his laptop, and else the request waits.</summary>
    public bool ForRequest => dad.Busy is not (DadBusy.Nothing or DadBusy.Laptop);

    /// <summary>To stop on his way somewhere when such a request comes.</summary>
    public bool ToTurnBack => dad.Is(DadBusy.FoodPoisoning | DadBusy.BathBurn | DadBusy.RadioReturn);

    // What his day and his way do to him

    /// <summary>To let uncleared snow spoil his mood.</summary>
    public bool ForSnow => dad.IsSlapping || dad.Is(DadBusy.FoodPoisoning | DadBusy.BathBurn | DadBusy.Dog);

    /// <summary>To walk as on any day: slower through snow, and with a halt to shout when it lies before the door.</summary>
    public bool ToStroll => dad.Is(DadBusy.Angry | DadBusy.Dog | DadBusy.CarTheft | DadBusy.GateInspection);

    /// <summary>To let a bad mood quicken his motions: these have a pace of their own.</summary>
    public bool ToHurry => dad.CareDeliveryBusy || dad.Is(DadBusy.Angry | DadBusy.Dog | DadBusy.SnowmanKnockout
        | DadBusy.FoodPoisoning | DadBusy.FrozenSeat | DadBusy.SpoiledSoup | DadBusy.GateInspection);

    private bool SlapsOrFalls => dad.Phase is DadPhase.Slapping or DadPhase.Slipping or DadPhase.Knocked;

    private bool IsOnHisWay => dad.Body.agent is { HasPath: true, IsStopped: false } && !Array.Exists(dad.Visits, visit => visit.HoldsHim);
}
