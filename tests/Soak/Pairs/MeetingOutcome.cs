namespace Zumel.Tests.Soak;

/// <summary>What came of the second of a pair.</summary>
public enum MeetingOutcome
{
    Missed,         // the first was over before the second was tried
    Refused,        // or it did not begin soon after the first
    BrokeIn,        // it began while the first was under way, or in the moment in which that ended
    Followed,
}
