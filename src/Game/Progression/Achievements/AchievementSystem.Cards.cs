/*
 * Shows achievements and progress notices one at a time on a popup card. Enqueue lines up
 * achievement numbers, and UpdatePresentation starts the ProcessQueue routine when something
 * waits; the routine fills the card, animates it and pauses before the next. EnqueueProgress
 * breaks in by stopping that routine and starting a new one with its notice first. They share
 * showingId, the achievement now on the card, or -1. BuildPopup has to run before a card can be
 * shown.
 */
namespace Zumel.Progression;

// The cards: who waits, and how one comes and goes. Their time passes only while they can be seen.
public sealed partial class AchievementSystem
{
    private const float SecondsBetween = 0.1f;
    private const float ShortestPhase = 0.01f;  // s
    private const float Slide = 10;             // canvas units
    private const int Trophy = 20;              // the symbol of a notice without a picture

    public readonly record struct ProgressNotice(string title, string summary, Sprite? icon);

    private enum Phase { FadeIn, Hold, FadeOut }

    public float fadeInTime = 0.2f;
    public float showTime = 2.2f;
    public float fadeOutTime = 0.2f;
    public Sprite?[] icons = [];                // by number, in place of the symbols
    public SoundClip? unlockSound;
    public Speaker? audioSource;
    public float soundVolume = 0.28f;

    private readonly Queue<int> queue = [];
    /// <summary>
    /// The same numbers as in queue, kept to refuse duplicates, so both have to change together.
    /// </summary>
    private readonly HashSet<int> queued = [];
    private readonly Queue<ProgressNotice> progressQueue = [];
    /// <summary>
    /// Achievements whose sound has played. ClearPresentation leaves it alone, so a card that comes
    /// a second time is silent.
    /// </summary>
    private readonly HashSet<int> sounded = [];
    private AchievementPopupView popup = null!;
    private Routine? presentation;
    private int showingId = -1;                 // also -1 while a notice shows
    private LangController? popupLanguageController;
    private LangController.Language? popupLanguage;

    public AchievementPopupView Popup => popup;
    public int ShowingId => showingId;
    /// <summary>
    /// Counts waiting achievements only, neither notices nor the card now showing.
    /// </summary>
    public int PendingNotifications => queue.Count;

    private bool HasWork => queue.Count + progressQueue.Count > 0 && InNotificationScene;

    /// <summary>A card with any title. It goes before the achievements.</summary>
    public static bool ShowProgressNotification(string title, string summary, Sprite? icon)
    {
        if (!Instance.Alive) Resources.Load<SceneObject>(Template)?.Spawn(default, Quaternion.Identity);
        // Asked again, because the template just spawned may have supplied the instance.
        if (Instance.Alive) return Instance.EnqueueProgress(title, summary, icon);
        Log.Warn($"The notification template \"{Template}\" is missing.");
        return false;
    }

    private void BuildPopup()
    {
        popup = AchievementPopupView.Create(Object);
        HidePopup();
        unlockSound ??= Resources.Load<SoundClip>("sounds/AchievementDing");
        if (unlockSound != null) audioSource ??= Object.Add<Speaker>();
        if (audioSource == null) return;
        audioSource.PlaysAtStart = false;
        audioSource.Space = 0;
        audioSource.IgnoresPause = true;
    }

    private void Enqueue(int number)
    {
        // The order matters: Add comes last, so a refused number is not left behind in queued,
        // where it would block later attempts.
        if (AchievementCatalog.Valid(number) && number != showingId && queued.Add(number)) queue.Enqueue(number);
    }

    /// <summary>Only the newest notice waits. An achievement that it pushes aside comes again later.</summary>
    public bool EnqueueProgress(string title, string summary, Sprite? icon)
    {
        if (!InGameplay || !popup.Alive) return false;
        // Remembered before HidePopup sets showingId to -1. After that, Enqueue accepts the
        // interrupted number, and refuses -1 when no achievement was showing. With 7 on the card
        // and 9 waiting, the order becomes notice, 9, 7.
        var interrupted = showingId;
        presentation?.Stop();
        HidePopup();
        Enqueue(interrupted);
        progressQueue.Clear();
        progressQueue.Enqueue(new(title, summary, icon));
        presentation = Run(ProcessQueue());
        return true;
    }

