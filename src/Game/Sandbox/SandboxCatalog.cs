namespace Zumel.Sandbox;

/// <summary>What the sandbox offers, and its limits.</summary>
public sealed class SandboxCatalog
{
    public const string ResourcePath = "Sandbox/SandboxCatalog";

    public SandboxEntry[] entries = [];
    public int maximumActors = 24;
    public int maximumItems = 100;
    public int maximumBatch = 10;

    public float flightSpeed = 8;
    public float flightBoost = 3;
    public float flightSensitivity = 0.12f;

    public int dadHealth = 4;
    public int snowmanHealth = 3;
    public float dadAttackInterval = 1.1f;      // s of rest after a blow
    public float snowmanAttackInterval = 1.8f;  // s
    public float knockdownSeconds = 1.2f;
    public float recoveryGrace = 1.3f;          // s
}
