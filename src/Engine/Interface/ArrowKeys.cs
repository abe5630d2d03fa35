namespace Zumel.Engine;

/// <summary>While the mouse is free, the arrow keys lead from control to control; Enter then presses the one selected.</summary>
internal static class ArrowKeys
{
    private const float RowFirst = 8;           // so many times more the next row counts than a place within it
    private static readonly (Key Key, Vector2 Way)[] arrows = [(Key.Up, new(0, 1)), (Key.Down, new(0, -1)), (Key.Left, new(-1, 0)), (Key.Right, new(1, 0))];

    public static void Update()
    {
        if (Input.IsMouseLocked || App.IsPhone) return;
        foreach (var (key, way) in arrows)
            if (Input.WasTyped(key)) Go(way);
    }

    private static void Go(Vector2 way)
    {
        Ui.FollowsKeys = true;
        var from = Ui.Selected is Control { Alive: true, IsActive: true } selected && CanReach(selected) ? selected : null;
        if (from?.Nudge(way) == true) return;

        var best = from;
        var least = float.MaxValue;
        foreach (var control in Control.Live)
        {
            var cost = from != null ? Cost(from.Rect.Screen, control.Rect.Screen, way) : FromUpperLeft(control.Rect.Screen);
            if (cost < least && control != from && CanReach(control))
            {
                best = control;
                least = cost;
            }
        }
        Ui.Selected = best;
        best?.Above<ScrollView>()?.Reveal(best.Rect);
    }

    private static float FromUpperLeft(Rect area) => area.X + RowFirst * (Screen.Height - area.Y - area.Height);

    private static float Cost(Rect from, Rect to, Vector2 way)
    {
        var step = to.Center - from.Center;
        var gap = Vector2.Abs(step) - new Vector2(from.Width + to.Width, from.Height + to.Height) / 2;
        var (ahead, beside) = way.X != 0 ? (gap.X, gap.Y) : (gap.Y, gap.X);
        if (Vector2.Dot(step, way) <= 0 || ahead < -1) return float.MaxValue;
        if (way.X != 0) return beside < 0 ? ahead : float.MaxValue;
        return RowFirst * ahead + MathF.Max(0, beside) + step.Length() / RowFirst;
    }

    /// <summary>As with the mouse: not what is covered. A line of a list counts when the list does.</summary>
    private static bool CanReach(Control control)
    {
        UiComponent seen = control.Above<ScrollView>() is { } list ? list : control;
        return control.CanUse && control.Name != Dropdown.BlockerName && Ui.At(seen.Rect.Screen.Center)?.Object.IsBelow(seen.Object) == true;
    }
}
