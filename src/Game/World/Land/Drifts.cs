namespace Zumel.World;

/// <summary>
/// Deep snow on one tile of the land. The wind has laid it in waves and heaped it against walls, fences and trees;
/// where anybody walks, works or plays the ground stays level.
/// </summary>
internal sealed class Drifts
{
    private const float LeastDepth = 0.2f;          // m
    private const float WaveHeight = 0.55f;         // m
    private const float WaveLength = 6.5f;          // m, along the wind
    private const float CrestLength = 12;           // m, across it
    private const float WindAngle = 0.5f;           // radians from the east
    private const float RampWidth = 1.9f;           // m from level ground to whole drifts
    private const float VergeWidth = 0.7f;          // m of level ground beside a path
    private const float StandingRoom = 0.9f;        // m of level ground round a marker or an item
    private const float OnTheGround = 0.3f;         // m: anything lower in the plan stands on the ground
    private const float EavesWidth = 0.95f;         // m from a wall in which the snow stays below the floor
    private const float UnderFloor = 0.06f;         // m by which it stays below
    private const float KneeDeep = 0.28f;           // m of snow round what stands in the yard
    private const float Slope = 0.25f;              // m more with every metre
    private const float LowAtFence = 0.3f;          // m of snow at a fence, so that nobody looks over it
    private const float SlopeAtFence = 0.1f;        // m more with every metre
    private const float FenceReach = 4;             // m
    private const float BesidePath = 3.8f;          // m from a path's middle that get no shade

    private readonly Tile tile;
    private readonly float[,] room;                 // m to the nearest level ground
    private readonly float[,] heaped;               // m of snow on top of the waves
    private readonly float[,] most;                 // m that it may be deep in all

    public readonly int Across;
    public readonly int Along;

    /// <summary>How much of the sky is hidden, 0 to 1.</summary>
    public readonly float[,] Shade;

    public Drifts(Tile tile, Plan plan)
    {
        this.tile = tile;
        Across = (int)(tile.Size[0] / tile.Spacing) + 1;
        Along = (int)(tile.Size[2] / tile.Spacing) + 1;
        room = Filled(RampWidth);
        heaped = Filled(0);
        most = Filled(float.MaxValue);
        Shade = Filled(0);
        HeapAgainstThings(plan);
        LevelWays(plan);
        LevelPlaces(plan);
    }

    public Vector2 PlaceOf(int x, int z) => new(tile.Min[0] + x * tile.Spacing, tile.Min[2] + z * tile.Spacing);

    public float HeightAt(int x, int z) =>
        room[x, z] <= 0 ? 0 : MathF.Min(most[x, z], Maths.Smooth(room[x, z] / RampWidth) * (Waves(PlaceOf(x, z)) + heaped[x, z]));

    /// <summary>Long crests across the wind, with wide hollows between them.</summary>
    private static float Waves(Vector2 place)
    {
        var (sin, cos) = MathF.SinCos(WindAngle);
        var down = place.X * cos + place.Y * sin;
        var across = place.Y * cos - place.X * sin;
        var crest = MathF.Max(0, 1 - 3.2f * MathF.Abs(Maths.Noise(down / WaveLength, across / CrestLength) - 0.5f));
        return LeastDepth + WaveHeight * crest * crest * 1.6f * Maths.Noise(across / CrestLength + 40, down / CrestLength);
    }

    private void HeapAgainstThings(Plan plan)
    {
        foreach (var fence in plan.Fences)
        {
            var line = Outline.Line(fence.From, fence.To);
            Heap(line, height: 0.4f, width: 2.8f, shade: fence.SeeThrough ? 0.3f : 0.6f);
            Near(line, FenceReach, (x, z, away) => most[x, z] = MathF.Min(most[x, z], LowAtFence + SlopeAtFence * away));
        }
        foreach (var tree in plan.Trees)
            Heap(Outline.Circle(tree.Pos, 0), height: 0.22f, width: tree.Radius + 1, shade: tree.Kind == "fir" ? 1.1f : 0.45f);
        foreach (var thing in plan.Blocks.Concat(plan.Scenery))
        {
            if (thing.Pos[1] >= OnTheGround) continue;
            var foot = thing.Size == null ? Outline.Circle(thing.Pos, 0) : Outline.Of(thing);
            if (thing.Size != null) Heap(foot, height: 0, width: 1.6f, shade: 0.7f);
            Near(foot, 2 * RampWidth, (x, z, away) => most[x, z] = MathF.Min(most[x, z], KneeDeep + Slope * MathF.Max(0, away)));
        }
        foreach (var place in plan.Places)
            foreach (var lot in place.Lots)
            {
                var isBuilding = place.FloorY > 0;
                if (isBuilding) Heap(Outline.Rect(lot), height: 0.4f, width: 3.2f, shade: 0.8f);
                else Level(Outline.Rect(lot));
                var deepest = MathF.Max(0, place.FloorY - UnderFloor);
                Near(Outline.Rect(lot), EavesWidth, (x, z, _) => most[x, z] = MathF.Min(most[x, z], deepest));
            }
    }

