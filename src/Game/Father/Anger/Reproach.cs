namespace Zumel.Leisure;

/// <summary>
/// Tells the boy why his father is after him, and what helps. It has a line of its own, so that neither a prompt nor busy hands hide
/// it. What is new there stands for four seconds before his eyes, and in a long chase it comes again. In between he reads how far he
/// is with his shovelling.
/// </summary>
internal sealed class Reproach(DadLeisureAI dad)
{
    private const float ReadingSeconds = 4;
    private const float LeastReading = 2.5f;    // seconds: to read it and to run
    private const float PauseSeconds = 8;       // until it comes again

    private enum Danger
    {
        None,                                   // he lets the boy be, or has no idea where he is
        Unclear,                                // he is still getting up, or stamps his feet
        Coming,
    }

    private readonly CachedText<(Grievance Why, Danger Danger)> line = new(told => told.Danger switch
    {
        Danger.None => GrievanceWords.Lesson(told.Why),
        Danger.Unclear => GrievanceWords.Reason(told.Why),
        _ => GrievanceWords.Alarm(told.Why),
    });

    private Danger danger;
    private float secondsLeft;                  // for which the line still stands; below zero it pauses
    private float secondsRead;                  // for which the boy has had this reason before his eyes, in this chase
    private bool couldRead;
    private ReasonLine? board;

    /// <summary>Whoever clears the screen while the boy can still act leaves it there.</summary>
    public Canvas Canvas { get; private set; } = null!;

    /// <summary>None when there is nothing to tell.</summary>
    public Grievance Why { get; private set; }

    public string Line => Why switch
    {
        Grievance.Late when dad.careDirector is { CanHandOver: true } => GrievanceWords.BringIt,
        _ when danger == Danger.None && CouldDoNothingBetter => IsAfterBoy ? GrievanceWords.Reason(Why) : GrievanceWords.GotAway,
        _ => line.Of((Why, danger)),
    };

    /// <summary>The same for a boy who has been caught.</summary>
    public string LineOnceCaught => GrievanceWords.Lesson(Why);

    /// <summary>The boy has had the time to read why.</summary>
    public bool IsRead => secondsRead > LeastReading;

    /// <summary>He ran from a prank, or cleared path before an ill-humoured father.</summary>
    private bool CouldDoNothingBetter => Why == Grievance.Prank || Why == Grievance.Mood && dad.Truce.WitnessedCount > 0;

    private bool IsAfterBoy => dad.IsAggressive || dad.Is(DadBusy.CarTheft) || dad.Stomp.ThreatensBoy || dad.Slap.CanBoyRun;

    /// <summary>The chase is over before the boy could read the line again.</summary>
    private bool IsAboutToGiveUp => dad.Anger is { chasing: true, aggressionTimeLeft: < ReadingSeconds };

    /// <summary>With the journal open the line waits: there is no room for both.</summary>
    private bool CanBoyRead => Canvas.IsEnabled && !MechanicsJournalHUD.IsShowing && !GameRunState.IsRunOver;

    public void SetUp()
    {
        var root = Scenes.Active.Create("Reproach");
        root.Layer = GameplayHudTheme.Layer;
        Canvas = root.Add(new Canvas { Order = CanvasOrder.Hud, CatchesPointer = false });
        board = new(GameplayHudTheme.SafeRect("Safe area", Canvas));
    }

    /// <summary>He sets out, has a new reason to run on, or warns the boy first.</summary>
    public void Begin(Grievance why)
    {
        if (why != Why) secondsRead = 0;
        Why = why;
        secondsLeft = ReadingSeconds;
        MechanicsJournalHUD.Active?.Close();    // the boy must see him come, and read why
    }

    /// <summary>The boy has put it right, or reads it below the notice of his capture.</summary>
    public void FallSilent()
    {
        Why = Grievance.None;
        board?.Hide();
    }

    public void Tick()
    {
        if (dad.Stomp.IsSettled) FallSilent();
        var isAfterBoy = IsAfterBoy;
        var before = danger;
        danger = FindDanger();
        var isToRepeat = secondsLeft < -PauseSeconds && isAfterBoy && !IsAboutToGiveUp;
        if (danger != before || isToRepeat) secondsLeft = ReadingSeconds;       // it says something new, or the same once more
        if (!isAfterBoy) secondsRead = 0;

        var warning = dad.GateInspection.WarnsBoy ? GateInspection.Warning : "";
        var canRead = CanBoyRead && warning == "";              // there is room for one of them
        var isMakingPeace = IsRead && dad.Truce.IsBegun;        // he does what helps: told to run, he would leave off
        var isTold = secondsLeft > 0 && Why != Grievance.None && !isMakingPeace;
        if (isTold && canRead && !couldRead) secondsLeft = MathF.Max(secondsLeft, LeastReading);    // what is left of it may be a mere flash
        couldRead = canRead;
        var text = !CanBoyRead ? ""
            : !canRead ? warning
            : isTold ? Line
            : isAfterBoy ? dad.Truce.Tally : dad.SnowManners.ReadTally();
        if (text == "") board?.Hide();
        else board?.Show(text, isAlarm: danger == Danger.Coming || text == warning);

        if (canRead && isTold) secondsRead += Time.Delta;
        if (canRead || !isAfterBoy) secondsLeft -= Time.Delta;      // what is over does not wait for him
    }

    private Danger FindDanger()
    {
        if (!IsAfterBoy) return Danger.None;
        var knowsWhere = dad.Is(DadBusy.CarTheft) || dad.Memory.KnowsWhereToGo;
        if (knowsWhere || danger == Danger.Coming) return Danger.Coming;        // once he comes, he comes until he lets the boy be
        return dad.IsAggressive && !dad.Anger.chasing ? Danger.Unclear : Danger.None;
    }
}
