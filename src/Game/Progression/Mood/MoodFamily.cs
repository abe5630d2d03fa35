namespace Zumel.Progression;

/// <summary>Groups of mood events that share one budget.</summary>
public enum MoodFamily
{
    Projectiles, Ice, BathPrank, Dog, MissedCare, BathCare, BorschtCare, ShashlikCare, PathCare, ToiletPrank, PoopPrank, FoodPrank,
    GarageCare, ComputerPrank, GateEscape, SnowNeglect, TelevisionPrank, TelevisionCare, ComputerCare, BathErrandCare, CookingNeglect,
    ToiletCare, FireworkPrank, CarMusicPrank,
}
