namespace Zumel.Tests.Soak;

/// <summary>
/// A building and the snow before it as a grid. For each place of the boy and of his father it knows how long a boy who does
/// everything right stays free there, and so where he should run. Whoever leaves the grid has got out.
/// </summary>
internal sealed class ChaseMap
{
    private const float Cell = 0.4f;                    // m
    private const float EyeHeight = 2.7f;               // m, his father's
    private const float BesideMap = 0.3f;               // m that his father may stand off his walking map
    private const float SameFloor = 1;                  // m above or below the building's
    private const float HighestStep = 0.45f;            // m
    private const float BodyRoom = 1;                   // m round his father that the boy can't enter
    private const float Farness = 0.02f;                // steps that a metre between them is worth
    private const float Farthest = 6;                   // m
    private const int Steps = 120;                      // of the boy, which he looks ahead: 16 s
    private const int StepsShown = 5;                   // so many of them he runs straight on, if nothing is in between

    private readonly Vector3 corner;
    private readonly int across;
    private readonly int along;
    private readonly float pace;                        // his father's, as a share of the boy's
    private readonly Ground boys;
    private readonly Ground fathers;
    private readonly ushort[][] pursuit;                // for each place of the boy: his father's next one, from each of his own
    private readonly float[][] freedom;                 // likewise: the steps for which the boy stays free

    /// <summary>Where one of them can stand, and the places beside each.</summary>
    private sealed class Ground
    {
        public readonly List<Vector3> Places = [];
        public readonly List<int> Cells = [];
        public readonly int[] At;                       // place in each cell, or -1
        public readonly int[][] Beside;

        public Ground(ChaseMap map, Func<Vector3, Vector3?> floor)
        {
            At = new int[map.across * map.along];
            for (var cell = 0; cell < At.Length; cell++)
            {
                At[cell] = -1;
                if (floor(map.MiddleOf(cell)) is not { } place) continue;
                At[cell] = Places.Count;
                Places.Add(place);
                Cells.Add(cell);
            }
            Beside = [.. Cells.Select(cell => PlacesBeside(cell, map.across).ToArray())];
        }

        /// <summary>Not behind furniture, where nobody gets.</summary>
        public List<int> LargestPart()
        {
            var isFound = new bool[Places.Count];
            List<int> largest = [];
            for (var first = 0; first < isFound.Length; first++)
            {
                if (isFound[first]) continue;
                List<int> part = [first];
                isFound[first] = true;
                for (var i = 0; i < part.Count; i++)
                    foreach (var beside in Beside[part[i]])
                    {
                        if (isFound[beside]) continue;
                        isFound[beside] = true;
                        part.Add(beside);
                    }
                if (part.Count > largest.Count) largest = part;
            }
            return largest;
        }

        private IEnumerable<int> PlacesBeside(int cell, int across)
        {
            for (var x = -1; x <= 1; x++)
                for (var z = -1; z <= 1; z++)
                {
                    var column = cell % across + x;
                    if (column < 0 || column >= across || (x, z) == default) continue;
                    var isOpen = Joins(cell, cell + x) && Joins(cell, cell + z * across) && Joins(cell, cell + z * across + x);
                    if (isOpen) yield return At[cell + z * across + x];
                }
        }

        private bool Joins(int from, int to) =>
            to >= 0 && to < At.Length && At[to] >= 0 && MathF.Abs(Places[At[from]].Y - Places[At[to]].Y) < HighestStep;
    }

    /// <summary>Between two corners at the height of the floor.</summary>
    public ChaseMap(Vector3 from, Vector3 to, float pace, float graspReach)
    {
        corner = from;
        across = (int)((to.X - from.X) / Cell);
        along = (int)((to.Z - from.Z) / Cell);
        this.pace = pace;
        boys = new(this, BoysFloor);
        fathers = new(this, FathersFloor);
        var isCaught = new bool[boys.Places.Count][];
        var goals = new int[boys.Places.Count];
        var within = fathers.LargestPart();
        for (var boy = 0; boy < goals.Length; boy++)
        {
            isCaught[boy] = [.. fathers.Places.Select(father => (boys.Places[boy] - father).Flat.Length() < graspReach && Sees(father, boys.Places[boy]))];
            goals[boy] = NearestInSight(within, boys.Places[boy]);
        }
        pursuit = new ushort[goals.Length][];
        Parallel.For(0, goals.Length, boy => pursuit[boy] = WaysTo(goals[boy]));
        freedom = Solve(isCaught);
    }