    private void UpdatePresentation()
    {
        var texts = LangController.instance;
        var isOtherLanguage = texts != popupLanguageController || texts?.currLang != popupLanguage;
        // Notices are left out, as their titles do not come from the catalog.
        if (showingId >= 0 && isOtherLanguage) RefreshPopupText();
        // The pattern also matches null, so it covers both the first start and a routine that has
        // ended.
        if (presentation is not { IsRunning: true } && HasWork) presentation = Run(ProcessQueue());
    }

    private Steps ProcessQueue()
    {
        // The frame's delay lets everything queued in the same frame arrive before the first card
        // is chosen.
        yield return Wait.Frame;
        while (HasWork)
        {
            // Nothing is taken from the queues while the card cannot be seen.
            if (!popup.CanShow)
            {
                yield return Wait.Frame;
                continue;
            }
            if (progressQueue.TryDequeue(out var notice)) ShowProgressPopup(notice);
            else ShowPopup(queue.Dequeue());
            yield return Wait.For(AnimatePopup());
            yield return Wait.RealSeconds(SecondsBetween);
        }
    }

    private void ShowPopup(int number)
    {
        queued.Remove(number);
        // Must be set before RefreshPopupText, which uses it as an index. It also takes over from
        // queued in refusing the same number.
        showingId = number;
        RefreshPopupText();
        if (sounded.Add(number)) audioSource?.PlayOnce(unlockSound, soundVolume);
        popup.SetIcon(number, icons.ElementAtOrDefault(number));
    }

    private void ShowProgressPopup(ProgressNotice notice)
    {
        showingId = -1;
        popup.Title.Text = notice.title;
        popup.SetIcon(Trophy, notice.icon);
    }

    private void RefreshPopupText()
    {
        popupLanguageController = LangController.instance;
        popupLanguage = popupLanguageController?.currLang;
        popup.Title.Text = AchievementCatalog.Entries[showingId].Title;
    }

    private Steps AnimatePopup()
    {
        popup.Card.Object.IsEnabled = true;
        yield return Wait.For(AnimatePhase(fadeInTime, Phase.FadeIn));
        yield return Wait.For(AnimatePhase(showTime, Phase.Hold));
        yield return Wait.For(AnimatePhase(fadeOutTime, Phase.FadeOut));
        // A stopped routine never gets here, which is why EnqueueProgress and ClearPresentation
        // hide the card themselves.
        HidePopup();
    }

    private Steps AnimatePhase(float duration, Phase phase)
    {
        // Keeps a time of zero from dividing by zero below.
        duration = MathF.Max(duration, ShortestPhase);
        for (var elapsed = 0f; elapsed < duration && InNotificationScene;)
        {
            if (popup.CanShow)
            {
                // Time counts only in frames where the card can show, and in real time. Leaving
                // the notification scene ends the phase early.
                elapsed += Time.RealDelta;
                var eased = Maths.Smooth(elapsed / duration);
                // At eased = 0.25 the card gets a strength of 0.25 and an offset of 7.5 units.
                // Fading out changes only the strength.
                if (phase == Phase.FadeIn) popup.Present(eased, Slide * (1 - eased));
                else popup.Present(phase == Phase.Hold ? 1 : 1 - eased, 0);
            }
            yield return Wait.Frame;
        }
    }

    private void HidePopup()
    {
        showingId = -1;
        if (!popup.Alive) return;
        popup.Present(0, 0);
        popup.Card.Object.IsEnabled = false;
    }

    private void ClearPresentation()
    {
        // Routines stop first, so none goes on with a queue that has been emptied.
        StopRoutines();
        queue.Clear();
        queued.Clear();
        progressQueue.Clear();
        HidePopup();
        audioSource.IfAlive?.Stop();
    }
}
