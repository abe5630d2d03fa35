namespace Zumel.Tests;

/// <summary>The boy's side of the pranks with sofa, pot and jars, by keys and mouse.</summary>
internal static class FoodPranks
{
    public static readonly Vector3 BeforeSofa = new(-2, 0.8f, -7.3f);
    public static readonly Vector3 OnSofa = new(-3.6f, 1.58f, -8.4f);

    public static void FaceSofa(this Chores chores) => chores.Face(BeforeSofa, OnSofa);

    /// <summary>Cooks a pot and throws this into it.</summary>
    public static void SpoilSoup(this Chores chores, string id)
    {
        Meals.CookBorscht();
        chores.Give(id);
        chores.FacePot();
        chores.Use();
        Assert.True(Chores.Pockets.CountItem(id) == 0, $"It is not in the pot: {Chores.Prompt}");
    }

    /// <summary>From the room's side of its shelf.</summary>
    public static void FaceJar(this Chores chores, BreakablePreserveJar jar)
    {
        var place = jar.Object.Position;
        var room = World.Plan.Estate.Rooms.First(room => room.Bounds.Contains(place));
        var shelf = World.Plan.Estate.Furniture.First(piece => piece.Room == room.Id && piece.Area.Contains(place));
        var front = Rotation.Euler(0, shelf.Yaw, 0) * Vector3.Forward;
        chores.Face((place + front * 1.5f) with { Y = room.FloorY + 0.1f }, place + Vector3.Up * 0.15f);
    }
}
