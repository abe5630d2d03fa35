namespace Zumel.World;

/// <summary>Low heaps that the wind has left round trunks, posts and stuck tools and along the fences, so that none meets the snow in a hard line.</summary>
internal sealed class FootSnow(Plan plan)
{
    private const int Sides = 9;                // of a heap
    private const float RimDepth = 0.08f;       // m: it runs out under the ground
    private const float LumpLength = 0.9f;      // m
    private const float Shine = 0.35f;          // share of its slope that the light sees: a low sun would make a white cap of it
    private const float LeastReach = 0.35f;     // m: where a path leaves less room there is none
    private const float StuckHeight = 0.6f;     // m: what the plan hangs lower, out of doors, is stuck in the snow
    private const float FenceSpacing = 1;       // m between two rows of points
    private const float FenceHeight = 0.24f;    // m
    private const float FenceReach = 0.75f;     // m
    private const float BesidePath = 4.2f;      // m from a path's line: its own snow swells up there, and would stick out of a fence's
    private const float SheetSize = 24;         // m: what lies so close together is one mesh
    private const float LowDistance = 22;       // m from which it is left out on Low

    private static readonly HashSet<string> posts = ["scarecrow", "post of the washing line", "bird feeder"];

    // From the middle to the rim: shares of its reach and of its height. It swells up out of level snow.
    private static readonly (float Away, float Up, Color Tint)[] profile =
        [(0, 1, new(0.7f, 0.76f, 0.94f)), (0.42f, 0.42f, Color.White), (1, 0, Color.White)];

    private static readonly Material snow = new("drift") { Name = "Snow round feet", Color = Terrain.Snow };

    private readonly Dictionary<(int, int), Sheet> sheets = [];

    public static void Build(Scene scene, Plan plan)
    {
        var feet = new FootSnow(plan);
        var yard = Area.From(plan.Yard.FenceRect);
        foreach (var tree in plan.Trees)
            if (tree.Kind != "bush" && yard.Contains(new(tree.Pos))) feet.Heap(new(tree.Pos), height: 0.18f, reach: 1.1f);
        foreach (var lamp in plan.Lamps)
            if (lamp.Mount is Lamps.LampPost or Lamps.StreetLamp) feet.Heap(Lamps.FootOf(lamp), height: 0.2f, reach: 0.7f);
        foreach (var thing in plan.Blocks.Concat(plan.Scenery))
            if (posts.Contains(thing.Name)) feet.Heap(thing.Position, height: 0.17f, reach: 0.6f);
        foreach (var item in plan.Items)
        {
            var isFixed = item.Hangs || item.Leans;
            if (isFixed && item.Position.Y < StuckHeight && !plan.IsUnderRoof(item.Position)) feet.Heap(item.Position, height: 0.08f, reach: 0.5f);
        }
        foreach (var fence in plan.Fences)
            if (fence.Leaves == 0 && fence.Leaf == null && fence.Name != Fences.Wicket) feet.Bank(fence);

        var all = scene.Create("Snow round feet");
        foreach (var sheet in feet.sheets.Values) sheet.Show(all);
        all.Add(new FarViewDetailDistance { targets = [.. all.AllBelow<MeshVisual>()], lowDistance = LowDistance });
    }

    private void Heap(Vector3 middle, float height, float reach)
    {
        var free = reach;
        while (free > LeastReach && Enumerable.Range(0, Sides).Any(side => IsOnPath(middle + Outwards(side) * free))) free -= 0.05f;
        if (free <= LeastReach) return;
        var sheet = SheetAt(middle);
        for (var side = 0; side <= Sides; side++)       // the last lies on the first
            sheet.AddRow(middle, Outwards(side), height * free / reach, free, isFirst: side == 0);
    }

    private static Vector3 Outwards(int side) => Rotation.About(Vector3.Up, -360f * side / Sides) * Vector3.Forward;
    private static bool IsOnPath(Vector3 rim) => DaruzPathLayout.Covers(new(rim.X, rim.Z));

