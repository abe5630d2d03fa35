namespace Zumel.Survival;

/// <summary>A plain line and bar for the stove's fuel or, without a stove, for the pot.</summary>
public class SurvivalReadout : Component
{
    public HouseHeating? heating;
    public BorschtCooking? cooking;
    public Label? label;
    public RoundBar? fill;

    protected override void Frame()
    {
        label.IfAlive?.Text = heating.IfAlive?.Status ?? cooking.IfAlive?.Status ?? "";
        if (fill.Alive) StatusBoard.ShowProgress(fill, heating.IfAlive?.FuelFill ?? cooking.IfAlive?.CookProgress ?? 0);
    }
}
