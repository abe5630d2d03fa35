using Zumel.Tests.Soak;
using static Zumel.Escape.CarEscapeBeat;
using static Zumel.Tests.Joyride;
using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests;

/// <summary>A run in which the boy has got as far as the garage.</summary>
public abstract class CarTests : FatherTests
{
    private protected Pilot pilot = null!;

    protected static Vector3 Eye => Pockets.View!.Object.Position;
    protected static float Black => Theft.Below<UiGroup>()!.Alpha;
    protected static bool IsSheetShown => Run.Need<RunPresentation>().ResultsVisible;

    protected void BeginAtTheCar(GameDifficulty difficulty = GameDifficulty.Normal, bool hasKey = true, CarEntrySide side = default)
    {
        Begin(difficulty);
        pilot = new(Game, () => { });
        PutFatherInTheYard(new(-24, 0, 7.6f));
        PutBoy(Beside(side));
        if (hasKey) GiveBoy(CarEscapeDirector.KeyId);
    }

    protected void Sit()
    {
        Assert.True(pilot.Board());
        pilot.AwaitSeat();
    }

    protected void Reach(CarEscapeBeat beat) => Game.Until(() => Theft.CurrentBeat == beat, within: 60);

    /// <summary>The car stands shut in its place, and the boy on his own feet with his own eyes.</summary>
    protected void AssertAllIsBack()
    {
        Game.Until(() => IsFree, within: 15);
        Game.Seconds(0.5f);
        Assert.Equal((CarEscapeStage.Parked, None, 0f), (Theft.Stage, Theft.CurrentBeat, Black));
        Assert.Equal(Plan.Estate.Marker("car", "vehicleRoot").Position, Theft.Vehicle.Position, (a, b) => Vector3.Distance(a, b) < 0.01f);
        Assert.True(Theft.car is { frontLeftAngle: 0, frontRightAngle: 0 } && Theft.Vehicle.AllBelow<Shape>().TrueForAll(shape => shape.IsEnabled));
        Assert.True(Boy.IsGrounded && Pockets.CanControl && Pockets.VehicleInventoryCanvas!.IsEnabled && Pockets.View!.Hidden.Count == 0);
        Assert.Equal(2.3f, Eye.Y - Place.Y, 0.05f);
        Assert.False(Dad.Is(DadBusy.CarTheft) || Run.CaptureInProgress || Theft.engineSource.IsPlaying);
    }
}
