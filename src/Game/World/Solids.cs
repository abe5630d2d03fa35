namespace Zumel.World;

/// <summary>Boxes that stand in the way: walls, floors, roofs. Their picture is the building's model.</summary>
internal static class Solids
{
    public static BoxShape Box(SceneObject parent, string name, Vector3 low, Vector3 high)
    {
        var box = new SceneObject(name, parent);
        box.Place((low + high) / 2, Quaternion.Identity);      // along the walls, however its parent is turned
        return box.Add(new BoxShape { Size = high - low });
    }

    /// <summary>A box between two points, as a fence or a ramp: its upper middle line runs from one to the other.</summary>
    public static BoxShape Beam(SceneObject parent, string name, Vector3 from, Vector3 to, float width, float thickness)
    {
        var beam = new SceneObject(name, parent);
        var along = to - from;
        beam.Rotation = Rotation.Look(along);
        beam.Position = (from + to) / 2 - beam.Up * (thickness / 2);
        return beam.Add(new BoxShape { Size = new(width, thickness, along.Length()) });
    }

    public static void Block(SceneObject parent, SiteBlock block)
    {
        var thing = block.Mark(parent, block.Name);
        var size = block.Size!;
        if (block.Round) Row(thing, size[0], size[1], size[2]);
        else thing.Add(new BoxShape { Size = new(size[0], size[1], size[2]), Center = Vector3.Up * (size[1] / 2) });
    }

    /// <summary>Round at both ends, so that one slides off them; as long as it is deep it is round all over.</summary>
    private static void Row(SceneObject thing, float length, float height, float depth)
    {
        var radius = depth / 2;
        var straight = length - depth;
        if (straight <= 0)
        {
            Round(thing, radius, height);
            return;
        }
        thing.Add(new BoxShape { Size = new(straight, height, depth), Center = Vector3.Up * (height / 2) });
        Round(new("Left end", thing) { LocalPosition = new(-straight / 2, 0, 0) }, radius, height);
        Round(new("Right end", thing) { LocalPosition = new(straight / 2, 0, 0) }, radius, height);
    }

    /// <summary>Something round that stands in the ground.</summary>
    public static void Round(SceneObject thing, float radius, float height) =>
        thing.Add(new CapsuleShape { Radius = radius, Height = height + radius, Center = Vector3.Up * ((height - radius) / 2) });

    /// <summary>Walls are what lies on the lots but in no room. The doors cut them open up to their lintels.</summary>
    public static void Walls(SceneObject parent, IEnumerable<Area> lots, IEnumerable<Area> rooms,
        IEnumerable<Opening> doors, float bottom, float top)
        => Fill(parent, "Wall", lots, rooms, [.. doors.Select(d => (GapOf(d), bottom + d.Height))], bottom, top);

    /// <summary>A floor or ceiling over the lots, with holes for hatches and stairs.</summary>
    public static void Slab(SceneObject parent, string name, IEnumerable<Area> lots, IEnumerable<Area> holes, float bottom, float top)
        => Fill(parent, name, lots, holes, [], bottom, top);

    private static void Fill(SceneObject parent, string name, IEnumerable<Area> lots, IEnumerable<Area> holes,
        List<(Area Area, float Top)> gaps, float bottom, float top)
    {
        var land = lots.ToList();
        var open = holes.ToList();
        var all = land.Concat(open).Concat(gaps.Select(g => g.Area)).ToList();
        var xs = all.SelectMany(a => new[] { a.Left, a.Right }).Distinct().Order().ToArray();
        var zs = all.SelectMany(a => new[] { a.Near, a.Far }).Distinct().Order().ToArray();

        // From which height up each cell between the lines is solid; infinite where it is open.
        var solid = new float[xs.Length - 1, zs.Length - 1];
        for (var x = 0; x < xs.Length - 1; x++)
            for (var z = 0; z < zs.Length - 1; z++)
            {
                var middle = new Vector3((xs[x] + xs[x + 1]) / 2, 0, (zs[z] + zs[z + 1]) / 2);
                var isSolid = land.Exists(a => a.Contains(middle)) && !open.Exists(a => a.Contains(middle));
                var gap = gaps.Find(g => g.Area.Contains(middle));
                solid[x, z] = !isSolid ? float.PositiveInfinity : gap.Top > 0 ? gap.Top : bottom;
            }

        for (var x = 0; x < xs.Length - 1; x++)
            for (var z = 0; z < zs.Length - 1; z++)
            {
                var from = solid[x, z];
                if (!(from < top)) continue;
                var (right, far) = Grow(solid, x, z);
                Box(parent, name, new(xs[x], from, zs[z]), new(xs[right], top, zs[far]));
            }
    }

    /// <summary>The widest block of equal cells from here on; it is taken out, so that no wall stands twice.</summary>
    private static (int Right, int Far) Grow(float[,] solid, int x, int z)
    {
        var kind = solid[x, z];
        var right = x + 1;
        var far = z + 1;
        while (right < solid.GetLength(0) && solid[right, z] == kind) right++;
        while (far < solid.GetLength(1) && Enumerable.Range(x, right - x).All(i => solid[i, far] == kind)) far++;
        for (var i = x; i < right; i++)
            for (var j = z; j < far; j++) solid[i, j] = float.PositiveInfinity;
        return (right, far);
    }

    private static Area GapOf(Opening door)
    {
        const float reach = 0.45f;              // through the thickest wall
        var x = door.Centre[0];
        var z = door.Centre[1];
        var half = door.Width / 2;
        return door.Wall == "z" ? new(x - half, z - reach, x + half, z + reach) : new(x - reach, z - half, x + reach, z + half);
    }

    /// <summary>In the boy's way, but not on the walking map: the father moves it himself.</summary>
    public static void Movable(SceneObject thing, Bounds box)
    {
        thing.Add(new Body { IsKinematic = true });
        thing.Add(new BoxShape { Size = box.Size, Center = box.Center });
    }
}
