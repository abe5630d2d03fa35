using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

internal sealed partial class Rascal
{
    /// <summary>Opens the hints and leaves the rest to whoever clicks next.</summary>
    private void ReadHints()
    {
        if (!IsFree) return;
        pilot.Press(Key.Escape);
        pilot.Wait(0.1f);
        if (PauseMenu.IsPaused) PauseMenu.Instance!.ShowHints();
    }
}
