namespace Zumel.Progression;

/// <summary>What can happen to the father's mood.</summary>
public enum MoodEventKind
{
    ProjectileHit, WaterSplash, IceSlip, BathOverheated, BathCold, BathEnjoyed, BorschtEaten, ShashlikEaten, DogAttack, PathsCleared,
    TaskMissed, FrozenToiletSeat, PoopHit, SpoiledBorscht, RottenPickleBorscht, GarageToolHelp, GarageToolMissed, ComputerTanksDeleted,
    ComputerPeldugaInstalled, GateEscapeAttempt, BorschtNotReady, ShashlikNotReady, UnclearedSnowWalk, TelevisionObstructed,
    WhoopeeCushion, RemoteDelivered, ComputerRepaired, TowelDelivered, ShashlikBurnt, ToiletPaperDelivered, FireworkRide, CarMusicReplaced,
}
