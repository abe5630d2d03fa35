namespace Zumel.Tests.Soak;

/// <summary>Shovels thirty pieces of path, heats the bath and cooks soup.</summary>
internal sealed class Worker(int seed) : QuietBoy(seed)
{
    protected override void Spend()
    {
        if (Shovels(3 * EnoughForNow)) return;
        if (!FireChores.Bath.IsComfortable || FireChores.Bath.NeedsWater) Pilot.HeatBath();
        else if (Pilot.CookSoup()) base.Spend();
    }
}
