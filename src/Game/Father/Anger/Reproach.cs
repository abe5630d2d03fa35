namespace Zumel.Leisure;

/// <summary>
/// Tells the boy why his father is after him, and what helps: as he sets out, again in a long chase, and below the notice after a
/// capture. Whom he lets be reads how he does better. In between, a boy who shovels reads how far he is from peace.
/// </summary>
internal sealed class Reproach(DadLeisureAI dad)
{
    private const float ReadingSeconds = 4;
    private const float LeastReading = 2.5f;        // seconds: to read it and to run
    private const float RepeatSeconds = 8;

    private readonly CachedText<int> cooling = new(cleared => $"Вуня остывает: {cleared}/{PathWorkTruce.BlocksForPeace}");
    private readonly CachedText<Grievance> line = new(GrievanceWords.Alarm);
    private readonly CachedText<Grievance> lesson = new(GrievanceWords.Lesson);
    private readonly CachedText<Grievance> reason = new(GrievanceWords.Reason);
    private float unread;                       // seconds for which the boy must still have the line before his eyes
    private string shown = "";                  // the last line that he had before his eyes
    private double toldAt;
    private double repeatAt = double.PositiveInfinity;
    private bool isComing;                      // for the boy, and not only looking round for him
    private ReasonLine? board;

    /// <summary>Whoever clears the screen while the boy can still act leaves it there.</summary>
    public Canvas Canvas { get; private set; } = null!;

    public Grievance Why { get; private set; }

    /// <summary>When the line was last to be read.</summary>
    public double SeenAt { get; private set; } = double.NegativeInfinity;

    /// <summary>The boy has had the time to read why.</summary>
    public bool IsRead => SeenAt - toldAt > LeastReading;

    /// <summary>
    /// As he comes. While he does not know where to look, or has let the boy be, there is nothing to run from. As long as he is only
    /// getting up or stamps his feet, nobody knows which it will be, and the boy reads just the reason.
    /// </summary>
    public string Line =>
        Why == Grievance.Late && dad.careDirector is { CanHandOver: true } ? GrievanceWords.BringIt
        : isComing ? line.Of(Why)
        : dad.aggressive && !dad.Anger.chasing ? reason.Of(Why)
        : lesson.Of(Why);

    /// <summary>The same for a boy who has been caught: there is nothing left to run from.</summary>
    public string LineOnceCaught => GrievanceWords.Lesson(Why);

    private bool IsAfterBoy => dad.aggressive || dad.carEscapeBusy || dad.Stomp.ThreatensBoy || dad.Slap.CanBoyRun;

    /// <summary>The chase is over before the boy could read the line again.</summary>
    private bool IsAboutToGiveUp => dad.Anger is { chasing: true, aggressionTimeLeft: < ReadingSeconds };

    public void SetUp()
    {
        var root = Scenes.Active.Create("Reproach");
        root.Layer = GameplayHudTheme.Layer;
        Canvas = root.Add(new Canvas { Order = CanvasOrder.Hud, CatchesPointer = false });
        board = new(GameplayHudTheme.SafeRect("Safe area", Canvas));
    }

    /// <summary>He sets out, or has a new reason to run on.</summary>
    public void Begin(Grievance why)
    {
        if (why != Why || Time.Since(SeenAt) > ReadingSeconds) toldAt = Time.Now;
        Why = why;
        unread = ReadingSeconds;
        isComing &= dad.aggressive;                 // else he has not set out yet
        MechanicsJournalHUD.Active?.Close();        // the boy must see him come, and read why
    }

    /// <summary>In a line of its own, so that neither a prompt nor busy hands hide it.</summary>
    public void Tick()
    {
        if (!IsAfterBoy)
        {
            toldAt = Time.Now;                      // reading about the last chase does not count for the next
            if (isComing) unread = ReadingSeconds;  // who has got away reads how he does better
            isComing = false;
        }
        if (dad.Stomp.IsSettled) FallSilent();
        if (IsAfterBoy && !IsAboutToGiveUp && unread <= 0 && Time.Now >= repeatAt) unread = ReadingSeconds;
        var isBoyReading = IsBoyReading && Canvas.IsEnabled;
        var text = isBoyReading ? Text() : "";
        if (text == "") board?.Hide();
        else board?.Show(text, isAlarm: isComing || text == GateInspection.Warning);
        if (isBoyReading || !IsAfterBoy) CountDown();       // an old reason does not wait
    }

    private string Text()
    {
        if (IsAfterBoy && !isComing && (dad.carEscapeBusy || dad.Memory.KnowsWhereToGo))
        {
            isComing = true;
            if (unread <= 0) unread = ReadingSeconds;           // so far there was nothing to run from
        }
        if (!IsAfterBoy && dad.GateInspection.WarnsBoy) return GateInspection.Warning;
        if (unread > 0)
        {
            SeenAt = Time.Now;
            if (Line != shown) unread = MathF.Max(unread, LeastReading);
            return shown = Line;
        }
        if (IsAfterBoy) return dad.Truce.IsBegun ? cooling.Of(dad.Truce.WitnessedCount) : "";
        return dad.SnowManners.ReadTally();
    }

    private void CountDown()
    {
        if (unread <= 0) return;
        unread -= Time.Delta;
        if (unread <= 0) repeatAt = Time.Now + RepeatSeconds;
    }

    /// <summary>The boy has put it right, or reads it below the notice of his capture.</summary>
    public void FallSilent()
    {
        unread = 0;
        repeatAt = double.PositiveInfinity;
        isComing = false;
        board?.Hide();
    }

    /// <summary>At the wheel and on the ground too, until his father has him. With the journal open the line waits: there is no room for both.</summary>
    private bool IsBoyReading
    {
        get
        {
            var standsStill = Time.Scale <= 0 || GameRunState.IsRunOver;
            if (standsStill || MechanicsJournalHUD.IsShowing || Controller.instance is not { } boy) return false;
            var isAtWheel = boy.Get<PlayerInventory>() is { IsInVehicleSeat: true } || dad.carEscapeBusy && dad.Phase != DadPhase.Slapping;
            var isFelled = IsAfterBoy && PlayerBootKnockdown.Down(boy);
            return !boy.IsInCinematic || isAtWheel || isFelled;
        }
    }
}
