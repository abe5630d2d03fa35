namespace Zumel.Leisure;

/// <summary>The father's way through the air: straight up, once round the house with two loops and a barrel roll, and away.</summary>
internal sealed class FireworkRoute
{
    // Shares of the flight's time.
    private const float LoopShare = 0.15f;
    private const float RollFrom = 0.44f;
    private const float RollUntil = 0.57f;
    private const float LookAhead = 0.002f;

    private const float ClimbShare = 0.08f;     // of the time outside the loops
    private const float SwayDegrees = 32;
    private const float LoopSwayDegrees = 14;

    private static readonly (float From, float Radius)[] loops = [(0.25f, 3.4f), (0.62f, 4.2f)];

    private readonly Vector3 start;
    private readonly Vector3[] points;

    /// <summary>All flight points but the last are a ring, which he enters at the one that is nearest.</summary>
    public FireworkRoute(Vector3 takeOff, Vector3[] flightPoints)
    {
        var ring = flightPoints[..^1];
        var entry = Array.IndexOf(ring, ring.MinBy(point => (point - takeOff).Flat.LengthSquared()));
        start = takeOff;
        points = [takeOff with { Y = ring[entry].Y }, .. ring[entry..], .. ring[..entry], flightPoints[^1]];
    }

    public Vector3 FireworkPosition(float progress) =>
        FireworkLoop(progress, out var position, out _) ? position : FireworkBasePosition(FireworkTravel(progress));

    /// <summary>How the rocket wants to be turned, given how it is turned now.</summary>
    public Quaternion Heading(float progress, Quaternion now)
    {
        if (FireworkLoop(progress, out _, out var looping)) return looping;
        var way = FireworkPosition(progress + LookAhead) - FireworkPosition(progress);
        if (way.LengthSquared() <= 0.00001f) return now;

        // Straight up, the sky can't tell where his back belongs: it goes to where he will come from.
        var isClimbing = FireworkTravel(progress + LookAhead) < ClimbShare;
        var along = Rotation.Look(way, isClimbing ? points[0] - points[1] : Vector3.Up);
        var roll = SwayDegrees * MathF.Sin(10 * MathF.PI * progress) + 360 * Maths.Smooth(Maths.Unlerp(RollFrom, RollUntil, progress));
        return along * Rotation.Euler(0, 0, roll);
    }

    /// <summary>The share of the way that lies behind him. It stands still during a loop.</summary>
    private static float FireworkTravel(float progress)
    {
        var travelled = progress;
        foreach (var (from, _) in loops) travelled -= Math.Clamp(progress - from, 0, LoopShare);
        return Math.Clamp(travelled / (1 - loops.Length * LoopShare), 0, 1);
    }

    private Vector3 FireworkBasePosition(float travel)
    {
        if (travel < ClimbShare) return Vector3.Lerp(start, points[0], Maths.Smooth(travel / ClimbShare));
        var last = points.Length - 1;
        var along = Maths.Unlerp(ClimbShare, 1, travel) * last;
        if (along < 1) along *= along * (2 - along);            // he hangs still above the roofs, and gathers way
        var i = Math.Min(last - 1, (int)along);
        return Maths.CatmullRom(points[Math.Max(i - 1, 0)], points[i], points[i + 1], points[Math.Min(i + 2, last)], along - i);
    }

    private bool FireworkLoop(float progress, out Vector3 position, out Quaternion rotation)
    {
        foreach (var (from, radius) in loops)
        {
            if (progress < from || progress > from + LoopShare) continue;
            var foot = FireworkBasePosition(FireworkTravel(from));
            var heading = (FireworkBasePosition(FireworkTravel(from) + 0.003f) - foot).Flat.Normalized;
            if (heading == default) heading = Vector3.Forward;
            var round = (progress - from) / LoopShare;
            var (sin, cos) = MathF.SinCos(MathF.Tau * round);
            position = foot + heading * (radius * sin) + Vector3.Up * (radius * (1 - cos));
            rotation = Rotation.Look(heading) * Rotation.Euler(-360 * round, 0, LoopSwayDegrees * sin);
            return true;
        }
        position = default;
        rotation = Quaternion.Identity;
        return false;
    }
}
