namespace Zumel.Engine;

/// <summary>Spreads over the cells of a map, to find out what would be if something stood in the way.</summary>
internal sealed class WalkFlood(WalkMap map)
{
    private static readonly (int X, int Z)[] sides = [(1, 0), (-1, 0), (0, 1), (0, -1)];

    private readonly HashSet<int> seen = [];
    private readonly Queue<WalkMap.Spot> open = new();

    /// <summary>Only over ground that lies ahead of the start.</summary>
    public bool GetsAway(WalkMap.Spot from, Vector3 ahead, float distance, Vector3 obstacle, float clearance)
    {
        var start = map.Middle(from);
        seen.Clear();
        open.Clear();
        Enter(from);
        while (open.TryDequeue(out var at))
        {
            if ((map.Middle(at) - start).Flat.Length() >= distance) return true;
            foreach (var (x, z) in sides) Enter(map.Next(at, x, z));
        }
        return false;

        void Enter(WalkMap.Spot spot)
        {
            if (spot.IsNone || map.FieldOf[spot.Cell] == WalkMap.Slack || !seen.Add(spot.Cell)) return;
            var place = map.Middle(spot);
            var isAhead = Vector3.Dot(place - start, ahead) >= 0;
            if (isAhead && (place - obstacle).Flat.Length() >= clearance) open.Enqueue(spot);
        }
    }
}
