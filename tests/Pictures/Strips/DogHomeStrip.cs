using static Zumel.Tests.Kennel;

namespace Zumel.Tests.Pictures;

/// <summary>Before and after the romp: the flight, the walk home, and the chain tossed onto its ring.</summary>
internal sealed class DogHomeStrip() : DogFightStrip(0, 0)
{
    protected override void Play()
    {
        SetDogOnHim();
        Game.Until(() => Dad.Is(DadBusy.Dog), within: 60);
        Game.Seconds(3);
        WatchFather(ahead: 2, aside: 7);
        Shoot();
        Game.Until(() => Dad.DogPairStage == DogStage.Walk, within: 90);
        Game.Seconds(4);
        WatchFather(ahead: 4, aside: 4);
        Shoot();
        Watch(Before(5.5f, -7) + Vector3.Up * 2.5f, Before(2) + Vector3.Up);
        ShootIn(DogStage.Tie, 0.3f, 0.7f, 0.95f);
        Game.Seconds(1);
        Shoot();
    }
}
