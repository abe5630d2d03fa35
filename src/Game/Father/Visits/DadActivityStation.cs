namespace Zumel.Leisure;

/// <summary>A place where he does one kind of thing, with its seat and its props.</summary>
public class DadActivityStation : Component
{
    public DadActivityKind activity;
    public bool available = true;
    public bool foodReady = true;
    public SceneObject? approach;       // where he walks to
    public SceneObject? pose;           // where and how he sits
    public SceneObject? preparation;    // where he fetches his food
    public SceneObject? emptyServingPlate;      // where his bowl stands beside the pot
    public SceneObject? tableMeal;              // where it stands on the table
    public SceneObject[] route = [];    // passed on the way to the approach
    public VillageDoor[] doors = [];    // opened as soon as he makes up his mind
    public BrazierCooking? brazier;

    public float enterSeconds = 1.6f;
    public float exitSeconds = 1.8f;
    public float seatingForwardTravel;      // he stands this far before the seat
    public Vector3 heldPosition = new(0.02f, 0.03f, 0.06f);
    public Vector3 heldEuler;               // of a prop in his hand

    // Metres from here on.
    public SceneObject? seatFurniture;                  // a chair that moves with him
    public float chairSlideTravel;                      // how far it is pulled back; with 0 it never moves
    public float laptopSeatTravel = 0.55f;              // between the desk and pulled back
    public float laptopChairApproachClearance;          // further back while he sits down or gets up
    public float laptopSeatedChairClearance = 0.14f;    // behind the chair's place at the desk
    public float laptopStandForwardTravel = 0.18f;      // he stands this far before the pulled-out seat
    public float laptopSlideSeconds = 1.1f;

    private Vector3 chairRestPosition;
    private bool chairBound;

    public bool CanPlanVisit => available && IsActive && !IsLaptopOutOfUse;
    public bool IsAvailable => CanPlanVisit && (foodReady || activity is not (DadActivityKind.Borscht or DadActivityKind.Shashlik));

    private bool IsLaptopOutOfUse => activity == DadActivityKind.LaptopTanks && ComputerPrank.Active is { DadMayVisit: false };
    private float PulledBack => laptopSeatTravel + laptopSeatedChairClearance;

    /// <summary>The brazier tells its station whether there is something to eat.</summary>
    public void ShowBrazier(BrazierCooking grill, bool hasFood)
    {
        brazier = grill;
        foodReady = hasFood;
    }

    /// <summary>Where the chair stands now is its place.</summary>
    public void BindChair()
    {
        if (chairBound || chairSlideTravel <= 0 || !seatFurniture.Alive) return;
        chairBound = true;
        chairRestPosition = seatFurniture.Position;
    }

    /// <summary>The chair stands ready, pulled back from the table.</summary>
    public void PrepareSeat() =>
        MoveChair(activity == DadActivityKind.LaptopTanks ? PulledBack + laptopChairApproachClearance : chairSlideTravel);

    /// <summary>0 at the desk, 1 pulled back.</summary>
    public void SetLaptopSeatOffset(float back) => MoveChair(laptopSeatedChairClearance + Math.Clamp(back, 0, 1) * laptopSeatTravel);

    /// <summary>The chair comes under him as he sits down, and makes way as he gets up.</summary>
    public void MoveLaptopChairTransition(float progress, bool sitting)
    {
        var away = sitting ? 1 - Eased(progress, 0.12f, 0.58f) : Eased(progress, 0.15f, 0.85f);
        MoveChair(PulledBack + laptopChairApproachClearance * away);
    }

    public void MoveSeat(float progress, bool sitting) =>
        MoveChair(chairSlideTravel * (sitting ? 1 - Eased(progress, 0.35f, 0.9f) : Eased(progress, 0.35f, 0.8f)));

    private static float Eased(float progress, float from, float to) => Maths.Smooth((progress - from) / (to - from));

    private void MoveChair(float back)
    {
        BindChair();
        if (chairBound && seatFurniture.Alive && pose.Alive) seatFurniture.Position = chairRestPosition - pose.Forward * back;
    }
}
