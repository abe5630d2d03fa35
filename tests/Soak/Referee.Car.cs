namespace Zumel.Tests.Soak;

// The car theft.
internal sealed partial class Referee
{
    private const float LongestTheft = 90;      // s from the door to the seat, or from the seat to the end
    private const float LongestBlack = 2;       // s

    private CarEscapeDirector theft = null!;
    private bool wasInCar;

    private bool IsInCar => theft.Stage != CarEscapeStage.Parked || IsCarScreenDark;
    private bool IsCarScreenDark => theft.Below<UiGroup>()!.Alpha > 0;
    private bool IsCarScreenBlack => theft.Below<UiGroup>()!.Alpha == 1;

    /// <summary>In the car his body is nowhere, and only his eye counts.</summary>
    private bool HasNoBody => IsInCar || wasInCar;

    private void LookAtCar(GameRunState run)
    {
        var isParked = theft.Stage == CarEscapeStage.Parked;
        Never("A car theft does not end", !isParked && !theft.IsWaitingInCar && !run.IsFinished, LongestTheft);
        Never("The screen stays black after the car", IsCarScreenDark, LongestBlack);
        Never("The car is left outside", isParked && !theft.garageArea.Bounds.Contains(theft.Vehicle.Position + Vector3.Up));
        Never("The engine runs for nobody", theft.engineSource.IsPlaying && (isParked || run.IsFinished), Moment);
        Never("He stands in the road for nobody", dad.Is(DadBusy.CarTheft) && (isParked || run.IsFinished), LongestBlack);
        Never("Both sit behind the wheel", theft.PlayerInsideParkedCar && dad.GarageOccupiesDriverSeat);
        wasInCar = IsInCar;
    }
}
