/*
 * Copies a game's title and picture onto its label and image whenever it is enabled, and opens the
 * game's page on request. OpenLink asks the list of links if one is alive, and otherwise uses the
 * card's own address if it is a web page.
 */
namespace Zumel.Interface;

/// <summary>A card that shows another game and opens its page: a link of a list, or an address of its own.</summary>
public class MoreGameCard : Component
{
    public string gameTitle = "Название игры";
    public string titleLocalizationId = "";
    public Sprite? icon;
    public string url = "";
    public ExternalLinks? linkSource;
    public string linkId = "";
    public Label? titleLabel;
    public Picture? iconImage;

    protected override void Enabled() => Refresh();

    public void Refresh()
    {
        titleLabel?.Text = gameTitle;
        if (titleLabel != null && !string.IsNullOrWhiteSpace(titleLocalizationId))
        {
            // GetOrAdd keeps repeated refreshes from stacking components on the label.
            var text = titleLabel.Object.GetOrAdd<LocalizedText>();
            text.textID = titleLocalizationId;
            text.ResetText();
        }
        if (iconImage == null) return;
        iconImage.Sprite = icon;
        iconImage.Color = Color.White;
        iconImage.KeepsAspect = true;
    }

    public void OpenLink()
    {
        if (linkSource.Alive) linkSource.OpenLink(linkId);
        else if (ExternalLinks.IsWebPage(url, out var address)) ExternalLinks.Browser(address);
    }
}
