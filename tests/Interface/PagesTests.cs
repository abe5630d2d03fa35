namespace Zumel.Tests.Interface;

public class PagesTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void Everything_can_be_read_in_every_language_and_window(int scene)
    {
        var (name, pages) = Pages.All[scene];
        using var game = new TestGame(new() { Scene = name, Draws = false });
        var faults = new List<string>();
        Pages.Visit(game, pages, (page, language, size) =>
            faults.AddRange(Pages.Faults(language).Select(fault => $"{page}, {language}, {Pages.Sizes[size]}: {fault}")));
        Assert.True(faults.Count == 0, string.Join('\n', faults.Take(40)));
    }
}
