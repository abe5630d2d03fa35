using static Zumel.Tests.Joyride;

namespace Zumel.Tests.Interface;

// Behind the wheel.
internal static partial class Pages
{
    private static void SitInCar(TestGame game)
    {
        if (Theft.Stage == CarEscapeStage.Parked)
        {
            Work(game).Face(Beside(CarEntrySide.Driver), Theft.doorHandle.Position);
            game.Press(Key.E);
            game.Until(() => Chores.Pockets.IsInVehicleSeat);
        }
        game.Frames();
        game.Press(Key.E);                      // he has no key
    }
}
