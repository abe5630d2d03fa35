namespace Zumel.Pranks;

// What the screen shows, and the father's discovery of it.
public partial class ComputerPrank
{
    private sealed record FlipBook(Texture? Frames, int Columns, int Rows, int Count, float FramesPerSecond);

    private FlipBook? tanks;
    private FlipBook? pelduga;
    private FlipBook? error;
    private bool reactionHandled;
    private bool dadGame;
    private bool dadInspecting;

    /// <summary>Something was done to the laptop that he has not seen yet.</summary>
    public bool PendingReaction => Sabotage != ComputerSabotage.None && !reactionHandled;

    /// <summary>Once he has found out, he is done with the laptop for this run.</summary>
    public bool DadMayVisit => Sabotage == ComputerSabotage.None || !reactionHandled && !dadGame && !dadInspecting;

    public bool DadPlayingPelduga => dadGame;

    public void BeginDadGame() => dadGame = Sabotage == ComputerSabotage.PeldugaInstalled && !reactionHandled;
    public void EndDadGame() => dadGame = false;

    public void BeginDadInspection()
    {
        dadInspecting = true;
        deletedTanksError ??= Resources.Load<Texture>("pictures/TanksDeletedError");
    }

    public void EndDadInspection() => dadInspecting = false;

    /// <summary>The sabotage counts against his mood, once.</summary>
    public void CompleteDadVisit()
    {
        if (!PendingReaction) return;
        reactionHandled = true;
        dadGame = false;
        var kind = Sabotage == ComputerSabotage.TanksDeleted ? MoodEventKind.ComputerTanksDeleted : MoodEventKind.ComputerPeldugaInstalled;
        dad.Mood.Director?.Record(kind, dad.Mood.Director.NextIncident("computer_sabotage"));
    }

    private void RefreshDisplay()
    {
        if (laptop.display is not { } film) return;
        var showsError = dadInspecting && Sabotage == ComputerSabotage.TanksDeleted;
        var showsResult = Sabotage != ComputerSabotage.None && !dadGame && !showsError;
        var showsDesktop = showsResult || SessionActive && !showingNote;
        desktop.Object.IsEnabled = showsDesktop && film.Object.IsEnabled;
        var isInstalling = selected == ComputerSabotage.PeldugaInstalled;
        if (showsResult) desktop.SetPhase(ComputerScreenPhase.Closed, Sabotage, WorkProgress, isInstalling);
        else if (IsLooking) desktop.SetPhase(Phase, Sabotage, WorkProgress, isInstalling);      // while he leaves, it stays as it was

        tanks ??= new(film.frames, film.columns, film.rows, film.frameCount, film.framesPerSecond);
        var book = showsError ? error ??= new(deletedTanksError, Columns: 1, Rows: 1, Count: 1, FramesPerSecond: 0.1f)
            : dadGame ? pelduga ??= new(peldugaFrames, Columns: 10, Rows: 12, Count: 120, FramesPerSecond: 10)
            : tanks;
        if (book.Frames != film.frames)
        {
            film.Configure(book.Frames, book.Columns, book.Rows, book.Count, book.FramesPerSecond);
            if (dadGame) film.CutTo(book.Frames);       // as a scene it keeps time with the song of the pie, seen or not
        }

        var isFrozen = Repair is { Infected: true, IsShowingTanks: false };
        film.playing = laptop.IsOpen && !showsDesktop && !showsError && !isFrozen;
        film.screen!.IsHidden = showsDesktop || Repair is { CoversScreen: true };
    }
}
