namespace Zumel.Tests.Soak;

/// <summary>
/// The boy was caught: when in the run, what for, whether he could have read that in the last seconds before, and all else that he
/// could have read.
/// </summary>
internal sealed record Catch(double At, string Why, bool IsTold, string Read)
{
    public override string ToString() => $"{At:0} s caught: {Why}{(IsTold ? "" : ", UNTOLD")}. The screen said: {Read}";
}
