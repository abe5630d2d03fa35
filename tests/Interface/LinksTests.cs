namespace Zumel.Tests.Interface;

public sealed class LinksTests : IDisposable
{
    private readonly TestGame game = new(new() { Language = "en", Draws = false });
    private readonly List<string> opened = [];

    public LinksTests() => ExternalLinks.Browser = opened.Add;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(" https://example.org/a ", true)]
    [InlineData("http://example.org", true)]
    [InlineData("ftp://example.org", false)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/games", false)]
    [InlineData("https://", false)]
    [InlineData("", false)]
    public void Only_web_pages_are_opened_by_a_list_or_by_a_card(string address, bool isOpened)
    {
        var list = new ExternalLinks { links = [null, new() { id = " Home ", url = address }] };
        var holder = Scenes.Active.Create("Links");
        holder.Add(list).OpenLink("Other");
        holder.Add(new MoreGameCard { linkSource = list, linkId = "home" }).OpenLink();
        holder.Add(new MoreGameCard { url = address }).OpenLink();
        Assert.Equal(isOpened ? [address.Trim(), address.Trim()] : [], opened);
    }

    [Fact]
    public void The_menu_shows_its_list_and_each_button_opens_one_page()
    {
        Resources.Define(LinkList.Path, () => """
            { "links": [{ "title": "Home", "url": "https://example.org/" }, { "title": "Nowhere", "url": "nowhere" }],
              "games": [{ "title": "Race", "url": "https://example.org/race" }] }
            """);
        Scenes.Load("MainMenu");
        game.Frames(3);
        game.Click("Settings");                 // the list is switched off and on again
        game.Click("Back");
        game.Click("Home");
        game.Click("Race");
        Assert.Equal(["https://example.org/", "https://example.org/race"], opened);
        Assert.False(Visitor.Reads("Nowhere"));
    }
}
