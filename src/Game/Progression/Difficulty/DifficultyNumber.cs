namespace Zumel.Progression;

/// <summary>A number of a difficulty; switched off it leaves its target as it is.</summary>
public sealed class DifficultyNumber
{
    public bool enabled;
    public float value = 1;

    public DifficultyNumber() { }
    public DifficultyNumber(float value, bool enabled)
    {
        this.value = value;
        this.enabled = enabled;
    }
}
