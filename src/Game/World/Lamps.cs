namespace Zumel.World;

/// <summary>Ten lamps lead through the yard: from each one the next is in sight. Every room has its own.</summary>
internal static class Lamps
{
    private static readonly Color warm = Color.Hex("ffb45e");

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Lamps");
        foreach (var spot in plan.Lamps)
        {
            var lamp = spot.Mark(all, spot.Name);
            lamp.Add(new Light { Kind = LightKind.Point, Color = warm, Intensity = 6, Range = 9, Flicker = 0.06f });
            if (spot.Name == "street lamp") Models.Place(lamp, "street_lamp", spot.Position, spot.Rotation);
            else Models.Place(lamp, "lantern", spot.Position, spot.Rotation);
            if (spot.Name != "path lamp") continue;
            Models.Place(lamp, "lamp_post", spot.Position, spot.Rotation);
            var foot = spot.Position + spot.Rotation * new Vector3(-0.55f, 0, 0);
            Solids.Box(lamp, "Post", new(foot.X - 0.12f, 0, foot.Z - 0.12f), new(foot.X + 0.12f, foot.Y, foot.Z + 0.12f));
        }
        foreach (var room in plan.Rooms)
        {
            var lamp = new SceneObject("Lamp of " + room.Id, all) { Position = room.Area.Middle with { Y = room.CeilingY - 0.8f } };
            lamp.Add(new Light { Kind = LightKind.Point, Color = warm, Intensity = 5, Range = 12, Room = room.Bounds });
            lamp.Add(new RoomLight { Area = room.Bounds });
        }
    }
}
