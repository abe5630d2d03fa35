/*
 * Reads links and games from a JSON resource and builds them into one column of buttons, games
 * above links. Build drops entries whose address ExternalLinks refuses, and AddRow puts each row
 * at the column's current height and then lengthens the column. A game's button opens its page
 * through its own MoreGameCard, while the plain links share one ExternalLinks component that binds
 * their clicks.
 */
namespace Zumel.Interface;

/// <summary>Web pages and other games to offer. The menu's are in <c>assets/links.json</c>.</summary>
public sealed class LinkList
{
    public const string Path = "links";
    private const float Width = 320;
    private const float LinkHeight = 52;
    private const float GameHeight = 84;
    private const float Gap = 10;

    public sealed class Entry
    {
        public string title = "";
        public string url = "";
        public string titleId = "";             // of a game: its title in the tables of texts
        public string icon = "";                // of a game: a picture in assets
    }

    public Entry[] links = [];
    public Entry[] games = [];

    /// <summary>
    /// A missing resource is read as an empty object and a null result is replaced, so the caller
    /// gets a list in both cases.
    /// </summary>
    public static LinkList Load() => Json.Read<LinkList>(Resources.Load<string>(Path) ?? "{}") ?? new();

    /// <summary>A column of buttons, as high as they need. What has no web address gets none.</summary>
    public UiRect Build(Thing parent)
    {
        var column = WinterMenuLayout.Rect("Links", parent);
        column.Size = new(Width, 0);
        foreach (var game in games.Where(LeadsSomewhere)) AddGame(column, game);

        var list = new ExternalLinks();
        foreach (var link in links.Where(LeadsSomewhere))
        {
            var (button, _) = AddRow(column, link.title, LinkHeight);
            // (52 - 320) / 2 = -134 from the row's middle is 26 from its left edge, the centre of
            // the square kept free there.
            WinterMenuLayout.Icon("Icon", button, WinterIcon.Globe, (LinkHeight - Width) / 2, 11, 30, 30).Color = WinterMenuLayout.Gold;
            // The address doubles as the id by which a click finds its link again.
            list.links.Add(new() { id = link.url, url = link.url, buttons = [button] });
        }
        // Added after the loop, because Enabled binds only the links present at that moment.
        column.Object.Add(list);
        return column;

        static bool LeadsSomewhere(Entry entry) => ExternalLinks.IsWebPage(entry.url, out _);
    }

    private static void AddGame(UiRect column, Entry game)
    {
        var (button, title) = AddRow(column, game.title, GameHeight);
        var sprite = game.icon != "" ? Resources.Load<Sprite>(game.icon) : null;
        var picture = WinterMenuLayout.Rect("Icon", button).Pin(new(0, 0.5f), new(Gap, 0), new(GameHeight - 2 * Gap));
        // The fields are filled before Add, since the card draws itself from them when it is
        // enabled.
        var card = button.Object.Add(new MoreGameCard
        {
            gameTitle = game.title,
            titleLocalizationId = game.titleId,
            icon = sprite,
            url = game.url,
            titleLabel = title,
            iconImage = sprite != null ? picture.Object.Add(new Picture { CatchesPointer = false }) : null,
        });
        button.Clicked.Add(card.OpenLink);
    }

    /// <summary>Its left end is kept free for a square picture.</summary>
    private static (Button Button, Label Title) AddRow(UiRect column, string title, float height)
    {
        var row = WinterMenuLayout.Rect(title, column);
        // The height so far is the top of the new row: two games and a link start at 0, 94 and
        // 188, and the column ends at 250, last gap included.
        WinterMenuLayout.Place(row, 0, column.Size.Y, Width, height);
        column.Size += new Vector2(0, height + Gap);
        var button = CollectionCardStyle.Clickable(row, WinterMenuLayout.Slate(row).radius);
        // For a height of 52 the centre is 21 and the width 258, so the text runs from -108 to 150
        // in a row from -160 to 160.
        var label = WinterMenuLayout.Label("Title", row, title, (height - Gap) / 2, 0, Width - height - Gap, height, 22,
            WoodenButton.Cream, Align.Left);
        label.Wraps = true;
        return (button, label);
    }
}
