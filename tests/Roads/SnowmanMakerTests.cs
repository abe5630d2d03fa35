namespace Zumel.Tests.Roads;

public sealed class SnowmanMakerTests : RoadTests
{
    [Fact]
    public void He_wakes_a_snowman_and_leaves_with_him() => Reach<SnowmanMaker>("tr");
}
