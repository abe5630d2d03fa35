/*
 * Carries the run from an accepted ending, through an optional film, to the result sheet.
 * TryCompleteSnowmanEnding claims the ending and either starts the film or goes straight to
 * CommitEnding. While the film runs, Frame watches for its end and calls FinishCutscene, which
 * gives back the view, tells the listeners and commits. The flags endingCommitted, finishing and
 * ownsCutscene keep these steps from running twice when one sets off another.
 */
namespace Zumel.Snowman;

// The ending, and the hand-over to its film.
public partial class SnowmanKnockoutSequence
{
    /// <summary>The film, switched off until its time. Without one the result sheet opens at once.</summary>
    public SceneObject? cutsceneObject;
    public bool alignCutsceneToDad = true;          // the film is put where the snowman stands
    public bool hideGameplayActors = true;
    public Signal onCutsceneStarted = new();
    public Signal onCutsceneFinished = new();

    /// <summary>
    /// Holds only parts that were on when the film took them, so giving them back does not switch
    /// on what was already off.
    /// </summary>
    private readonly List<Component> switchedOff = [];      // for the film: the two figures, the boy's eye and ear
    private CinematicScope? cinematic;
    /// <summary>
    /// True while there is a film to undo; ReleasePresentation does nothing without it.
    /// </summary>
    private bool ownsCutscene;
    private bool finishing;
    /// <summary>
    /// Bars another blow or ending, and tells the finally in Strike to leave the state to the
    /// ending.
    /// </summary>
    private bool endingCommitted;

    /// <summary>
    /// Matches by the camera: the inventory whose view lies below this player. Null when there is
    /// none.
    /// </summary>
    public static PlayerInventory? FindInventory(Controller player) =>
        Scenes.FindAll<PlayerInventory>().Find(inventory => inventory.View is { } view && view.Object.IsBelow(player.Object));

    public bool TryCompleteSnowmanEnding(LivingSnowmanCompanion? companion)
    {
        if (!IsActive || endingCommitted || !companion.Alive || !IsBoyFree(companion)) return false;
        if (cutsceneObject.Alive && Object.IsBelow(cutsceneObject)) return false;       // the film's end would switch this off
        // Asked last, when all else is in order, because nothing after it can refuse the ending.
        if (GameRunState.Active is not { } run || !run.TryEscape(EndingId.LivingSnowman)) return false;

        // Must come before the strike is stopped, since Strike's finally reads it to choose the
        // state and whether the father recovers.
        endingCommitted = true;
        strikeRoutine?.Stop();
        Snowman = companion;
        companion.Stop();
        var inventory = FindInventory(Player!);
        // A boy without an inventory still gets the film. An inventory that refuses the lock means
        // no film, and the ending is committed at once.
        if (cutsceneObject.Alive && (inventory == null || inventory.TryLockInteractions(this)))
        {
            cinematic = new(Player!, inventory, this, cutsceneObject);
            run.BeginEndingCutscene();
            StartAuthoredCutscene(cutsceneObject, companion.Object, cinematic.Camera);
        }
        else CommitEnding();
        return true;
    }

    private void StartAuthoredCutscene(SceneObject film, SceneObject snowman, Camera? eye)
    {
        state = SequenceState.AuthoredCutscene;
        if (alignCutsceneToDad) film.Place(snowman.Position, snowman.Rotation);
        if (hideGameplayActors)
        {
            if (dad.Alive) HideModels(dad.Object, film);
            HideModels(snowman, film);
        }
        // The boy's camera goes off only if the film brings an enabled one, or nothing would draw
        // the scene. His ear follows the same rule, within this one.
        if (eye != null && HasEnabled<Camera>(film))
        {
            SwitchOff(eye);
            if (HasEnabled<Ear>(film)) SwitchOff(eye.Get<Ear>());
        }
        // Set before the film is switched on, so a film that ends at that very moment can still be
        // undone.
        ownsCutscene = true;
        film.IsEnabled = true;
        // Switching the film on may already have finished it; then its start is not announced.
        if (state == SequenceState.AuthoredCutscene) onCutsceneStarted.Call();
    }

    /// <summary>
    /// Looks among inactive objects too, because the film is still switched off when this is asked.
    /// </summary>
    private static bool HasEnabled<T>(SceneObject film) where T : Component => film.AllBelow<T>(inactiveToo: true).Exists(part => part.IsEnabled);

    private void HideModels(SceneObject actor, SceneObject film)
    {
        // Figures that belong to the film stay visible, even where they hang below the actor.
        foreach (var visual in actor.AllBelow<Visual>(inactiveToo: true))
            if (!visual.Object.IsBelow(film)) SwitchOff(visual);
    }

    private void SwitchOff(Component? part)
    {
        if (part is not { IsEnabled: true }) return;
        part.IsEnabled = false;
        switchedOff.Add(part);
    }

    /// <summary>A film that is gone, or lies under the result sheet, is over.</summary>
    protected override void Frame()
    {
        if (state != SequenceState.AuthoredCutscene || !ownsCutscene) return;
        var isSheetOpen = GameRunState.Active?.Get<RunPresentation>() is { ResultsVisible: true };
        if (isSheetOpen || cutsceneObject is not { Alive: true, IsActive: true }) FinishCutscene();
    }

    /// <summary>With <paramref name="keepFinalShot"/> the film's last picture stays under the result sheet.</summary>
    public void FinishCutscene(bool keepFinalShot = false)
    {
        // Finishing needs a committed ending and happens once. A listener that calls back in here
        // meets the finishing flag.
        if (!endingCommitted || finishing || state == SequenceState.Finished || Scenes.IsUnloading) return;
        finishing = true;
        try
        {
            // With the final shot kept, the film, the hidden parts and the hold on the boy stay as
            // they are until ReleaseCompanion lets them go.
            if (!keepFinalShot) ReleasePresentation();
            onCutsceneFinished.Call();
            CommitEnding();
        }
        finally
        {
            finishing = false;
        }
    }

    public void ResumeGameplay() => FinishCutscene();
    public void CompleteSnowmanEnding() => FinishCutscene();

    private void CommitEnding()
    {
        state = SequenceState.Finished;
        // A lock under this sequence's own name, so the boy stays held after the film's scope is
        // disposed.
        Player?.SetCinematicLock(true, this);
        GameRunState.Active?.ShowEndingStatistics();
    }

    private void ReleasePresentation()
    {
        if (!ownsCutscene) return;
        // Cleared first, so a call set off by switching the film off returns at once.
        ownsCutscene = false;
        cutsceneObject.IfAlive?.IsEnabled = false;
        foreach (var part in switchedOff) part.IfAlive?.IsEnabled = true;
        switchedOff.Clear();
        cinematic?.Dispose();
        cinematic = null;
    }
}
