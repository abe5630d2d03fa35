namespace Zumel.Engine;

/// <summary>The place of something on a canvas: its size and corners follow those of the rectangle above.</summary>
public class UiRect : Component
{
    [Copied] private Vector2 anchorLow = new(0.5f);
    [Copied] private Vector2 anchorHigh = new(0.5f);
    [Copied] private Vector2 pivot = new(0.5f);
    [Copied] private Vector2 position;
    [Copied] private Vector2 size = new(100);

    private readonly UiNode node = new();
    private int stamp = -1;                     // of the interface when this was worked out
    private UiRect? above;
    private Rect local;
    private Vector2 place;                      // of the pivot, as seen from the pivot above

    /// <summary>Shares of the rectangle above, from its lower left.</summary>
    public Vector2 AnchorLow { get => anchorLow; set => Set(ref anchorLow, value); }
    public Vector2 AnchorHigh { get => anchorHigh; set => Set(ref anchorHigh, value); }
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 Position { get => position; set => Set(ref position, value); }

    /// <summary>What is added to the span of the anchors.</summary>
    public Vector2 Size { get => size; set => Set(ref size, value); }

    /// <summary>From the lower anchor to the lower left corner.</summary>
    public Vector2 OffsetLow
    {
        get => position - size * pivot;
        set
        {
            var change = value - OffsetLow;
            Size = size - change;
            Position = position + change * (Vector2.One - pivot);
        }
    }

    /// <summary>From the upper anchor to the upper right corner.</summary>
    public Vector2 OffsetHigh
    {
        get => position + size * (Vector2.One - pivot);
        set
        {
            var change = value - OffsetHigh;
            Size = size + change;
            Position = position + change * pivot;
        }
    }

    /// <summary>In canvas units around the pivot.</summary>
    public Rect Local { get { Update(); return local; } }

    /// <summary>The smallest upright rectangle around it, in pixels.</summary>
    public Rect Screen
    {
        get
        {
            Span<Vector2> corners = stackalloc Vector2[4];
            var canvas = Above<Canvas>();
            Bound(ToCanvas, corners);
            for (var i = 0; i < 4; i++) corners[i] = canvas?.ToScreen(corners[i]) ?? corners[i];
            return UiNode.Around(corners);
        }
    }

    /// <summary>How large one of its units is shown along x and y.</summary>
    public Vector2 PixelsPerUnit
    {
        get
        {
            if (Above<Canvas>() is not { } canvas) return Vector2.One;
            var all = ToCanvas;
            var middle = canvas.ToScreen(all.Translation);
            return new(Vector2.Distance(middle, canvas.ToScreen(Vector2.Transform(Vector2.UnitX, all))),
                Vector2.Distance(middle, canvas.ToScreen(Vector2.Transform(Vector2.UnitY, all))));
        }
    }

    internal UiNode Node => node;

    /// <summary>The rectangle this one hangs in; none for that of the outermost canvas.</summary>
    internal UiRect? Parent { get { Update(); return above; } }

    internal Matrix3x2 ToParent
    {
        get
        {
            Update();
            var scale = Object.LocalScale;
            var turn = Object.LocalRotation;
            if (above == null) return Matrix3x2.Identity;
            if (turn.Z == 0) return new(scale.X, 0, 0, scale.Y, place.X, place.Y);
            var (sin, cos) = MathF.SinCos(2 * MathF.Atan2(turn.Z, turn.W));
            return new(cos * scale.X, sin * scale.X, -sin * scale.Y, cos * scale.Y, place.X, place.Y);
        }
    }

    internal Matrix3x2 ToCanvas
    {
        get
        {
            var all = ToParent;
            for (var at = above; at != null; at = at.above) all *= at.ToParent;
            return all;
        }
    }

    public UiRect Pin(Vector2 corner, Vector2 position, Vector2 size)
    {
        AnchorLow = AnchorHigh = Pivot = corner;
        Position = position;
        Size = size;
        return this;
    }

    public UiRect Fill(float margin = 0)
    {
        AnchorLow = Vector2.Zero;
        AnchorHigh = Vector2.One;
        OffsetLow = new(margin);
        OffsetHigh = new(-margin);
        return this;
    }

    public bool ToLocal(Vector2 screen, out Vector2 local)
    {
        local = default;
        if (Above<Canvas>()?.FromScreen(screen, out var at) != true || !Matrix3x2.Invert(ToCanvas, out var back)) return false;
        local = Vector2.Transform(at, back);
        return true;
    }

    /// <summary>From the lower left clockwise; in pixels when the canvas lies over the screen.</summary>
    public void Corners(Span<Vector3> world)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        Bound(ToCanvas, corners);
        var canvas = Above<Canvas>()?.Root;
        for (var i = 0; i < 4; i++)
            world[i] = canvas is { IsInWorld: true }
                ? canvas.Object.PointToWorld(new(corners[i], 0))
                : new(canvas?.ToScreen(corners[i]) ?? corners[i], 0);
    }

    private void Bound(in Matrix3x2 matrix, Span<Vector2> corners)
    {
        var low = new Vector2(local.X, local.Y);
        var high = new Vector2(local.X + local.Width, local.Y + local.Height);
        corners[0] = Vector2.Transform(low, matrix);
        corners[1] = Vector2.Transform(new(low.X, high.Y), matrix);
        corners[2] = Vector2.Transform(high, matrix);
        corners[3] = Vector2.Transform(new(high.X, low.Y), matrix);
    }

    private static void Set(ref Vector2 value, Vector2 to)
    {
        if (value == to) return;
        value = to;
        Ui.Changes++;
    }

    /// <summary>Where a layout puts it: around the upper left corner of the rectangle above.</summary>
    internal void Arrange(Vector2 corner, Vector2 newSize)
    {
        anchorLow = anchorHigh = new(0, 1);
        size = newSize;
        position = corner + newSize * (pivot - new Vector2(0, 1));
    }

    /// <summary>Its size as far as it does not depend on the rectangle above.</summary>
    internal Vector2 OwnSize => Get<UiLayout>() is { FitsContent: true } layout ? layout.Wanted(size) : size;

    private void Update()
    {
        var now = Ui.Stamp;
        if (stamp == now) return;
        stamp = now;
        above = Of(Object.Parent);
        if (above == null)
        {
            var whole = Get<Canvas>() is { IsInWorld: false } canvas ? canvas.Area : size;
            local = new(-whole.X / 2, -whole.Y / 2, whole.X, whole.Y);
            place = default;
            return;
        }

        above.Object.Get<UiLayout>()?.Arrange();
        if (Get<UiLayout>() is { FitsContent: true } own) size = own.Wanted(size);
        var outer = above.Local;
        var span = new Vector2(outer.Width, outer.Height);
        var all = size + span * (anchorHigh - anchorLow);
        local = new(-all.X * pivot.X, -all.Y * pivot.Y, all.X, all.Y);
        place = new Vector2(outer.X, outer.Y) + span * (anchorLow + (anchorHigh - anchorLow) * pivot) + position;
    }

    /// <summary>The rectangle of this object or of the nearest one above that has any.</summary>
    internal static UiRect? Of(SceneObject? at)
    {
        for (; at != null; at = at.Parent)
        {
            if (at.Get<UiRect>() is { } rect) return rect;
            if (at.Get<Canvas>() != null) return at.Add<UiRect>();
        }
        return null;
    }

    internal override void Attach() => Ui.Changes++;
}
