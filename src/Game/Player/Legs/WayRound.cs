namespace Zumel;

/// <summary>Whoever walks along a wall does not stick at what juts out of it, as posts, log ends and coats do: it leads him round.</summary>
internal sealed class WayRound(Controller player)
{
    private const float Lift = 0.1f;            // m by which his probes keep off the ground
    private const float Skin = 0.04f;           // m by which they are slimmer than he is: pressed against a thing he sinks in a little
    private const float Touching = 0.15f;       // m ahead: what he leans on at a narrow angle is found there, too
    private const float Apart = 0.1f;           // m between two ways that are tried
    private const float Farthest = 0.9f;        // m aside: what stands out further he has to go round himself
    private const float Behind = 0.4f;          // m of free way beyond the obstacle
    private const float Slowest = 0.01f;        // m/s
    private const float Stopped = 0.3f;         // of the speed he wants: slower, and something holds him
    private const float LeastPress = 0.6f;      // of his push that goes against it: less, and he wants to pass beside it
    private const float Grazing = 0.1f;         // of a way that goes against something: less, and it is free
    private const float SameWay = 0.97f;        // cosine: if he turns further, he wants something else
    private const float SearchPause = 0.1f;     // s
    private const float VainPause = 0.5f;       // s after there was no way round: that is the costly answer
    private const float Swing = 0.2f;           // s until his legs have turned aside

    private Vector3 low;
    private Vector3 high;
    private float radius;
    private Vector3 heading;                    // for which the way was found
    private Vector3 way;                        // that he is led
    private Vector3 past;                       // straight past the obstacle
    private double until;
    private double nextSearch;

    /// <summary>The velocity that gets him on, as fast as the one he wants.</summary>
    public Vector3 Lead(Vector3 wanted)
    {
        var speed = wanted.Length();
        if (speed < Slowest) return wanted;
        var ahead = wanted / speed;
        if (Time.Now < until && Vector3.Dot(ahead, heading) > SameWay) return speed * WayOn();
        until = 0;
        if (Time.Now < nextSearch || player.Body.Velocity.Flat.Length() > Stopped * speed) return wanted;
        nextSearch = Time.Now + SearchPause;
        if (!Find(ahead, out var aside)) return wanted;
        heading = ahead;
        until = Time.Now + Swing + (aside * MathF.Sqrt(2) + Behind) / speed;
        return speed * way;
    }

    /// <summary>Aside until it is behind him, and then past it.</summary>
    private Vector3 WayOn()
    {
        Measure();
        if (IsFree(default, past, Behind)) way = past;
        return way;
    }

    /// <summary>He is stopped where he can't slide off one thing, as another is in his way there. So he goes off it to the other side.
    /// Or he has run straight at a trunk.</summary>
    private bool Find(Vector3 ahead, out float aside)
    {
        Measure();
        aside = 0;
        var best = LeastPress;
        foreach (var stop in Physics.CastCapsule(low, high, radius, ahead, Touching, layers: ~0))
        {
            var through = -stop.Normal.Flat.Normalized;
            var press = Vector3.Dot(ahead, through);
            if (press <= best || !player.IsFixed(stop.Shape)) continue;
            var slide = (ahead - through * press).Normalized;
            var isStem = stop.Shape is CapsuleShape;        // a trunk or a post: he slides off it, but hardly if he meets its middle
            if (slide == default && isStem) slide = Vector3.Cross(Vector3.Up, through);
            if (slide == default) continue;
            var isSlideFree = IsFree(default, slide, Touching);
            if (isSlideFree && !isStem) return false;
            var off = isSlideFree ? slide : -slide;
            if (!LeadsRound(off, through, out var distance))
            {
                nextSearch = Time.Now + VainPause;
                continue;
            }
            best = press;
            aside = distance;
            past = through;
            way = (through + off).Normalized;
        }
        return aside > 0;
    }

    private void Measure()
    {
        var bounds = player.Capsule.Bounds;
        var half = bounds.Size / 2;
        radius = MathF.Min(half.X, half.Z) - Skin;
        var core = Vector3.Up * MathF.Max(half.Y - radius, 0);
        low = bounds.Center - core + Vector3.Up * Lift;
        high = bounds.Center + core;
    }

    private bool LeadsRound(Vector3 off, Vector3 through, out float distance)
    {
        for (distance = Apart; distance < Farthest + Apart / 2; distance += Apart)
        {
            if (!IsFree(off * (distance - Apart), off, Apart)) return false;
            if (IsFree(off * distance, through, Behind)) return true;
        }
        return false;
    }

    private bool IsFree(Vector3 shift, Vector3 direction, float length)
    {
        foreach (var hit in Physics.CastCapsule(low + shift, high + shift, radius, direction, length, layers: ~0))
            if (!player.IsPassable(hit.Shape) && hit.Shape is not TerrainShape && Vector3.Dot(hit.Normal, direction) < -Grazing) return false;
        return true;
    }
}
