/*
 * Visits the pages of each scene in Pages.All and gathers what Pages.Faults finds there, so that
 * one failure can list many faults. The theory is handed only an index, with which Read looks up
 * the scene's name and pages; the touch tests share Read. The last test turns this round and
 * plants a bad label to prove that Faults notices it.
 */
namespace Zumel.Tests.Interface;

public class PagesTests
{
    public static TheoryData<int> Groups => [.. Enumerable.Range(0, Pages.All.Length)];

    [Theory]
    [MemberData(nameof(Groups))]
    public void Everything_can_be_read_in_every_language_and_window(int scene) => Read(scene, byTouch: false);

    internal static void Read(int scene, bool byTouch)
    {
        var (name, pages) = Pages.All[scene];
        using var game = new TestGame(new() { Scene = name, Draws = false, Touch = byTouch });
        var faults = new List<string>();
        Pages.Visit(game, pages, (page, language, size) =>
            faults.AddRange(Pages.Faults(language).Select(fault => $"{page}, {language}, {Pages.Sizes[size]}: {fault}")));
        Assert.True(faults.Count == 0, string.Join('\n', faults.Take(40)));
    }

    [Theory]
    [InlineData("Far too long for its place", 300, "is cut off")]
    [InlineData("Over", 110, "overlap")]
    [InlineData("Low", 715, "leaves the screen")]
    [InlineData("Зюзюка", 300, "is Russian")]
    public void What_cannot_be_read_is_found(string text, float top, string fault)
    {
        using var game = new TestGame(new() { Draws = false });
        var page = Scenes.Active.Create("Page").Add<Canvas>();
        WinterMenuLayout.Label("Good", page, "Good", 0, 100, 120, 40, 24, Color.White, Align.Center);
        WinterMenuLayout.Label("Bad", page, text, 0, top, 120, 40, 24, Color.White, Align.Center);
        // Single also proves that the good label draws no complaint. German is asked for because
        // Cyrillic is a fault only outside Russian.
        Assert.EndsWith(fault, Assert.Single(Pages.Faults(LangController.Language.German)));
    }
}
