namespace Zumel.Engine;

/// <summary>A sheet over the picture, or one that stands in the world, with everything below it.</summary>
public class Canvas : Component
{
    private const float HighestShare = 0.75f;           // of the width

    private static readonly Vector2 usualReference = new(1280, 720);

    internal readonly List<UiNode> Nodes = [];          // in drawing order; empty when it is drawn with the canvas above

    [Copied] public bool IsInWorld { get; set; }
    /// <summary>In the world, but drawn over the finished picture: nothing hides it there, and its colours are those of the HUD.</summary>
    [Copied] public bool IsInFront { get; set; }
    [Copied] public bool CatchesPointer { get; set; } = true;

    /// <summary>Higher ones lie above. 0 inside another canvas: drawn in its place there.</summary>
    [Copied] public int Order { get; set { field = value; Ui.Rebuild(); } }

    /// <summary>Who looks at a canvas in the world; the main camera when there is none.</summary>
    [Copied] public Camera? Camera { get; set; }

    [Copied] public Vector2 Reference { get; set { field = value; Ui.Changes++; } } = usualReference;
    [Copied] public float MatchHeight { get; set { field = value; Ui.Changes++; } } = 0.5f;

    /// <summary>The screen's height as far as sizes follow it, in pixels. An upright window counts as no higher than 4:3: there would be no room for things side by side.</summary>
    public static float HeightForSizes => MathF.Min(Screen.Height, HighestShare * Screen.Width);

    public Canvas Root
    {
        get
        {
            var root = this;
            for (var at = Object.Parent; at != null; at = at.Parent)
                if (at.Get<Canvas>() is { } outer) root = outer;
            return root;
        }
    }

    /// <summary>Pixels for each of its units.</summary>
    public float Scale
    {
        get
        {
            var root = Root;
            var reference = root.Reference;
            var match = root.MatchHeight;
            return MathF.Pow(Screen.Width / reference.X, 1 - match) * MathF.Pow(HeightForSizes / reference.Y, match);
        }
    }

    /// <summary>The size of the screen in its units.</summary>
    internal Vector2 Area => new Vector2(Screen.Width, Screen.Height) / Scale;

    public bool FromWorld(Vector3 world, out Vector2 position)
    {
        position = default;
        if ((Camera ?? Camera.Main) is not { } camera) return false;
        var screen = camera.ToScreen(world);
        position = new Vector2(screen.X, screen.Y) / Scale;
        return screen.Z > 0;
    }

    internal Vector2 ToScreen(Vector2 point)
    {
        var root = Root;
        if (!root.IsInWorld) return point * Scale + new Vector2(Screen.Width, Screen.Height) / 2;
        if ((root.Camera ?? Camera.Main) is not { } camera) return point;
        var screen = camera.ToScreen(root.Object.PointToWorld(new(point, 0)));
        return new(screen.X, screen.Y);
    }

    /// <summary>False when the point does not meet a canvas in the world.</summary>
    internal bool FromScreen(Vector2 screen, out Vector2 point)
    {
        var root = Root;
        point = (screen - new Vector2(Screen.Width, Screen.Height) / 2) / Scale;
        if (!root.IsInWorld) return true;
        if ((root.Camera ?? Camera.Main) is not { } camera) return false;

        var ray = camera.RayAt(screen);
        var from = root.Object.PointToLocal(ray.From);
        var along = root.Object.VectorToLocal(ray.Direction);
        var distance = -from.Z / along.Z;
        if (along.Z == 0 || distance < 0) return false;
        var met = from + along * distance;
        point = new(met.X, met.Y);
        return true;
    }

    internal override void Attach()
    {
        Object.GetOrAdd<UiRect>();
        UiTree.Canvases.Add(this);
        Ui.Rebuild();
    }

    internal override void Detach()
    {
        UiTree.Canvases.Remove(this);
        Nodes.Clear();
        Ui.Rebuild();
    }
}
