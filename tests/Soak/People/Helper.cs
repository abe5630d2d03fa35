namespace Zumel.Tests.Soak;

/// <summary>Comes whenever he is called, and looks about in between.</summary>
internal sealed class Helper(int seed) : QuietBoy(seed)
{
    protected override bool RunsErrands => true;
}
