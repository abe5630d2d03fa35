namespace Zumel.Tests.Roads;

public sealed class BratByTouchTests : RoadTests
{
    [Fact]
    public void With_two_thumbs_he_gets_there_too() => Reach<Brat>("id", byTouch: true);
}
