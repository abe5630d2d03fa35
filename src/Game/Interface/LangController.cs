/*
 * Answers each request for a text with its key and a fixed suffix, and reports Rus as the
 * language.
 */
namespace Zumel.Interface;

public class LangController : Component
{
    public enum Language { Rus, Eng, Portuguese, Spanish, Turkish, Indonesian, German, Polish }

    public static LangController? Instance { get; private set; }
    public Language CurrentLanguage => Language.Rus;
    public string GetText(string textID) => textID + " error localization";
}
