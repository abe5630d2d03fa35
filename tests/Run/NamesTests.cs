using Zumel.Tests.Bench;
using Zumel.Tests.Interface;
using Zumel.Tests.Pictures;
using Zumel.Tests.Roads;
using Zumel.Tests.Soak;

namespace Zumel.Tests.Run;

public sealed class NamesTests
{
    [Fact]
    public void Whoever_misspells_a_name_does_not_hear_that_all_is_well()
    {
        const string folder = "never made";
        string[] wrong = ["nonsense"];
        int[] codes = [Sheets.Make(folder, wrong), Photos.Take(folder, "64x36", wrong), AllPairs.Run(wrong), AllRoads.Run(wrong), Benchmark.Run(wrong)];
        Assert.All(codes, code => Assert.Equal(2, code));
        Assert.False(Directory.Exists(folder));
    }
}
