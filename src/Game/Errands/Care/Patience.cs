namespace Zumel.Leisure;

/// <summary>
/// How long he waits for what he has called for. On Easy he allows for the way that the boy has to go, and for a boy who is already
/// on his way with it.
/// </summary>
internal sealed class Patience(DadLeisureAI dad)
{
    private const float FirstTimeSeconds = 15;          // more on Easy, when he first asks for this: the boy doesn't know yet where it lies
    private const float Detours = 1.5f;                 // factor on the straight line, for houses, doors and snow
    private const float Pace = 1.5f;                    // m/s, of a boy who wades through snow and has to look round
    private const float LongestSeconds = 120;           // to which the way may bring it: his day goes on
    private const float OnItsWaySeconds = 30;           // more on Easy, once, for a boy who carries the thing
    private const float AlmostDoneSeconds = 12;         // that he waits beyond the deadline for a boy who is about to finish
    private const float FewSteps = 5;                   // m from him

    private string itemId = "";
    private double began;
    private double deadline;
    private bool isLearning;                            // as long as the boy doesn't know where the thing lies
    private bool hasWaitedOn;

    public static bool IsEasy => GameRunState.Active is { Difficulty: GameDifficulty.Easy };

    public float SecondsRemaining => MathF.Max(0, -Time.Since(deadline));
    public float RemainingFraction => MathF.Min(1, SecondsRemaining / MathF.Max(1, (float)(deadline - began)));

    /// <summary>Nobody is told off one step short of the end. But he does not wait for ever.</summary>
    public bool IsOver => Time.Now >= deadline && !WaitsOn && (Time.Now >= deadline + AlmostDoneSeconds || !IsAlmostDone);

    /// <summary>The boy has done what he could, or could not know better: his father only grumbles.</summary>
    public bool IsForgiving => isLearning || IsEasy && IsCarried;

    public bool IsCarried => itemId != "" && Pockets?.CountItem(itemId) > 0;

    private bool WaitsOn => IsEasy && !hasWaitedOn && IsCarried;

    /// <summary>He has come, with the thing in his hand if one is wanted.</summary>
    private bool IsAlmostDone => Pockets is { } pockets && (itemId == "" || pockets.SelectedItem?.ItemId == itemId)
        && Vector3.Distance(pockets.Object.Position, dad.Body.Position) < FewSteps;

    private static PlayerInventory? Pockets => Controller.instance?.Get<PlayerInventory>();

    /// <summary>On Easy the first errand of each kind shows the boy where things lie. He has longer for it, and nobody comes after him.</summary>
    public static bool IsToLearn(bool isFirstTime) => isFirstTime && IsEasy;

    /// <param name="limit">In seconds, for a boy who has no way to go.</param>
    /// <param name="itemId">What he has to bring; empty when he has to go and do something.</param>
    /// <param name="place">Where that lies, or is to be done.</param>
    public void Begin(float limit, string itemId, Vector3 place, bool isFirstTime)
    {
        this.itemId = itemId;
        isLearning = IsToLearn(isFirstTime);
        hasWaitedOn = false;
        began = Time.Now;
        if (isLearning) limit += FirstTimeSeconds;
        if (IsEasy) limit = MathF.Max(limit, MathF.Min(limit + SecondsOfWay(place), LongestSeconds));
        deadline = began + limit;
    }

    private float SecondsOfWay(Vector3 place)
    {
        if (Controller.instance is not { } boy) return 0;
        var start = boy.Object.Position;
        var father = dad.Body.Position;
        var way = IsCarried ? Vector3.Distance(start, father) : Vector3.Distance(start, place) + Vector3.Distance(place, father);
        return way * Detours / Pace;
    }

    /// <summary>The clock stands still for a frame.</summary>
    public void Hold() => deadline += Time.Delta;

    /// <summary>Time is up, and the boy has the thing already: the clock starts again.</summary>
    public void WaitOn()
    {
        if (Time.Now < deadline || !WaitsOn) return;
        hasWaitedOn = true;
        deadline = Time.Now + OnItsWaySeconds;
    }
}
