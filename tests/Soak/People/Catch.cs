namespace Zumel.Tests.Soak;

/// <summary>The boy was caught: when in the run, what for, and what he could have read in the last seconds before.</summary>
internal sealed record Catch(double At, string Why, string Read)
{
    public override string ToString() => $"{At:0} s caught: {Why}. The screen said: {Read}";
}
