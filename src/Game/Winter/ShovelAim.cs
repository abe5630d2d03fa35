using Zumel.Escape.BackGate;

namespace Zumel.Winter;

/// <summary>Finds the snow that a stroke would hit.</summary>
internal sealed class ShovelAim(DaruzSnow snow)
{
    private const float SteepestLook = -0.07f;  // the look must go down at least so far for the aim to help

    private readonly Hit[] hudShovelHits = new Hit[16];
    private int checkedFrame = -1;
    private bool candidateFound;
    private Vector3 candidate;

    /// <summary>The candidate full block before the boy's feet, looked for once a frame.</summary>
    public bool FindNearSnow(out Vector3 target)
    {
        if (checkedFrame != Time.Frame) (checkedFrame, candidateFound) = (Time.Frame, Search());
        target = candidate;
        return candidateFound;
    }

    private bool Search()
    {
        if (snow.Hand.View is not { Alive: true, Object: var view } || view.Forward.Y > SteepestLook) return false;
        var (eye, ahead) = (view.Position, view.Forward.Flat.Normalized);
        if (ahead == default) return false;
        var right = Vector3.Cross(Vector3.Up, ahead);
        for (var i = 0; i <= 10; i++)
        {
            var away = 0.32f + 0.2f * i;
            var aside = MathF.Min(0.48f * away, 0.34f);
            for (var side = 0; side < 3; side++)
            {
                var probe = eye + ahead * away + right * (side == 0 ? 0 : side == 1 ? aside : -aside);
                if (!snow.HasSnowBlockAt(probe)) continue;
                candidate = probe with { Y = snow.Visible.TopOf(snow.PixelIndex(probe)) };
                if (Reachable(candidate)) return true;
            }
        }
        return false;
    }

    public bool Reachable(Vector3 target)
    {
        var eye = snow.Hand.View!.Object.Position;
        if (!snow.HasSnowBlockAt(target) || Vector3.Distance(eye, target) > snow.shovelRange) return false;
        if (snow.Grid.LandAt(target) is not { } land) return false;
        if (!land.CastRay(target + Vector3.Up, -Vector3.Up, 2, out var under) || MathF.Abs(under.Point.Y - target.Y) > snow.fullSnowHeight + 0.25f) return false;

        var aim = target + Vector3.Up * 0.035f - eye;
        var distance = aim.Length();
        var count = Physics.CastRay(eye, aim, distance - 0.06f, hudShovelHits, snow.shovelMask);
        if (count == hudShovelHits.Length) return false;
        foreach (var hit in hudShovelHits.AsSpan(0, count))
            if (!snow.Hand.IsOwn(hit.Shape) && (hit.Shape != land || hit.Distance <= distance - 0.22f)) return false;
        return true;
    }

    /// <summary>Whether there is anything to shovel where he looks.</summary>
    public bool HasHudShovelTarget()
    {
        var view = snow.Hand.View!;
        var count = Physics.CastRay(view.Object.Position, view.Object.Forward, snow.shovelRange, hudShovelHits, snow.shovelMask);
        for (var i = 0; i < count; i++)
        {
            if (snow.Hand.IsOwn(hudShovelHits[i].Shape)) continue;
            var point = hudShovelHits[i].Point;
            if (GateSnowPile.Aimed(view, snow.shovelRange) != null || FindNearSnow(out _)) return true;
            return MathF.Abs(point.Y - snow.Grid.GroundHeight(point)) <= snow.fullSnowHeight + 0.15f && snow.HasSnowBlockAt(point);
        }
        return FindNearSnow(out _);
    }

    /// <summary>Whether a point of the cutting edge touches the snow of a pixel, in the boy's sight.</summary>
    public bool MeetsBlade(int pixel, Vector3 point)
    {
        var (grid, radius) = (snow.Grid, snow.bladeContactRadius);
        var (center, half) = (grid.PixelCenter(pixel), grid.PixelSize / 2);
        var (asideX, asideZ) = (MathF.Max(0, MathF.Abs(point.X - center.X) - half.X), MathF.Max(0, MathF.Abs(point.Z - center.Z) - half.Y));
        if (asideX * asideX + asideZ * asideZ > radius * radius || !grid.IsOpenYard(center)) return false;

        var top = center with { Y = snow.Visible.TopOf(pixel) };
        if (point.Y > top.Y + snow.bladeContactTolerance || point.Y < grid.GroundHeight(center) - 0.12f) return false;
        if (grid.LandAt(top) is not { } land || !land.CastRay(top + Vector3.Up, -Vector3.Up, 2, out _)) return false;

        var eye = snow.Hand.View!.Object.Position;
        var sight = top + Vector3.Up * 0.03f - eye;
        return !Physics.CastRay(eye, sight, sight.Length(), out var hit, snow.shovelMask) || hit.Shape == land || snow.Hand.IsOwn(hit.Shape)
            || hit.Distance >= Vector3.Distance(eye, top) - radius - 0.08f;
    }
}
