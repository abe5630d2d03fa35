namespace Zumel.Interaction;

// The way of a climb, as points for his feet: from where he stands to a place where he can stand again.
public partial class AtticLadder
{
    // Metres.
    private const float ProbeAbove = 0.65f;
    private const float ProbeLength = 1.25f;
    private const float Clearance = 0.025f;
    private const float MapReach = 0.8f;
    private const float MapLevel = 0.35f;
    private const float SameFloor = 0.6f;
    private const float MapSlack = 0.1f;        // drawers and handles stand so far into the ways of the map
    private const float TopStride = 0.2f;
    private const float LookAhead = 0.22f;

    // Up components of normals.
    private const float FlatEnough = 0.7f;
    private const float WallLike = 0.65f;

    private readonly List<Vector3> route = [];
    private readonly List<Vector3> groundApproach = [];
    private Vector3 forward;
    private Vector3 safeTop;
    private Vector3 safeBottom;
    private bool hasEndpoints;

    private bool Passes(Shape shape, Controller player) => player.IsPassable(shape) || shape.Object.IsBelow(Object);

    private static float RadiusOf(Controller player) => MathF.Min(player.Capsule.Bounds.Size.X, player.Capsule.Bounds.Size.Z) / 2;

    private bool FindEndpoints(Controller player)
    {
        forward = Direction;
        hasEndpoints = forward != default
            && FindStandingPlace(player, bottom.Position, -forward, nearest: 0.38f, farthest: 1.05f, stride: 0.12f, out safeBottom)
            && FindStandingPlace(player, crest.Position, forward, nearest: 0.8f, farthest: 3.6f, stride: 0.15f, out safeTop);
        return hasEndpoints;
    }

    private bool FindStandingPlace(Controller player, Vector3 from, Vector3 way, float nearest, float farthest, float stride,
        out Vector3 feet)
    {
        for (var distance = nearest; distance <= farthest; distance += stride)
            if (FloorAt(from + way * distance, player, out feet) && RoomFor(feet, player)) return true;
        feet = from;
        return false;
    }

    private bool FloorAt(Vector3 point, Controller player, out Vector3 feet)
    {
        feet = point;
        foreach (var hit in Physics.CastRay(point + Vector3.Up * ProbeAbove, -Vector3.Up, ProbeLength))
        {
            if (Passes(hit.Shape, player) || hit.Normal.Y < FlatEnough) continue;
            feet.Y = hit.Point.Y + Clearance;
            return true;
        }
        return false;
    }

    private bool RoomFor(Vector3 feet, Controller player)
    {
        var radius = RadiusOf(player) + Clearance;
        var low = radius + Clearance;
        var high = MathF.Max(low, player.StandingPlayerHeight - radius + 0.07f);
        foreach (var shape in Physics.OverlapCapsule(feet + Vector3.Up * low, feet + Vector3.Up * high, radius))
            if (!player.IsPassable(shape)) return false;
        return true;
    }

    private bool GroundSegmentClear(Vector3 from, Vector3 to, Controller player, float slack = 0)
    {
        var way = to - from;
        if (way.Length() < 0.03f) return true;
        var radius = 0.95f * RadiusOf(player) - slack;
        var low = radius + 0.06f;
        var high = MathF.Max(low, player.StandingPlayerHeight - radius - 0.04f);
        foreach (var hit in Physics.CastCapsule(from + Vector3.Up * low, from + Vector3.Up * high, radius, way.Normalized, way.Length()))
            if (!Passes(hit.Shape, player) && hit.Normal.Y < WallLike) return false;
        return true;
    }

    /// <summary>Straight to the foot of the ladder, or else round what is in the way.</summary>
    private bool PrepareGroundApproach(Controller player)
    {
        groundApproach.Clear();
        var start = Feet(player.Capsule);
        if (!GroundSegmentClear(start, safeBottom, player) && !AddDetour(start, player))
        {
            groundApproach.Clear();
            return false;
        }
        groundApproach.Add(safeBottom);
        return true;
    }

    private bool AddDetour(Vector3 start, Controller player)
    {
        var path = new WalkPath();
        if (!OnMap(start, out var from) || !OnMap(safeBottom, out var to)) return false;
        if (Walking.Find(from, to, path) != PathStatus.Complete) return false;
        var last = start;
        foreach (var corner in path.Corners)
        {
            var isLevel = FloorAt(corner, player, out var feet) && MathF.Abs(feet.Y - start.Y) <= SameFloor;
            if (!isLevel || !GroundSegmentClear(last, feet, player, MapSlack)) return false;
            groundApproach.Add(feet);
            last = feet;
        }
        return GroundSegmentClear(last, safeBottom, player, MapSlack);
    }

    private static bool OnMap(Vector3 point, out Vector3 found) =>
        Walking.Nearest(point, MapReach, out found) && MathF.Abs(found.Y - point.Y) <= MapLevel;

    /// <summary>The way down is the way up backwards, without the walk over the floor.</summary>
    private void BuildRoute()
    {
        routeIndex = 0;
        route.Clear();
        if (descending) route.Add(safeBottom);
        else route.AddRange(groundApproach);
        route.Add(bottom.Position);
        route.Add(crest.Position);
        AddTopRoute(rider!);
        if (descending) route.Reverse();
    }

    /// <summary>His feet rise before they reach a higher floor.</summary>
    private void AddTopRoute(Controller player)
    {
        var length = Vector3.Dot(safeTop - crest.Position, forward);
        for (var distance = TopStride; distance < length; distance += TopStride)
        {
            var point = crest.Position + forward * distance;
            if (FloorAt(point + forward * LookAhead, player, out var ahead)) point.Y = MathF.Max(point.Y, ahead.Y);
            if (FloorAt(point, player, out var here)) point.Y = MathF.Max(point.Y, here.Y);
            route.Add(point);
        }
        route.Add(safeTop);
    }
}
