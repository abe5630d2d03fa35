namespace Zumel.Escape;

public static class CarEscapeRules
{
    /// <summary>The dog is loose, or about to be: it may yet keep the father from the car.</summary>
    public static bool DogCanHelp(DogQuest.Phase phase, bool released) =>
        phase == DogQuest.Phase.Cutting || released && phase != DogQuest.Phase.Completed;
}
