namespace Zumel;

/// <summary>Finds a low ledge the boy is pushing against, with ground on top and room for all of him.</summary>
internal sealed class LedgeStep(Controller player)
{
    private const float Lift = 0.015f;          // m above the ledge, so that he does not catch on its edge
    private const float Unevenness = 0.03f;     // m; what rises less above the slope he stands on is no ledge

    private readonly Hit[] hits = new Hit[32];
    private readonly Hit[] stepSweepHits = new Hit[32];         // apart: rays are cast while it is gone through
    private readonly Shape[] stepOverlaps = new Shape[32];
    private Vector3 center, half;
    private float radius, bottom, flattest;

    private float Top => bottom + player.maxStepHeight + Lift;
    private Vector3 Core => Vector3.Up * MathF.Max(half.Y - radius, 0);
    private float Slim => MathF.Max(radius - 0.015f, 0.01f);

    /// <summary>How far he must be lifted, or null.</summary>
    public float? Find()
    {
        var input = player.MoveInput;
        if (player.maxStepHeight <= 0 || input.LengthSquared() < 0.01f) return null;
        var ahead = Vector3.Transform(new(input.X, 0, input.Y), player.Body.Rotation).Flat;
        if (ahead.LengthSquared() < 0.001f) return null;
        ahead = ahead.Normalized;

        var bounds = player.Capsule.Bounds;
        (center, half) = (bounds.Center, bounds.Size / 2);
        radius = MathF.Min(half.X, half.Z);
        bottom = MathF.Max(center.Y - half.Y, player.Ground.Point.Y);       // he sinks in by a hair
        flattest = MathF.Cos(player.maxGroundAngle * MathF.PI / 180);
        var travel = player.Body.Velocity.Flat.Length() * Time.Delta;

        var rise = FeelAhead(ahead, travel);
        if (rise <= 0) rise = SweepAhead(ahead, travel);
        if (rise <= 0) return null;
        var lift = rise + Lift;
        return HasHeadRoom(lift) && HasRoom(lift) ? lift : null;
    }

    // Thin rays at the middle and near both sides.
    private float FeelAhead(Vector3 ahead, float travel)
    {
        var side = Vector3.Cross(Vector3.Up, ahead) * (0.65f * radius);
        var probe = radius + MathF.Max(player.stepCheckDistance, travel + 0.015f);
        var reach = radius + MathF.Max(travel, 0.03f) + 0.015f;
        var low = bottom + MathF.Min(player.stepLowerRayHeight, player.maxStepHeight / 2);
        var best = 0f;
        for (var i = -1; i <= 1; i++)
        {
            var foot = center + side * i;
            if (!Cast(foot with { Y = low }, ahead, probe, out var face) || face.Distance > reach) continue;
            var above = foot with { Y = Top };
            if (Cast(above, ahead, face.Distance + 0.015f, out _)) continue;
            best = MathF.Max(best, RiseAt(above + ahead * face.Distance, ahead));
        }
        return best;
    }

    // What the rays miss, as a corner between them, the whole body meets.
    private float SweepAhead(Vector3 ahead, float travel)
    {
        var count = Physics.CastCapsule(center - Core, center + Core, Slim, ahead,
            MathF.Max(player.stepCheckDistance, travel + 0.03f), stepSweepHits, player.WalkableMask);
        if (count == stepSweepHits.Length) return 0;
        var best = 0f;
        foreach (var hit in stepSweepHits.AsSpan(0, count))
        {
            if (player.IsOwn(hit.Shape) || hit.Distance > MathF.Max(travel, 0.03f) + 0.03f
                || hit.Point.Y <= bottom + 0.01f || hit.Point.Y > Top) continue;
            var away = MathF.Max(Vector3.Dot(hit.Point - center, ahead), 0) + 0.015f;
            if (Cast(center with { Y = Top }, ahead, away, out _)) continue;
            best = MathF.Max(best, RiseAt(hit.Point with { Y = Top }, ahead));
        }
        return best;
    }

    private float RiseAt(Vector3 edge, Vector3 ahead)
    {
        var best = 0f;
        for (var k = 0; k < 3; k++)
        {
            if (!Cast(edge + ahead * (0.035f + 0.045f * k), -Vector3.Up, player.maxStepHeight + 0.03f, out var ground)) continue;
            if (ground.Shape is TerrainShape) continue;         // it has no ledges: he walks up a drift, and does not hop
            var rise = ground.Point.Y - bottom;
            if (rise > 0.01f && rise <= player.maxStepHeight && ground.Normal.Y >= flattest && IsAboveSlope(ground.Point)) best = MathF.Max(best, rise);
        }
        return best;
    }

    private bool IsAboveSlope(Vector3 point)
    {
        var floor = player.Ground;
        return Vector3.Dot(point - floor.Point, floor.Normal) > Unevenness;
    }

    private bool HasHeadRoom(float lift)
    {
        var count = Physics.CastCapsule(center - Core, center + Core, Slim, Vector3.Up, lift, hits, player.WalkableMask);
        foreach (var hit in hits.AsSpan(0, count))
            if (!player.IsOwn(hit.Shape) && hit.Normal.Y < -0.01f && (hit.Distance > 0.001f || hit.Point.Y > center.Y)) return false;
        return true;
    }

    private bool HasRoom(float lift)
    {
        var raised = center + Vector3.Up * lift;
        var count = Physics.OverlapCapsule(raised - Core, raised + Core, Slim, stepOverlaps, player.WalkableMask);
        if (count == stepOverlaps.Length) return false;
        foreach (var shape in stepOverlaps.AsSpan(0, count))
            if (!player.IsOwn(shape)) return false;
        return true;
    }

    private bool Cast(Vector3 from, Vector3 direction, float length, out Hit nearest)
    {
        var count = Physics.CastRay(from, direction, length, hits, player.WalkableMask);
        foreach (var hit in hits.AsSpan(0, count))
            if (!player.IsOwn(hit.Shape)) { nearest = hit; return true; }
        nearest = default;
        return false;
    }
}
