namespace Zumel.Progression;

/// <summary>The achievements page: a card for each, and a large view of the selected one. <see cref="CollectionPages"/> builds it.</summary>
public class AchivManager : Component
{
    public int count;
    public Label? totalText;
    public Label? countAchivtext;
    public Picture? progressBar;
    public Label? statusText;
    public Label? titleText;
    public Label? summText;
    public Label? selectedProgress;
    public bool[] boolsAchiv = [];
    public Sprite?[] allIcons = [];             // by number, in place of the symbols
    public achivIcon? selectImageScript;
    public achivIcon?[] achivs = [];            // further cards are copies of the last

    private int selectedId = -1;
    private LangController? textLanguageController;
    private LangController.Language? textLanguage;

    public int SelectedId => selectedId;

    protected override void Enabled()
    {
        AchievementSystem.Unlocked.Add(OnUnlocked);
        RefreshAchievements();
    }

    protected override void Disabled() => AchievementSystem.Unlocked.Remove(OnUnlocked);
    protected override void FirstFrame() => RefreshAchievements();
    private void OnUnlocked(int id) => RefreshAchievements();

    protected override void Frame()
    {
        var texts = LangController.instance;
        if (texts != textLanguageController || texts?.currLang != textLanguage) langupdate();
    }

    public void RefreshAchievements()
    {
        EnsureCatalogCards();
        boolsAchiv = [.. Enumerable.Range(0, achivs.Length).Select(AchievementSystem.HasUnlocked)];
        count = boolsAchiv.Count(isUnlocked => isUnlocked);
        for (var id = 0; id < achivs.Length; id++) achivs[id]?.Present(id, allIcons.ElementAtOrDefault(id));

        totalText?.Text = $"{achivs.Length}";
        countAchivtext?.Text = $"{count}";
        progressBar?.Amount = (float)count / Math.Max(1, achivs.Length);
        selectIcon(Math.Max(selectedId, 0));
    }

    private void EnsureCatalogCards()
    {
        var given = achivs.Length;
        if (given >= AchievementCatalog.Count || achivs is not [.., { } last] || last.Get<Button>() == null) return;
        Array.Resize(ref achivs, AchievementCatalog.Count);
        Array.Resize(ref allIcons, AchievementCatalog.Count);
        for (var id = given; id < achivs.Length; id++) achivs[id] = CopyCard(last, id);
        last.Object.Parent?.Get<UiGrid>()?.FitsContent = true;
    }

    private achivIcon CopyCard(achivIcon model, int id)
    {
        var card = model.Object.Clone(model.Object.Parent).Need<achivIcon>();
        card.Name = $"Achievement {id} - {AchievementCatalog.Entries[id].id}";
        card.Need<Button>().Clicked.Add(() => selectIcon(id));
        card.unselected();
        return card;
    }

    public void selectIcon(int id)
    {
        if (achivs.ElementAtOrDefault(id) is not { } card) return;
        foreach (var other in achivs) other?.unselected();
        card.selected();
        selectedId = id;
        langupdate();
        selectImageScript?.Present(id, allIcons.ElementAtOrDefault(id));
    }

    public void langupdate()
    {
        textLanguageController = LangController.instance;
        textLanguage = textLanguageController?.currLang;
        if (!AchievementCatalog.Valid(selectedId)) return;

        var entry = AchievementCatalog.Entries[selectedId];
        var isUnlocked = AchievementSystem.HasUnlocked(selectedId);
        titleText?.Text = entry.Title;
        summText?.Text = entry.Description;
        statusText?.Text = isUnlocked
            ? AchievementCatalog.Text("zumel_collection_unlocked", "Открыто", "Unlocked")
            : AchievementCatalog.Text("zumel_collection_locked", "Закрыто", "Locked");
        statusText?.Color = CollectionCardStyle.StatusColor(isUnlocked);
        selectedProgress?.Text = entry.counter == AchievementCatalog.Counter.Pranks
            ? $"{Math.Min(entry.target, AchievementProgressManager.PrankTypes)} / {entry.target}"
            : "";
    }

    // For developers: no button leads here.

    public void testAch(int id) => AchievementSystem.Instance?.Unlock(id);
    public void resetall() => AchievementSystem.Instance?.ResetAll();
}
