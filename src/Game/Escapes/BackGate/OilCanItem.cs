namespace Zumel.Escape.BackGate;

/// <summary>What is left in the oil can: a drop for each hinge.</summary>
public class OilCanItem : Component
{
    public int drops = 6;

    public bool CanDrip => drops > 0;
    public int DropsRemaining => drops;

    public bool Drip()
    {
        if (!CanDrip) return false;
        drops--;
        return true;
    }
}
