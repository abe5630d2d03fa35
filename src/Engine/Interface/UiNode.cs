namespace Zumel.Engine;

/// <summary>What drawing and pointers need to know of a rectangle, worked out from above to below.</summary>
internal sealed class UiNode
{
    public UiNode? Above;
    public Canvas Canvas = null!;               // the one whose order counts
    public Graphic? Graphic;
    public UiGroup? Group;
    public bool IsMask;

    public Matrix3x2 ToCanvas;
    public float Alpha;
    public bool CatchesPointer;
    public Rect? Clip;                          // in canvas units

    private float size = 1;
    private float steadySize = 1;

    /// <summary>How much larger than usual it is shown. While that changes the old value stays: letters are not drawn anew for every pulse.</summary>
    public float SteadySize()
    {
        var now = MathF.Sqrt(ToCanvas.M11 * ToCanvas.M11 + ToCanvas.M12 * ToCanvas.M12);
        if (MathF.Abs(now - size) < 1e-4f && now > 0.01f) steadySize = now;
        size = now;
        return steadySize;
    }

    public void Update(UiRect rect)
    {
        ToCanvas = Above == null ? Matrix3x2.Identity : rect.ToParent * Above.ToCanvas;
        Alpha = Above?.Alpha ?? 1;
        CatchesPointer = Above?.CatchesPointer ?? true;
        Clip = Above?.Clip;
        if (Group is { IsActive: true })
        {
            Alpha *= Group.Alpha;
            CatchesPointer &= Group.CatchesPointer;
        }
        if (!IsMask) return;

        var area = rect.Local;
        Span<Vector2> corners =
        [
            Vector2.Transform(new(area.X, area.Y), ToCanvas),
            Vector2.Transform(new(area.X + area.Width, area.Y + area.Height), ToCanvas),
        ];
        var own = Around(corners);
        Clip = Clip is { } outer ? Common(own, outer) : own;
    }

    public static Rect Around(ReadOnlySpan<Vector2> points)
    {
        var low = points[0];
        var high = points[0];
        foreach (var point in points)
        {
            low = Vector2.Min(low, point);
            high = Vector2.Max(high, point);
        }
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    private static Rect Common(Rect a, Rect b)
    {
        var x = MathF.Max(a.X, b.X);
        var y = MathF.Max(a.Y, b.Y);
        return new(x, y, MathF.Max(0, MathF.Min(a.X + a.Width, b.X + b.Width) - x),
            MathF.Max(0, MathF.Min(a.Y + a.Height, b.Y + b.Height) - y));
    }
}
