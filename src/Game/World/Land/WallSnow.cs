namespace Zumel.World;

/// <summary>A low, wavy lip of snow that the wind has left along the walls, so that none meets the ground in a straight line.</summary>
internal static class WallSnow
{
    private const float Spacing = 0.55f;        // m between two rows of points
    private const float Lowest = 0.07f;         // m at the wall
    private const float Waves = 0.13f;          // m more at the highest
    private const float WaveLength = 1.1f;      // m
    private const float UnderFloor = 0.08f;     // m by which it stays below the floor before a door
    private const float BedFrame = 0.25f;       // m by which the logs round a garden bed lie outside it
    private const float LeastBedSnow = 0.23f;   // m: lower, and the logs round a bed would hover
    private const float MostBedSnow = 0.29f;    // m: higher, and they would drown
    private const float BesideDoor = 0.3f;      // m that stay free on each side
    private const float BesideOther = 0.3f;     // m from the porch or another part of the building
    private const int RunOutRows = 4;           // before a gap
    private const float Steepest = 0.46f;       // m from the wall to its rim where a path leaves no room for more
    private const float BesideItem = 0.65f;     // m from what lies there to be picked up

    // The more of a floor shows under it, the higher the wind has heaped it.
    private static readonly (string Id, float Times)[] walled =
        [("house", 1), ("bath", 1), ("woodshed", 1.8f), ("outhouse", 1), ("garage", 1.4f), ("well", 2), ("garden", 1.8f)];

    private static readonly Color inTheCorner = new(0.6f, 0.68f, 0.92f);

    // From within the wall to where it runs out: metres from the wall, and shares of its height.
    private static readonly (float Away, float Up, Color Tint)[] profile =
        [(-0.15f, 1.1f, inTheCorner), (0.26f, 0.7f, Color.White), (0.75f, 0, Color.White)];

    public static void Build(Scene scene, Plan plan)
    {
        var all = scene.Create("Snow along walls");
        var snow = new Material("drift") { Name = "Snow along walls", Color = Terrain.Snow };
        foreach (var (id, times) in walled)
        {
            var lip = new SceneObject(id, all);
            lip.Add(new MeshVisual { Mesh = Lip(plan.Place(id), times, plan), Materials = [snow] });
            lip.Add<GroundSnowBakedReceiver>();
        }
    }

    private static Mesh Lip(PlannedPlace place, float times, Plan plan)
    {
        var points = new List<Vector3>();
        var colors = new List<Color>();
        var faces = new List<int>();
        var rounds = new List<(int First, int Last)>();
        var isGarden = place.Id == "garden";
        var least = isGarden ? LeastBedSnow : float.MinValue;
        var most = isGarden ? MostBedSnow : float.MaxValue;
        var frame = isGarden ? BedFrame : 0;
        foreach (var lot in place.Lots)
        {
            var wasFree = false;
            var start = points.Count;
            var feet = Feet(Area.From(lot).Grown(frame)).ToList();
            var free = feet.ConvertAll(each => IsFree(each.Foot, each.Outwards, plan));
            var heaped = free.Zip(feet, (isFree, each) => isFree && !IsBeforeDoor(each.Foot, plan)).ToList();
            foreach (var (row, (foot, outwards)) in feet.Index())
            {
                var isFree = free[row];
                var highest = heaped[row] ? most : place.FloorY - UnderFloor;
                var height = RunOut(heaped, row) * times * (Lowest + Waves * Maths.Noise(foot.X / WaveLength, foot.Z / WaveLength + 5));
                var first = points.Count;
                foreach (var (reach, up, tint) in profile)
                {
                    var away = up > 0 ? reach : RimAt(foot, outwards);
                    var under = Top(foot + outwards * MathF.Max(away, profile[1].Away), plan);
                    var isRim = up == 0 || !isFree;
                    points.Add((foot + outwards * away) with { Y = isRim ? under - 0.04f : Math.Clamp(under + height * up, least, highest) });
                    colors.Add(tint);
                }
                if (row > 0 && (isFree || wasFree))
                    for (var i = first + 1; i < points.Count; i++)
                        faces.AddRange([i - profile.Length - 1, i - 1, i, i - profile.Length - 1, i, i - profile.Length]);
                wasFree = isFree;
            }
            rounds.Add((start, points.Count - profile.Length));
        }
        var mesh = new Mesh { Name = "Snow along walls", Points = [.. points], Colors = [.. colors], Faces = [[.. faces]] };
        mesh.ComputeNormals();
        foreach (var (first, last) in rounds)       // else one would see where a round begins
            for (var i = 0; i < profile.Length; i++)
                mesh.Normals[first + i] = mesh.Normals[last + i] = (mesh.Normals[first + i] + mesh.Normals[last + i]).Normalized;
        for (var i = profile.Length - 1; i < points.Count; i += profile.Length) mesh.Normals[i] = Ground.Normal(points[i], plan);
        mesh.ComputeBounds();
        return mesh;
    }