    private void LevelWays(Plan plan)
    {
        foreach (var path in plan.Paths.Lines)
            for (var i = 1; i < path.Length; i++)
            {
                var line = Outline.Line(path[i - 1], path[i]);
                Level(line with { Radius = DaruzPathLayout.Width / 2 + VergeWidth });
                Near(line with { Radius = BesidePath }, 1, (x, z, away) => Shade[x, z] *= MathF.Max(0, away));
            }
        foreach (var track in plan.Tracks) LevelAlong(track.Line, track.Width + tile.Spacing);
        foreach (var door in plan.Doors)
        {
            var leadsOutside = !door.Rooms.All(id => Array.Exists(plan.Rooms, inside => inside.Id == id));
            if (leadsOutside) Level(Outline.Circle(door.Centre, door.Width));
        }
    }

    private void LevelPlaces(Plan plan)
    {
        foreach (var free in plan.Free)
        {
            if (free.Room != "" || free.Above) continue;
            if (free.Rect != null) Level(Outline.Rect(free.Rect));
            else if (free.Circle is [var x, var z, var radius]) Level(Outline.Circle([x, z], radius));
            else LevelAlong(free.Lane, free.Width);
        }
        foreach (var spot in plan.Markers.Values.SelectMany(group => group.Values).Concat(plan.Items))
            if (spot.Pos[1] < OnTheGround) Level(Outline.Circle(spot.Pos, StandingRoom));
        foreach (var thing in plan.Scenery)
            if (thing.Rect != null) Level(Outline.Rect(thing.Rect));
    }

    private void LevelAlong(float[][] line, float width)
    {
        for (var i = 1; i < line.Length; i++) Level(Outline.Line(line[i - 1], line[i]) with { Radius = width / 2 });
    }

    private void Level(Outline shape) => Near(shape, RampWidth, (x, z, away) => room[x, z] = MathF.Min(room[x, z], away));

    private void Heap(Outline shape, float height, float width, float shade) => Near(shape, width, (x, z, away) =>
    {
        var close = 1 - Maths.Smooth(away / width);
        heaped[x, z] = MathF.Max(heaped[x, z], height * close);
        Shade[x, z] = MathF.Min(1, MathF.Max(Shade[x, z], shade * close));
    });

    /// <summary>Visits the points within reach of a shape, and tells how far from it each lies.</summary>
    private void Near(Outline shape, float reach, Action<int, int, float> visit)
    {
        var corner = PlaceOf(0, 0);
        var margin = new Vector2(shape.Radius + reach);
        var low = (Vector2.Min(shape.From, shape.To) - margin - corner) / tile.Spacing;
        var high = (Vector2.Max(shape.From, shape.To) + margin - corner) / tile.Spacing;
        for (var x = Math.Max(0, (int)low.X); x <= high.X && x < Across; x++)
            for (var z = Math.Max(0, (int)low.Y); z <= high.Y && z < Along; z++)
                if (shape.DistanceTo(PlaceOf(x, z)) is var away && away < reach) visit(x, z, away);
    }

    private float[,] Filled(float value)
    {
        var map = new float[Across, Along];
        for (var x = 0; x < Across; x++)
            for (var z = 0; z < Along; z++) map[x, z] = value;
        return map;
    }

    /// <summary>A line or a rectangle on the ground, grown by a radius. Points of the plan have x first and z last.</summary>
    private readonly record struct Outline(Vector2 From, Vector2 To, bool IsRect = false, float Radius = 0)
    {
        public static Outline Line(float[] from, float[] to) => new(new(from[0], from[^1]), new(to[0], to[^1]));
        public static Outline Circle(float[] middle, float radius) => Line(middle, middle) with { Radius = radius };
        public static Outline Rect(float[] rect) => new(new(rect[0], rect[1]), new(rect[2], rect[3]), IsRect: true);

        public static Outline Of(SiteBlock thing)
        {
            var half = thing.Rotation * Vector3.Right * (MathF.Max(0, thing.Size![0] - thing.Size[2]) / 2);
            var from = thing.Position - half;
            var to = thing.Position + half;
            return new(new(from.X, from.Z), new(to.X, to.Z), Radius: thing.Size[2] / 2);
        }

        public float DistanceTo(Vector2 place) =>
            Vector2.Distance(place, IsRect ? Vector2.Clamp(place, From, To) : DaruzPathLayout.Nearest(place, From, To, out _)) - Radius;
    }
}
