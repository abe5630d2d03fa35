namespace Zumel.Tests.Roads;

public sealed class BratTests : RoadTests
{
    [Fact]
    public void He_pelts_his_father_until_he_is_thrown_out() => Reach<Brat>("pl");
}
