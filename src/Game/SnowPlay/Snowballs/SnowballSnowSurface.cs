namespace Zumel.Snowballs;

/// <summary>Says outright whether the ground on this object and below it is snow to scoop.</summary>
public class SnowballSnowSurface : Component
{
    public bool suppliesSnow = true;

    public bool SuppliesSnow => suppliesSnow;
}