    /// <summary>On both sides of a fence; at its ends and beside a path the snow runs out.</summary>
    private void Bank(Fence fence)
    {
        var rows = (int)MathF.Ceiling(Vector3.Distance(fence.Start, fence.End) / FenceSpacing);
        var aside = Vector3.Cross(Vector3.Up, fence.End - fence.Start).Normalized;
        for (var row = 1; row <= rows; row++)
        {
            if (HeightAt(row - 1) + HeightAt(row) == 0) continue;
            AddRow(row - 1, aside, isFirst: true);
            AddRow(row, aside, isFirst: false);
            AddRow(row, -aside, isFirst: true);
            AddRow(row - 1, -aside, isFirst: false);

            void AddRow(int at, Vector3 outwards, bool isFirst) =>
                SheetAt(PlaceOf(row)).AddRow(PlaceOf(at), outwards, HeightAt(at), FenceReach, isFirst);
        }

        Vector3 PlaceOf(int row) => Vector3.Lerp(fence.Start, fence.End, (float)row / rows);

        float HeightAt(int row) =>
            row == 0 || row == rows || DaruzPathLayout.IsWithin(BesidePath, new(PlaceOf(row).X, PlaceOf(row).Z)) ? 0 : FenceHeight;
    }

    private Sheet SheetAt(Vector3 place)
    {
        var cell = ((int)MathF.Floor(place.X / SheetSize), (int)MathF.Floor(place.Z / SheetSize));
        return sheets.TryGetValue(cell, out var known) ? known : sheets[cell] = new(plan);
    }

    /// <summary>Rows of points from where something stands to the rim of its snow. Normals are reckoned, not found from faces: no seam shows between two sheets.</summary>
    private sealed class Sheet(Plan plan)
    {
        private readonly List<Vector3> points = [];
        private readonly List<Vector3> normals = [];
        private readonly List<Color> colors = [];
        private readonly List<int> faces = [];

        public void AddRow(Vector3 foot, Vector3 outwards, float height, float reach, bool isFirst)
        {
            foreach (var (away, up, tint) in profile)
            {
                var place = foot + outwards * (reach * away);
                var depth = SnowTiles.DepthAt(place, plan);
                var ground = Ground.Height(place.X, place.Z, plan) + depth;
                var lumps = 0.5f + Maths.Noise(place.X / LumpLength, place.Z / LumpLength);
                var fall = Shine * height * up * lumps / reach;
                points.Add(place with { Y = ground + (height * up > 0 ? height * up * lumps : -RimDepth) });
                normals.Add((Ground.Normal(place, plan) + (depth > 0 ? FallOfBank(place) : default) + outwards * fall).Normalized);
                colors.Add(tint);
            }
            if (isFirst) return;
            for (var i = points.Count - profile.Length + 1; i < points.Count; i++)
            {
                faces.AddRange([i - profile.Length - 1, i - 1, i]);
                faces.AddRange([i - profile.Length - 1, i, i - profile.Length]);
            }
        }

        /// <summary>Beside a path it lies on a slope, and is lit like it.</summary>
        private Vector3 FallOfBank(Vector3 place)
        {
            const float near = 0.4f;        // m
            var fallX = SnowTiles.DepthAt(place - Vector3.Right * near, plan) - SnowTiles.DepthAt(place + Vector3.Right * near, plan);
            var fallZ = SnowTiles.DepthAt(place - Vector3.Forward * near, plan) - SnowTiles.DepthAt(place + Vector3.Forward * near, plan);
            return (Vector3.Right * fallX + Vector3.Forward * fallZ) / (2 * near);
        }

        public void Show(SceneObject all)
        {
            var mesh = new Mesh
            {
                Name = "Snow round a foot",
                Points = [.. points],
                Normals = [.. normals],
                Colors = [.. colors],
                Faces = [[.. faces]],
            };
            mesh.ComputeBounds();
            var heap = new SceneObject("Snow", all);
            heap.Add(new MeshVisual { Mesh = mesh, Materials = [snow] });
            heap.Add<GroundSnowBakedReceiver>();
        }
    }
}
