namespace Zumel.Inventory;

/// <summary>Sticks in the snow as it was left there: people walk round it until somebody takes it.</summary>
public sealed class StandingItem : Walker
{
    public StandingItem()
    {
        Speed = 0;
        Priority = 0;
        Radius = 0.45f;                         // m
        MovesObject = false;
        TurnsObject = false;
    }

    protected override void Disabled() => Destroy();
}