    private Vector3 MiddleOf(int cell) => corner + new Vector3(cell % across + 0.5f, 0, cell / across + 0.5f) * Cell;

    private static bool IsInTheWay(Shape shape) =>
        !Pilot.Boy.IsPassable(shape) && !shape.Object.IsBelow(Pilot.Dad.Object) && shape.Above<VillageDoor>() == null;

    private static Vector3? BoysFloor(Vector3 middle)
    {
        const float from = 1.7f, length = 3, ankles = 0.25f, slimmer = 0.03f;
        foreach (var hit in Physics.CastRay(middle + Vector3.Up * from, -Vector3.Up, length))
        {
            if (!IsInTheWay(hit.Shape)) continue;
            var radius = Pilot.Boy.Capsule.Radius - slimmer;
            var low = hit.Point + Vector3.Up * (ankles + radius);
            var high = hit.Point + Vector3.Up * (Pilot.Boy.Capsule.Height - radius);
            foreach (var shape in Physics.OverlapCapsule(low, high, radius))
                if (IsInTheWay(shape)) return null;
            return hit.Point;
        }
        return null;
    }

    private static Vector3? FathersFloor(Vector3 middle) =>
        Walking.Floor(middle, SameFloor) is { } height && Walking.Nearest(middle with { Y = height }, BesideMap, out var place) ? place : null;

    private static bool Sees(Vector3 father, Vector3 boy)
    {
        foreach (var hit in Physics.Between(father + Vector3.Up * EyeHeight, boy + Vector3.Up * DadSenses.BoyChest))
            if (IsInTheWay(hit.Shape) && hit.Shape.Above<InventoryItem>() == null) return false;
        return true;
    }

    /// <summary>Where his father runs to come near to him: not behind a wall.</summary>
    private int NearestInSight(List<int> within, Vector3 boy)
    {
        var nearest = within.OrderBy(father => (fathers.Places[father] - boy).LengthSquared());
        return nearest.FirstOrDefault(father => Sees(fathers.Places[father], boy), nearest.First());
    }

    /// <summary>The next place from each: of several that are as near, the one that lies straight ahead.</summary>
    private ushort[] WaysTo(int goal)
    {
        var steps = new int[fathers.Places.Count];
        Array.Fill(steps, int.MaxValue);
        steps[goal] = 0;
        var open = new Queue<int>([goal]);
        while (open.TryDequeue(out var place))
            foreach (var beside in fathers.Beside[place])
            {
                if (steps[beside] <= steps[place] + 1) continue;
                steps[beside] = steps[place] + 1;
                open.Enqueue(beside);
            }
        var next = new ushort[steps.Length];
        for (var place = 0; place < next.Length; place++)
        {
            var best = place;
            foreach (var beside in fathers.Beside[place])
                if (steps[beside] < steps[best] || steps[beside] == steps[best] && Away(beside) < Away(best)) best = beside;
            next[place] = (ushort)best;
        }
        return next;

        float Away(int place) => (fathers.Places[place] - fathers.Places[goal]).LengthSquared();
    }

