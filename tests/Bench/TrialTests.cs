namespace Zumel.Tests.Bench;

/// <summary>Hardly anybody runs all of ./bench: here those of its trials that play through whole scenes only have to come to their end.</summary>
public class TrialTests
{
    [Theory]
    [InlineData("salute-frame")]
    [InlineData("dog-frame")]
    [InlineData("pranks-first-use")]
    [InlineData("films")]
    public void It_plays_to_its_end(string trial) => Assert.NotEmpty(Benchmark.Measure(trial));
}
