namespace Zumel.Inventory;

/// <summary>How logs are fed into a fire.</summary>
public static class FirewoodRules
{
    public const int Capacity = 12;             // logs in a fire, in a stack and in the arms
    public const float LoadInterval = 0.16f;    // s from one log's start to the next
    public const float FlightSeconds = 0.15f;
}
