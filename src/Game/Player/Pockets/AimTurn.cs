namespace Zumel.Inventory;

/// <summary>The order in which things may claim the player's aim; the later has the last word.</summary>
public enum AimTurn { Never, Stove, Laptop, CarRadio, GarageHelp, Outhouse, GateBoard, LadderRepair, Dog, Ladder }
