namespace Zumel.Tests.Soak;

/// <summary>
/// The boy was caught: when in the run, what for, how many seconds after his father set out and from how many metres, whether he could
/// have read why in the last seconds before, and all else that he could have read.
/// </summary>
internal sealed record Catch(double At, string Why, double After, float From, bool IsTold, string Read)
{
    public override string ToString() =>
        $"{At:0} s caught: {Why}, after {After:0.0} s from {From:0.0} m{(IsTold ? "" : ", UNTOLD")}. The screen said: {Read}";
}
