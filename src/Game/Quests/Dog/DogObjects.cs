namespace Zumel.World;

/// <summary>The dog before its kennel.</summary>
internal static class DogObjects
{
    public static void Build(Estate estate) => Bystanders.Place(estate.Scene.Create("Dog quest"), estate.Plan, "Yard dog");
}
