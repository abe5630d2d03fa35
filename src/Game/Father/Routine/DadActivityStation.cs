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
    public float chairSlideTravel;                  // 0: it never moves
    public float laptopSeatTravel = 0.55f, laptopSlideSeconds = 1.1f;
    public float laptopChairApproachClearance, laptopSeatedChairClearance = 0.14f, laptopStandForwardTravel = 0.18f;

    public bool CanPlanVisit => available && IsActive;
    public bool IsAvailable => CanPlanVisit && (foodReady || activity is not (DadActivityKind.Borscht or DadActivityKind.Shashlik));
}
