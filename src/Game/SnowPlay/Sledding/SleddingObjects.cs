namespace Zumel.World;

/// <summary>The friends on the hill.</summary>
internal static class SleddingObjects
{
    public static void Build(Estate estate) => Bystanders.Place(estate.Scene.Create("Sledding hill"), estate.Plan, "Friend");
}
