namespace Zumel.Progression;

/// <summary>The endings page: a card for each, which opens its hints. <see cref="CollectionPages"/> builds it.</summary>
public class EndingCollectionUI : Component
{
    private const string FrameName = "Ending Frame";
    private const string HintsName = "Open hints";

    public sealed class Card
    {
        public int endingId;
        public Graphic? artwork;
        public SceneObject? hint;               // while it is locked
        public SceneObject? check;              // once it is reached
        public Label? title;
        public Label? description;
        public Label? status;
        public Label? number;
    }

    public Label? unlockedCount;
    public Label? totalCount;
    public Picture? completionBar;
    public Card[] cards = [];

    private LangController.Language? language;
    private bool synced;

    protected override void Enabled()
    {
        AchievementProgressManager.Changed.Add(Refresh);
        Refresh();
    }

    protected override void Disabled() => AchievementProgressManager.Changed.Remove(Refresh);

    protected override void Frame()
    {
        if (!synced || LangController.instance?.currLang != language) Refresh();
    }

    public void Refresh()
    {
        language = LangController.instance?.currLang;
        synced = true;
        var valid = Array.FindAll(cards, card => EndingCatalog.Valid(card.endingId));
        foreach (var card in valid) Show(card);

        var reached = valid.Count(card => AchievementProgressManager.HasEnding(card.endingId));
        completionBar?.Amount = (float)reached / Math.Max(1, valid.Length);
        unlockedCount?.Text = $"{reached}";
        totalCount?.Text = $"{valid.Length}";
    }

    private void Show(Card card)
    {
        var ending = (EndingId)card.endingId;
        var reached = AchievementProgressManager.HasEnding(card.endingId);
        card.hint?.IsEnabled = !reached;
        card.check?.IsEnabled = reached;
        card.title?.Text = reached
            ? EndingCatalog.Title(ending)
            : AchievementCatalog.Text("zumel_ending_unknown", "Неизвестный финал", "Unknown ending");
        card.description?.Text = reached
            ? EndingCatalog.Hint(ending)
            : AchievementCatalog.Text("hints_open_card", "Нажми, чтобы посмотреть подсказки", "Select to view hints");
        card.number?.Text = $"{card.endingId:00}";
        card.status?.Text = reached ? Best(card.endingId) : Hints(card.endingId);
        card.status?.Color = CollectionCardStyle.StatusColor(reached);

        if (card.artwork is not { } artwork) return;
        artwork.Color = reached ? CollectionCardStyle.Gold : CollectionCardStyle.LockedIcon;
        (artwork as AchievementSymbolGraphic)?.achievementId = EndingCatalog.AchievementIndex(ending);
        if (artwork.Above<CollectionCardStyle>() is not { } style) return;
        style.SetState(reached);
        ShowPicture(style, artwork, ending, reached);
        EnsureHintsButton(style, card.endingId);
    }

    private static string Best(int ending) => AchievementProgressManager.BestEndingDifficulty(ending) is >= 0 and var best
        ? string.Format(AchievementCatalog.Text("run_best_difficulty", "Лучшее: {0}", "Best: {0}"),
            EndingCatalog.DifficultyName((GameDifficulty)best))
        : AchievementCatalog.Text("run_legacy_difficulty", "Сложность не записана", "Difficulty not recorded");

    private static string Hints(int ending) =>
        $"{EndingHintsPanel.Caption}  {EndingHintCatalog.Available(ending)}/{EndingHintCatalog.Count(ending)}";

    /// <summary>A reached ending shows its postcard, a locked one a padlock.</summary>
    private static void ShowPicture(CollectionCardStyle style, Graphic artwork, EndingId ending, bool reached)
    {
        if (style.iconPlate is not { } plate) return;
        var picture = reached ? Resources.Load<EndingArtwork>(EndingArtwork.Path)?.For(ending) : null;
        var frame = plate.Object.Child(FrameName)?.Get<Picture>();
        if (picture != null && frame == null)
        {
            frame = WinterMenuLayout.Rect(FrameName, plate).Object.Add(new Picture { KeepsAspect = true, CatchesPointer = false });
            WinterMenuLayout.Place(frame.Rect, 0, 3, 182, 102);
        }
        frame?.Object.IsEnabled = picture != null;
        frame?.Sprite = picture;
        WinterMenuLayout.Place(plate.Rect, 0, 7, picture != null ? 188 : 108, 108);
        artwork.IsEnabled = picture == null;

        var padlock = reached ? null : artwork as AchievementSymbolGraphic;
        padlock?.achievementId = AchievementSymbolGraphic.Padlock;
        style.badge?.Object.IsEnabled = padlock == null;
    }

    private void EnsureHintsButton(CollectionCardStyle style, int ending)
    {
        if (style.Object.Child(HintsName) != null || Above<MainMenu>() is not { } menu) return;
        var area = WinterMenuLayout.Rect(HintsName, style).Fill();
        CollectionCardStyle.Clickable(area, style.surface?.radius ?? 0).Clicked.Add(() => menu.ShowHints(ending, Refresh));
    }
}
