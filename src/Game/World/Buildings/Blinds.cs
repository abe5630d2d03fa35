namespace Zumel.World;

/// <summary>
/// Invisible sheets in walls, roof and board fences: nothing behind them is drawn. They leave only doors open, for windows are painted.
/// </summary>
internal static class Blinds
{
    private const float InTheWall = 0.1f;           // m from a room's side to its blind
    private const float AtTheWall = 0.6f;           // m: a door this near to a wall is in it
    private const float Slack = 0.1f;               // m round every opening
    private const float UnderRoof = 0.5f;           // m below its lines in the plan
    private const float BoardTop = 0.35f;           // m: the pointed tips of the boards get no blind

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Blinds");
        foreach (var room in plan.Rooms)
            if (room.Place is "house" or "bath" or "garage" && room.Id != "attic") Enclose(all, plan, room);
        Roof(all, plan.Place("house"));
        foreach (var fence in plan.Fences)
            if (!fence.SeeThrough && fence.Leaf == null && fence.Leaves == 0)
                Add(all, fence.Start, fence.End, 0, fence.Height - BoardTop);
    }

    private static void Enclose(SceneObject all, Plan plan, Room room)
    {
        var area = room.Area.Grown(InTheWall);
        Vector3[] corners =
        [
            new(area.Left, 0, area.Near), new(area.Right, 0, area.Near), new(area.Right, 0, area.Far), new(area.Left, 0, area.Far),
        ];
        for (var side = 0; side < 4; side++) Wall(all, plan, room, corners[side], corners[(side + 1) % 4]);
        Flat(room.FloorY - InTheWall);
        if (room.Id != "hall") Flat(room.CeilingY + InTheWall);     // from there one looks up into the attic

        void Flat(float height)
        {
            var up = Vector3.Up * height;
            Sheet(all, corners[0] + up, corners[1] + up, corners[3] + up);
        }
    }

    private static void Roof(SceneObject all, PlannedPlace house)
    {
        var lot = Area.From(house.Lots[0]);
        var roof = house.Roof!;
        var ridge = new Vector3(lot.Left, roof.RidgeY - UnderRoof, lot.Middle.Z);
        foreach (var eave in new[] { lot.Near, lot.Far })
            Sheet(all, new(lot.Left, roof.EaveY - UnderRoof, eave), new(lot.Right, roof.EaveY - UnderRoof, eave), ridge);
    }

    /// <summary>From left to right: full height between the openings, what is left above and below them.</summary>
    private static void Wall(SceneObject all, Plan plan, Room room, Vector3 from, Vector3 to)
    {
        var way = (to - from).Normalized;
        var length = (to - from).Length();
        var ceiling = room.CeilingY + InTheWall;
        var openings = new List<(float Begin, float End, float Low, float High)>();
        foreach (var door in plan.Doors) if (door.Rooms.Contains(room.Id)) Note(door, room.FloorY, room.FloorY + door.Height);
        openings.Sort();

        var done = 0f;
        foreach (var (begin, end, low, high) in openings)
        {
            Add(all, from + way * done, from + way * begin, room.FloorY, ceiling);
            Add(all, from + way * begin, from + way * end, room.FloorY, low);
            Add(all, from + way * begin, from + way * end, high, ceiling);
            done = end;
        }
        Add(all, from + way * done, to, room.FloorY, ceiling);

        void Note(Opening opening, float low, float high)
        {
            var middle = new Vector3(opening.Centre[0], 0, opening.Centre[^1]) - from;
            var along = Vector3.Dot(middle, way);
            if (Vector3.Distance(middle, way * along) > AtTheWall || along < 0 || along > length) return;
            var half = opening.Width / 2 + Slack;
            openings.Add((MathF.Max(0, along - half), MathF.Min(length, along + half), low - Slack, high + Slack));
        }
    }

    private static void Add(SceneObject all, Vector3 left, Vector3 right, float bottom, float top)
    {
        var length = Vector3.Distance(left, right);
        if (length < 0.3f || top - bottom < 0.3f) return;
        Sheet(all, left with { Y = bottom }, right with { Y = bottom }, left with { Y = top });
    }

    /// <summary>By three corners: the first, the one along its width, the one along its height.</summary>
    private static void Sheet(SceneObject all, Vector3 corner, Vector3 along, Vector3 up)
    {
        var wide = along - corner;
        var high = up - corner;
        var blind = new SceneObject("Blind", all);
        blind.Place(corner + (wide + high) / 2, Rotation.Look(Vector3.Cross(wide, high), high));
        blind.Add(new Occluder { Size = new(wide.Length(), high.Length()) });
    }
}
