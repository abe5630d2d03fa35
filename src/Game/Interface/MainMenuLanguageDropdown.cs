/*
 * Offers the languages in a dropdown and passes a choice on to LangController. Frame also follows
 * a language changed elsewhere: shown holds the last one displayed, so the list is touched only
 * when they differ.
 */
namespace Zumel.Interface;

/// <summary>The list of languages, each in its own words.</summary>
public class MainMenuLanguageDropdown : Component
{
    /// <summary>
    /// In the order of LangController.Language, whose number is the index here: Deutsch stands at
    /// 6, as German does.
    /// </summary>
    public static readonly string[] Names = ["Русский", "English", "Português", "Español", "Türkçe", "Bahasa Indonesia", "Deutsch", "Polski"];

    private Dropdown dropdown = null!;
    private LangController.Language? shown;

    protected override void Created()
    {
        dropdown = Need<Dropdown>();
        dropdown.Options = [.. Names];
        dropdown.Changed.Add(Select);
    }

    protected override void Enabled() => shown = null;

    protected override void Frame()
    {
        if (LangController.instance is not { } texts || texts.currLang == shown) return;
        shown = texts.currLang;
        dropdown.SetQuietly((int)texts.currLang);
    }

    protected override void LateFrame() => MenuDropdown.TurnArrow(dropdown);

    private void Select(int index)
    {
        if (LangController.instance is not { } texts) return;
        texts.ChangeLanguageByIndex(index);
        shown = texts.currLang;
    }
}