    /// <summary>Towards a gap the snow grows lower over a few rows, or it would end in a crease.</summary>
    private static float RunOut(List<bool> free, int row)
    {
        var round = free.Count - 1;     // the last row lies on the first
        for (var away = 0; away < RunOutRows; away++)
            if (!free[(row + away) % round] || !free[(row - away + round) % round]) return Maths.Smooth((float)away / RunOutRows);
        return 1;
    }

    /// <summary>Once round a building, and which way is out; at a corner that is between its two walls.</summary>
    private static IEnumerable<(Vector3 Foot, Vector3 Outwards)> Feet(Area lot)
    {
        Vector3[] corners = [new(lot.Left, 0, lot.Near), new(lot.Right, 0, lot.Near), new(lot.Right, 0, lot.Far), new(lot.Left, 0, lot.Far)];
        for (var side = 0; side < corners.Length; side++)
        {
            var from = corners[side];
            var to = corners[(side + 1) % corners.Length];
            var steps = (int)MathF.Ceiling(Vector3.Distance(from, to) / Spacing);
            var outwards = Vector3.Cross(Vector3.Up, to - from).Normalized;
            for (var step = 0; step < steps; step++)
                yield return (Vector3.Lerp(from, to, (float)step / steps), step > 0 ? outwards : (from - lot.Middle).Flat.Normalized);
        }
        yield return (corners[0], (corners[0] - lot.Middle).Flat.Normalized);
    }

    /// <summary>Metres from the wall. Beside a path it ends earlier, or it would hang over the bricks once they are cleared.</summary>
    private static float RimAt(Vector3 foot, Vector3 outwards)
    {
        const float Step = 0.05f;       // m
        var away = profile[^1].Away;
        while (away > Steepest && IsOnPath(foot + outwards * away)) away -= Step;
        return away;

        static bool IsOnPath(Vector3 rim) => DaruzPathLayout.Covers(new(rim.X, rim.Z));
    }

    private static bool IsFree(Vector3 foot, Vector3 outwards, Plan plan)
    {
        var before = foot + outwards * BesideOther;
        foreach (var place in plan.Places)
        {
            if (Array.Exists(place.Lots, lot => Area.From(lot).Contains(before))) return false;
            if (place.Steps is { } steps && Area.From(steps.Rect).Grown(BesideOther).Contains(before)) return false;
        }
        return !Array.Exists(plan.Items, item => Vector3.Distance(item.Position.Flat, before) < BesideItem);
    }

    /// <summary>
    /// There the snow is trodden and stays below the floor, or it would show inside through the leaves of a gate.
    /// Before a wide open front only the way in is trodden.
    /// </summary>
    private static bool IsBeforeDoor(Vector3 foot, Plan plan) =>
        Array.Exists(plan.Doors, door => Vector3.Distance(new(door.Centre[0], 0, door.Centre[^1]), foot)
            < (door.Leaves.Count > 0 ? door.Width : MathF.Min(door.Width, DaruzPathLayout.Width)) / 2 + BesideDoor);

    private static float Top(Vector3 at, Plan plan) => Ground.Height(at.X, at.Z, plan) + SnowTiles.DepthAt(at, plan);
}
