namespace Zumel.Inventory;

/// <summary>Sticks in the snow as it was left there: people walk round it until somebody takes it.</summary>
public sealed class StandingItem : Walker
{
    public StandingItem()
    {
        (Speed, Priority, Radius) = (0, 0, 0.45f);
        MovesObject = TurnsObject = false;
    }

    protected override void Disabled() => Destroy();
}
