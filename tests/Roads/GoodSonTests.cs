namespace Zumel.Tests.Roads;

public sealed class GoodSonTests : RoadTests
{
    [Fact]
    public void He_shovels_and_runs_errands_until_his_father_is_happy() => Reach<GoodSon>("de");
}