    /// <summary>Backwards from the end: with so many steps left, each place is worth what the best one beside it was with a step less.</summary>
    private float[][] Solve(bool[][] isCaught)
    {
        var now = boys.Places.Select(_ => new float[fathers.Places.Count]).ToArray();
        var before = boys.Places.Select(_ => new float[fathers.Places.Count]).ToArray();
        for (var steps = 1; steps <= Steps; steps++)
        {
            (now, before) = (before, now);
            var fatherSteps = MathF.Floor(steps * pace) > MathF.Floor((steps - 1) * pace);
            Parallel.For(0, now.Length, boy =>
            {
                var isOut = IsAtEdge(boys.Cells[boy]);
                for (var father = 0; father < now[boy].Length; father++)
                {
                    if (isCaught[boy][father]) continue;
                    var away = MathF.Min(Farthest, (boys.Places[boy] - fathers.Places[father]).Flat.Length());
                    var rest = isOut ? (steps - 1) * (1 + Farness * Farthest) : Worth(boy, father);
                    foreach (var beside in boys.Beside[boy]) rest = MathF.Max(rest, Worth(beside, father));
                    now[boy][father] = 1 + Farness * away + rest;
                }

                float Worth(int at, int father) => before[at][fatherSteps ? pursuit[at][father] : father];
            });
        }
        return now;
    }

    private bool IsAtEdge(int cell)
    {
        var x = cell % across;
        var z = cell / across;
        return x == 0 || z == 0 || x == across - 1 || z == along - 1;
    }

    /// <summary>
    /// Where he runs next, or null when he has got out. For <paramref name="headStart"/> seconds his father stays where he is and does
    /// not lay hands on him.
    /// </summary>
    public Vector3? BestWay(Vector3 boyAt, Vector3 fatherAt, float headStart)
    {
        if (NearestOf(boys, boyAt) is not { } boy || NearestOf(fathers, fatherAt) is not { } father) return null;
        if (IsAtEdge(boys.Cells[boy])) return null;
        List<float[]> worths = [[.. freedom.Select(row => row[father])]];
        for (var steps = (int)(headStart * Pilot.Boy.MaximumGroundSpeed / Cell); steps > 0; steps--)
        {
            var later = worths[^1];
            worths.Add([.. Enumerable.Range(0, later.Length).Select(place => later[BestBeside(place, later, fatherAt)])]);
        }

        var aim = boy;
        for (var step = 0; step < StepsShown; step++)
        {
            if (worths.Count > 1) worths.RemoveAt(worths.Count - 1);
            else
            {
                worths[0] = [.. Enumerable.Range(0, freedom.Length).Select(place => freedom[place][pursuit[place][father]])];
                if (step > 0) father = pursuit[boy][father];
            }
            boy = BestBeside(boy, worths[^1], fatherAt);
            if (IsStraight(boyAt, boys.Places[boy], fatherAt)) aim = boy;
        }
        return boys.Places[aim];
    }

    private int BestBeside(int place, float[] worth, Vector3 fatherAt)
    {
        var best = place;
        foreach (var beside in boys.Beside[place])
        {
            var room = (boys.Places[beside] - fatherAt).Flat.Length();
            var isFree = room > BodyRoom || room > (boys.Places[place] - fatherAt).Flat.Length();
            if (isFree && worth[beside] > worth[best]) best = beside;
        }
        return best;
    }

    private bool IsStraight(Vector3 from, Vector3 to, Vector3 fatherAt)
    {
        for (var share = 0.1f; share < 1; share += 0.1f)
        {
            var place = Vector3.Lerp(from, to, share);
            if (CellOf(place) is not { } cell || boys.At[cell] < 0) return false;
            var room = (place - fatherAt).Flat.Length();
            if (room < BodyRoom && room < (from - fatherAt).Flat.Length()) return false;
        }
        return true;
    }

    private int? CellOf(Vector3 place)
    {
        var x = (int)MathF.Floor((place.X - corner.X) / Cell);
        var z = (int)MathF.Floor((place.Z - corner.Z) / Cell);
        return x >= 0 && z >= 0 && x < across && z < along ? z * across + x : null;
    }

    private int? NearestOf(Ground ground, Vector3 to)
    {
        if (CellOf(to) is not { } cell) return null;
        return ground.At[cell] >= 0 ? ground.At[cell] : Enumerable.Range(0, ground.Places.Count).MinBy(place => (ground.Places[place] - to).LengthSquared());
    }
}
