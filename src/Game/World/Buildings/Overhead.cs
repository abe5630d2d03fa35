namespace Zumel.World;

/// <summary>
/// What the boy bumps his head on, so that his eye stays out of it: beams, eaves, lamps, and what hangs far out from a wall.
/// Only bodies meet these solids; ways, aims and falling snow do not know of them.
/// </summary>
internal static class Overhead
{
    private const float ShadeRadius = 0.4f;         // m
    private const float ShadeDrop = 0.58f;          // m from a lamp's mark down to its bulb's tip
    private const float LanternRadius = 0.15f;      // m
    private const float LanternDrop = 0.71f;        // m from its hook down to its foot
    private const float AboveHook = 0.25f;          // m: the arm that holds it
    private const float KneeWallHeight = 2.5f;      // m, in the attic
    private const float RafterDepth = 0.31f;        // m

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Overhead");
        foreach (var thing in plan.Overhead) Hang(all, thing.Name, Area.From(thing.Rect), thing.LowY, thing.HighY);
        foreach (var lamp in plan.Lamps)
            Hang(all, lamp.Name, Around(lamp.Position, LanternRadius), lamp.Position.Y - LanternDrop, lamp.Position.Y + AboveHook);
        foreach (var room in plan.Rooms)
        {
            var hasHangingLamps = room.Id != "steamRoom";
            if (hasHangingLamps && scene.Find(Models.NameOf(room)) is { } baked) Shades(all, room, baked);
        }
        Rafters(all, plan.Room("attic"));
        foreach (var solid in all.AllBelow<Shape>(inactiveToo: true)) solid.Object.Layer = Physics.PassedLayer;
    }

    // Solid up to the ceiling: nobody lands on a lamp.
    private static void Shades(SceneObject all, Room room, SceneObject baked)
    {
        for (var i = 1; baked.Find("Lamp" + i) is { } mark; i++)
            Hang(all, "Lamp shade", Around(mark.Position, ShadeRadius), mark.Position.Y - ShadeDrop, room.CeilingY);
    }

    private static void Rafters(SceneObject all, Room attic)
    {
        var ridge = attic.Area.Middle with { Y = attic.CeilingY };
        foreach (var side in new[] { attic.Area.Near, attic.Area.Far })
            Solids.Beam(all, "Rafters", new(ridge.X, attic.FloorY + KneeWallHeight, side), ridge, attic.Area.Size.X, RafterDepth);
    }

    private static Area Around(Vector3 place, float radius) => new Area(place.X, place.Z, place.X, place.Z).Grown(radius);

    private static void Hang(SceneObject all, string name, Area area, float low, float high) =>
        Solids.Box(all, name, new(area.Left, low, area.Near), new(area.Right, high, area.Far));
}
