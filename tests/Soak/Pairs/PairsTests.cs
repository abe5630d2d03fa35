/*
 * Plays fixed pairs of mishaps through Meeting.Play and checks that it reports no faults and that
 * the second of each pair came out as its row says.
 */
namespace Zumel.Tests.Soak;

/// <summary>A few of the meetings that ./soak pairs plays.</summary>
public class PairsTests
{
    [Theory]
    [InlineData("gate", "rocket", false, MeetingOutcome.BrokeIn)]
    [InlineData("gate", "dog", true, MeetingOutcome.BrokeIn)]      // cornered in the lane
    [InlineData("seat", "car", false, MeetingOutcome.BrokeIn)]
    [InlineData("burn", "car", true, MeetingOutcome.BrokeIn)]
    [InlineData("dog", "santa", true, MeetingOutcome.BrokeIn)]
    [InlineData("boot", "rocket", false, MeetingOutcome.BrokeIn)]
    [InlineData("paper", "seat", true, MeetingOutcome.BrokeIn)]
    [InlineData("pickle", "rocket", false, MeetingOutcome.Refused)]
    [InlineData("rocket", "cabbage", true, MeetingOutcome.Refused)]
    public void Two_things_take_hold_of_him_and_all_is_well_afterwards(string first, string second, bool isLate, MeetingOutcome expected)
    {
        var (outcome, faults) = Meeting.Play(first, second, isLate);
        // Faults are checked before the outcome, so a game that has both shows the list of faults,
        // one to a line.
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.Equal(expected, outcome);
    }
}
