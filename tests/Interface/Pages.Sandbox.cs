using static Zumel.Tests.Toybox;

namespace Zumel.Tests.Interface;

// The sandbox's window, and its flight.
internal static partial class Pages
{
    private static void OpenTools(TestGame game, int page, float scrolled = 0)
    {
        GameRunState.Active!.EnterSandbox();
        game.Until(() => Director.MenuOpen || Director.Open());
        Director.Window.SelectPage(page);
        Part("Catalogue").Need<ScrollView>().Place = new(0, 1 - scrolled);
    }

    private static void Fly(TestGame game)
    {
        Director.SetFlight(true);
        Director.Window.Close();
        game.Frames();
    }

    private static void Land(TestGame game)
    {
        Director.SetFlight(false);
        FillPockets("");
        game.Seconds(0.2f);
    }
}
