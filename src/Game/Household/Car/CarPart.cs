namespace Zumel.Vehicles;

/// <summary>The parts of the car that the father moves by hand.</summary>
public enum CarPart { Hood, DriverBack, DriverDoor }
