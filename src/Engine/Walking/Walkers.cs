using System.Runtime.InteropServices;

namespace Zumel.Engine;

/// <summary>All walkers among each other: whom they go round, and who gives way when two touch.</summary>
internal static class Walkers
{
    private const float PartingSpeed = 1;       // m/s beyond their own: two who were wedged into each other part no faster
    private const float Sideways = 0.3f;        // of a push: they slide past each other, not to and fro

    private static readonly List<Walker> all = [];
    private static readonly List<(Vector3 Place, float Clearance)> obstacles = [];

    public static void Add(Walker walker) => all.Add(walker);
    public static void Remove(Walker walker) => all.Remove(walker);

    public static void MoveAll()
    {
        if (Time.Delta <= 0) return;
        foreach (var walker in all) walker.Move(Time.Delta);
        for (var i = 0; i < all.Count; i++)
            for (var j = i + 1; j < all.Count; j++) KeepApart(all[i], all[j]);
        foreach (var walker in all)
        {
            walker.GetOn(Time.Delta);
            walker.Write();
        }
    }

    /// <summary>Who never walks and gives way less than he does, as a snowman or a snowball: paths lead round them.</summary>
    public static ReadOnlySpan<(Vector3 Place, float Clearance)> ObstaclesFor(Walker walker)
    {
        obstacles.Clear();
        foreach (var other in all)
        {
            var isObstacle = other.Speed == 0 && other.Priority < walker.Priority && walker.IsOnOneFloor(other);
            if (isObstacle) obstacles.Add((other.NextPosition, walker.Radius + other.Radius + WalkMap.Cell));
        }
        return CollectionsMarshal.AsSpan(obstacles);
    }

    /// <summary>Pushes two who touch apart. Who stands holds up who walks.</summary>
    private static void KeepApart(Walker walker, Walker other)
    {
        if (!walker.IsWalking) (walker, other) = (other, walker);
        if (!walker.IsWalking || !walker.IsOnOneFloor(other)) return;
        // Push by push: in a slow frame a runner comes deep into the other.
        var farthest = (walker.OwnSpeed + other.OwnSpeed + PartingSpeed) * Time.Delta;
        for (; farthest > 0; farthest -= WalkMap.Cell)
        {
            var between = (other.NextPosition - walker.NextPosition).Flat;
            var distance = between.Length();
            var overlap = walker.Radius + other.Radius - distance;
            if (overlap <= 0) return;
            if (!other.IsWalking) walker.HoldUp();
            if (ShareOfPush(walker, other) is not { } share) return;

            var push = MathF.Min(overlap, MathF.Min(farthest, WalkMap.Cell));
            var ahead = distance > 0.001f ? between / distance : Vector3.UnitX;
            var away = new Vector3(ahead.Z, 0, -ahead.X) * Sideways - ahead;
            if (share > 0) walker.Slide(away * push * share);
            if (share < 1) other.Slide(-away * push * (1 - share));
            if (push == overlap) return;
        }
    }

    /// <summary>Who gives way: 1 is the walker, 0 the other, and between them both do. Null is nobody.</summary>
    private static float? ShareOfPush(Walker walker, Walker other)
    {
        if (other.IsWalking) return walker.Priority == other.Priority ? 0.5f : walker.Priority > other.Priority ? 1 : 0;
        if (walker.IsPatient) return 1;
        return other.Priority > walker.Priority ? 0 : null;     // he pushes him aside, or walks through him
    }
}
