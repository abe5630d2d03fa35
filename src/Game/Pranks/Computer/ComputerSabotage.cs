namespace Zumel.Pranks;

public enum ComputerSabotage { None, TanksDeleted, PeldugaInstalled }
