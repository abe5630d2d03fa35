using static Zumel.Tests.Joyride;

namespace Zumel.Tests.Interface;

// Behind the wheel.
internal static partial class Pages
{
    private static void SitInCar(TestGame game)
    {
        if (Theft.Stage == CarEscapeStage.Parked)
        {
            var boy = Work(game);
            boy.Face(Beside(CarEntrySide.Driver), Theft.doorHandle.Position);
            boy.Use();
            game.Until(() => Chores.Pockets.IsInVehicleSeat);
        }
        game.Frames();
        game.Press(Key.E);                      // he has no key
    }
}
