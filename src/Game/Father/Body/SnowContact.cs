namespace Zumel.Leisure;

/// <summary>Tells how far a figure that is tilted by hand must rise or sink to lie on the snow.</summary>
internal sealed class SnowContact(DadLeisureAI dad)
{
    private const float MapReach = 1.5f;                // m
    private const float MapSlack = 0.09f;               // m that the walking map may lie above the same ground

    private BurnSupportSkin[] burnSupports = [];
    private DaruzSnow? burnSnow;

    /// <summary>For the figure that is shown now. Call it once before the fall.</summary>
    public void CacheBurnSupport() => burnSupports = dad.animator is { } figure ? BurnSupportSkin.Of(figure) : [];

    /// <summary>The height of his lowest point, or with <paramref name="coreOnly"/> that of trunk and head. Infinite without a skin.</summary>
    public float BurnSupportMinimum(bool coreOnly)
    {
        var lowest = float.PositiveInfinity;
        foreach (var skin in burnSupports)
        {
            var points = skin.Pose();
            for (var i = 0; i < points.Length; i++)
                if (!coreOnly || skin.body[i]) lowest = MathF.Min(lowest, points[i].Y);
        }
        return lowest;
    }

    /// <summary>The height of the snow there, or of a floor above it.</summary>
    public float BurnSnowSurface(Vector3 point)
    {
        burnSnow ??= Scenes.Find<DaruzSnow>();
        var height = burnSnow.IfAlive?.SnowSurfaceHeight(point) ?? point.Y;
        var isOnFloor = Walking.Nearest(point, MapReach, out var floor, dad.Body.agent.Areas) && floor.Y > height + MapSlack;
        return isOnFloor ? floor.Y : height;
    }

    /// <summary>Metres upwards after which his lowest point is <paramref name="depth"/> deep in the snow under him.</summary>
    public float Lift(float depth, bool coreOnly = false)
    {
        var lowest = BurnSupportMinimum(coreOnly);
        return float.IsFinite(lowest) ? BurnSnowSurface(dad.Body.Position) - depth - lowest : 0;
    }
}
