/*
 * Names the garage tasks; RandomOne in garageTestTask lets GarageVisit choose.
 */
namespace Zumel.Leisure;

public enum DadGarageTask { RandomOne, UnderCar, Engine, Music }
