/*
 * Lets a number be chosen along a track by pressing, dragging or arrow keys. Respond turns the
 * pointer's place into Value and Nudge moves it by steps, while Limit defines the allowed range
 * and Show puts the value's share into the anchors of Bar and Handle.
 */
namespace Zumel.Engine;

public class Slider : Chooser<float>
{
    private const float KeySteps = 20;          // presses of an arrow key from end to end

    [Copied] public float Min { get; set { field = value; SetQuietly(Value); } }
    [Copied] public float Max { get; set { field = value; SetQuietly(Value); } } = 1;
    [Copied] public bool IsWhole { get; set { field = value; SetQuietly(Value); } }

    /// <summary>Reaches from the left end of its parent to the value.</summary>
    [Copied] public UiRect? Bar { get; set { field = value; Show(); } }

    /// <summary>Moves along its parent.</summary>
    [Copied] public UiRect? Handle { get; set { field = value; Show(); } }

    /// <summary>
    /// Value 15 between 10 and 30 gives 0.25; an empty or reversed range gives 0 and avoids the
    /// division.
    /// </summary>
    private float Share => Max > Min ? (Value - Min) / (Max - Min) : 0;

    private protected override float Limit(float value)
    {
        if (float.IsNaN(value)) return Min;
        // Math.Clamp throws when the upper bound is below the lower, which can happen while Min
        // and Max are set one after the other.
        return Math.Clamp(IsWhole ? MathF.Round(value) : value, Min, MathF.Max(Min, Max));
    }

    private protected override void Show()
    {
        if (Bar.Alive) Bar.AnchorHigh = Bar.AnchorHigh with { X = Share };
        if (Handle.Alive)
        {
            Handle.AnchorLow = Handle.AnchorLow with { X = Share };
            Handle.AnchorHigh = Handle.AnchorHigh with { X = Share };
        }
    }

    internal override bool Nudge(Vector2 way)
    {
        Value += way.X * (IsWhole ? 1 : (Max - Min) / KeySteps);
        // True at the ends too, where the value can go no further; up and down give false.
        return way.X != 0;
    }

    private protected override Hook OwnHooks => base.OwnHooks | Hook.PointerDragged;

    private protected override void Respond(Hook hook, Pointer p)
    {
        base.Respond(hook, p);
        if (hook is not (Hook.PointerDown or Hook.PointerDragged) || !CanUse) return;
        var track = (Handle ?? Bar)?.Parent ?? Rect;
        if (!track.ToLocal(p.Position, out var local) || track.Local is not { Width: > 0 } area) return;
        // On a track from -100 with width 200, local 50 is the share 0.75, which gives 7.5 between
        // 0 and 10.
        Value = Maths.Lerp(Min, Max, (local.X - area.X) / area.Width);
    }
}
