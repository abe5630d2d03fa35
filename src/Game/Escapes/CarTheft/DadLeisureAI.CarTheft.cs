namespace Zumel.Leisure;

/// <summary>His side of the car theft. He does only what its director asks of these three.</summary>
public partial class DadLeisureAI
{
    internal CarTheftAlarm Theft => field ??= new(this);
    internal CarSideSteps CarSteps => field ??= new(this);
    internal CarGestures CarGestures => field ??= new(this);

    /// <summary>He is in the bath, and his coat hangs outside it.</summary>
    public bool BathClothesCanBeSearched =>
        IsActive && Is(DadBusy.Bath) && CurrentOutfit == DadOutfit.Bath && bathHangingClothes is { IsActive: true };

    /// <summary>No door holds him up on his way to the road.</summary>
    private void UpdateCarEscape()
    {
        if (!Is(DadBusy.Garage)) Doors.FlingOpen();
    }

    private void UpdateCarEscapePresentation()
    {
        CarGestures.Pose();
        Yank.Pose();
    }
}
