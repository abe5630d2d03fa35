namespace Zumel.Tests.Interface;

/// <summary>
/// Finds his way through the pages as a player does: by what he reads, with the mouse. He knows the Russian texts in every language.
/// </summary>
internal static class Visitor
{
    public static bool Reads(string text) => Find(text).Any();

    public static Control Saying(string text) => Find(text).First(label => label.Above<Control>() != null).Above<Control>()!;

    private static IEnumerable<Label> Find(string text)
    {
        var shown = Shown(text);
        return Pages.Seen().Where(label => label.Drawn == shown);
    }

    private static string Shown(string text) => LangController.instance.IfAlive?.PreprocessText(text) ?? text;

    public static void Click(this TestGame game, string text)
    {
        game.Click(Saying(text));
        game.Seconds(0.4f);                     // it acts when it has come back up, and rests a moment
    }

    /// <summary>Opens the list of the page, rolls it to its top and takes a line.</summary>
    public static void Choose(this TestGame game, string option)
    {
        game.Click(Scenes.Find<Dropdown>()!);
        game.Seconds(0.2f);
        game.PointAt(Scenes.Find<ScrollView>()!.Rect.Screen.Center);
        Input.Scroll(10);
        game.Frames();
        var shown = Shown(option);
        game.Click(Scenes.FindAll<Toggle>().First(line => line.Below<Label>()!.Drawn == shown));
    }
}
