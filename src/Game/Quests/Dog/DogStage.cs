namespace Zumel.YardDog;

/// <summary>The stages that father and dog go through together, in their order.</summary>
public static class DogStage
{
    public const string None = "";
    public const string Jump = "Jump";
    public const string Fight = "Fight";
    public const string Push = "Push";
    public const string Throw = "Throw";
    public const string Land = "Land";
    public const string GetUp = "GetUp";
    public const string Walk = "Walk";
    public const string Tie = "Tie";
}
