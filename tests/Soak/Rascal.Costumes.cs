using static Zumel.Tests.Soak.Pilot;

namespace Zumel.Tests.Soak;

internal sealed partial class Rascal
{
    /// <summary>For this run and those after it, so that an hour finds him doing everything in every costume.</summary>
    private void ChangeHisCostume()
    {
        var skin = dice.Pick(Enum.GetValues<ZumelSkin>());
        ZumelSkinSelection.Select(skin);
        referee.ExcuseAbsence();            // who chooses it in the menu does not see him change
        Assert.True(Dad.Need<ZumelSkinSwitcher>().TrySetSkin(skin));
    }
}
