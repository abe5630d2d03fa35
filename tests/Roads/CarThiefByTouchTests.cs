/*
 * Sends CarThief down his road by touch, with "en".
 */
namespace Zumel.Tests.Roads;

public sealed class CarThiefByTouchTests : RoadTests
{
    [Fact]
    public void He_chops_cooks_and_drives_with_two_thumbs_too() => Reach<CarThief>("en", byTouch: true);
}
