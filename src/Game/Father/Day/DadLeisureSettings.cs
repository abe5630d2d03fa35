namespace Zumel.Leisure;

/// <summary>The father's day in figures. A run works on a copy, so that difficulty never changes the original.</summary>
public class DadLeisureSettings : Asset
{
    public float walkSpeed = 2.4f;          // m/s
    public float acceleration = 7;          // m/s²
    public float pauseBetweenActivities;    // s
    public float arrivalDistance = 0.3f;    // m
    public bool avoidImmediateRepeat = true;
    public float doorReach = 4;             // m
    public DadActivityOptions[]? activities =
    [
        new() { activity = DadActivityKind.Television },
        new() { activity = DadActivityKind.LaptopTanks, minimumSeconds = 30 },
        new() { activity = DadActivityKind.Borscht, minimumSeconds = 10, maximumSeconds = 10 },
        new() { activity = DadActivityKind.Shashlik, minimumSeconds = 10, maximumSeconds = 14 },
        new() { activity = DadActivityKind.GarageRepair, minimumSeconds = 15, maximumSeconds = 15 },
        new() { activity = DadActivityKind.Bath, maximumSeconds = 20 },
        new() { activity = DadActivityKind.Toilet, minimumSeconds = 15, maximumSeconds = 15, cooldownSeconds = 60 },
    ];

    public DadActivityOptions? Get(DadActivityKind kind)
    {
        foreach (var options in activities ?? []) if (options.activity == kind) return options;
        return null;
    }
}
