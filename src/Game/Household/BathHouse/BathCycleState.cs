namespace Zumel.Banya;

public enum BathCycleState { Preparing, Heating, Ready, Cooled, NeedsWater, Overheated, Cooling }
