/*
 * Sends CarThief down his road through the inherited Reach, with "es".
 */
namespace Zumel.Tests.Roads;

public sealed class CarThiefTests : RoadTests
{
    [Fact]
    public void He_steals_the_key_from_his_bathing_father_sets_the_dog_on_him_and_drives_off() => Reach<CarThief>("es");
}
