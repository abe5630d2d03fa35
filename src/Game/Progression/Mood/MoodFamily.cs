namespace Zumel.Progression;

/// <summary>Happenings that wear out together.</summary>
public enum MoodFamily
{
    Projectiles, Ice, BathPrank, Dog, MissedCare, BathCare, BorschtCare, ShashlikCare, PathCare, ToiletPrank, PoopPrank, FoodPrank,
    GarageCare, ComputerPrank, GateEscape, SnowNeglect, TelevisionPrank, TelevisionCare, ComputerCare, BathErrandCare, CookingNeglect,
    ToiletCare, FireworkPrank, CarMusicPrank,
}
