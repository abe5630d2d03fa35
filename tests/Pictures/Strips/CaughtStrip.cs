/*
 * Settles the father at the television while the boy is far off, then asks him for his tank game,
 * so that he walks in on the boy.
 */
using Zumel.Tests.Soak;

namespace Zumel.Tests.Pictures;

/// <summary>He comes in and finds the boy at his laptop.</summary>
internal sealed class CaughtStrip : Strip
{
    protected override void Play()
    {
        Begin();
        PutBoy(new(0, 0.3f, -60));
        RestAt(DadActivityKind.Television);
        PutBoy(new(2.65f, 0.8f, -17));
        new Pilot(Game, () => { }).OpenLaptop();
        Dad.RequestActivity(DadActivityKind.LaptopTanks);
        Game.Until(() => Dad.Is(DadBusy.ComputerCapture), within: 60);
        Shoot(9, apart: 0.45f);
    }
}
