namespace Zumel.Tests;

/// <summary>A sandbox run, with the boy before the meadow.</summary>
public abstract class SandboxTests : FatherTests
{
    private protected Toybox Tools => field ??= new(Game);

    protected void BeginSandbox(int seed = 0)
    {
        Begin(seed: seed);
        Run.EnterSandbox();
        Tools.GoToMeadow();
    }
}
