/*
 * Fills a dropdown with the translated names of the difficulties and keeps the chosen index in the
 * preferences, where Selected reads it when a run begins. Frame rebuilds the options only when the
 * language differs from the one last shown.
 */
namespace Zumel.Interface;

/// <summary>The list of difficulties. What is chosen here every run begins with.</summary>
public class MainMenuDifficultyDropdown : Component
{
    private const string Preference = "zumel.game.difficulty.v2";
    /// <summary>
    /// The order must match the values of GameDifficulty, as an index here is cast to it.
    /// </summary>
    private static readonly string[] keys = ["ghost", "easy", "normal", "hard"];

    public Label? description;

    private Dropdown dropdown = null!;
    private LangController.Language? language;

    /// <summary>
    /// A stored value outside 0 to 3 is clamped, so 7 reads as 3; with nothing stored it is Easy.
    /// </summary>
    public static GameDifficulty Selected => (GameDifficulty)Math.Clamp(Prefs.Get(Preference, (int)GameDifficulty.Easy), 0, keys.Length - 1);

    protected override void Created()
    {
        dropdown = Need<Dropdown>();
        dropdown.Changed.Add(Select);
    }

    /// <summary>
    /// Forgetting the language makes the next Frame fill the list again.
    /// </summary>
    protected override void Enabled() => language = null;

    protected override void Frame()
    {
        if (LangController.instance is not { } texts || texts.currLang == language) return;
        language = texts.currLang;
        dropdown.Options = [.. keys.Select(key => texts.GetText("menu_mobile_diff_" + key))];
        dropdown.SetQuietly((int)Selected);
        RefreshDescription((int)Selected);
    }

    protected override void LateFrame() => MenuDropdown.TurnArrow(dropdown);

    private void Select(int index)
    {
        Prefs.Set(Preference, index);
        Prefs.Save();
        RefreshDescription(index);
    }

    public void RefreshDescription(int index)
    {
        if (description.Alive && LangController.instance is { } texts)
            description.Text = texts.GetText("menu_diff_description_" + keys[Math.Clamp(index, 0, keys.Length - 1)]);
    }
}
