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
        int[] codes =
        [
            Sheets.Make(folder, wrong),
            Photos.Take(folder, "64x36", wrong),
            Benchmark.Run(wrong),
            LongRun.Run(["60", .. wrong]),
            LongRun.Run(["--one", .. wrong]),
            AllPairs.Run(wrong),
            AllRoads.Run(wrong),
            AllRoads.Run(["all", "all", .. wrong]),
            AllRoads.Run(["--one", .. wrong, "Normal", "1"]),
            Collection.Run(wrong),
            Collection.Run(["Normal", .. wrong]),
            Collection.Run(["Normal", "1", .. wrong]),
            AllPeople.Run(wrong),
            AllPeople.Run(["errands", .. wrong]),
            AllPeople.Run(["late", "all", .. wrong]),
            AllPeople.Run(["quiet", "all", "all", .. wrong]),
        ];
        Assert.All(codes, code => Assert.Equal(2, code));
        Assert.False(Directory.Exists(folder));
    }

    [Fact]
    public void The_help_names_every_road()
    {
        var help = File.ReadAllText(Path.Combine(Resources.Folder, "../soak"));
        Assert.All(AllRoads.Endings, road => Assert.Contains(road.GetType().Name, help));
    }
}
