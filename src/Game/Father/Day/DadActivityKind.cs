namespace Zumel.Leisure;

public enum DadActivityKind { Television, LaptopTanks, Borscht, Shashlik, GarageRepair, Bath, Toilet }
