using Zumel.Pranks;

namespace Zumel.Leisure;

/// <summary>A place where he does one kind of thing, with its seat and its props.</summary>
public class DadActivityStation : Component
{
    public DadActivityKind activity;
    public bool available = true, foodReady = true;
    public SceneObject? approach;                   // where he walks to
    public SceneObject? pose;                       // where and how he sits
    public SceneObject? preparation;                // where he fetches his food
    public SceneObject[] route = [];                // passed on the way to the approach

    public float enterSeconds = 1.6f, exitSeconds = 1.8f;
    public SceneObject? seatFurniture;              // a chair that moves with him
    public float laptopSeatTravel = 0.55f;          // between the desk and pulled back
    public float laptopSlideSeconds = 1.1f;
    public float laptopChairApproachClearance;      // further back while he sits down or gets up
    public float laptopSeatedChairClearance = 0.14f;    // behind the chair's place at the desk
    public float laptopStandForwardTravel = 0.18f;  // he stands this far before the pulled-out seat

    private Vector3? chairAtRest;

    public bool CanPlanVisit => available && IsActive && (activity != DadActivityKind.LaptopTanks || ComputerPrank.Active is not { DadMayVisit: false });
    public bool IsAvailable => CanPlanVisit && (foodReady || activity is not (DadActivityKind.Borscht or DadActivityKind.Shashlik));

    /// <summary>The chair stands ready, pulled back from the desk.</summary>
    public void PrepareSeat() => MoveChair(laptopSeatTravel + laptopSeatedChairClearance + laptopChairApproachClearance);

    /// <summary>0 at the desk, 1 pulled back.</summary>
    public void SetLaptopSeatOffset(float back) => MoveChair(laptopSeatedChairClearance + Math.Clamp(back, 0, 1) * laptopSeatTravel);

    private void MoveChair(float back)
    {
        if (!seatFurniture.Alive || pose is not { } seat) return;
        chairAtRest ??= seatFurniture.Position;
        seatFurniture.Position = chairAtRest.Value - seat.Forward * back;
    }
}
