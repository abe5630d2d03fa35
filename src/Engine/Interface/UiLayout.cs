/*
 * Arranges the enabled children that have a UiRect, with the rule left to subclasses. Arrange
 * gathers them and hands them to Place, at most once for each Ui.Stamp, while Wanted has Measure
 * work out a size without moving anything.
 */
using System.Runtime.InteropServices;

namespace Zumel.Engine;

/// <summary>Places the children that are switched on, in their order.</summary>
public abstract class UiLayout : UiComponent
{
    /// <summary>
    /// Shared by all layouts as a stack: measuring a nested layout gathers on top of its parent's
    /// children, and each call removes only what lies from its own start.
    /// </summary>
    private static readonly List<UiRect> placed = [];
    private int stamp = -1;

    /// <summary>Left, bottom, right, top.</summary>
    [Copied] public Vector4 Padding { get; set { field = value; Ui.Changes++; } }

    /// <summary>Its own length follows what it holds.</summary>
    [Copied] public bool FitsContent { get; set { field = value; Ui.Changes++; } }

    private protected abstract void Place(ReadOnlySpan<UiRect> children);
    private protected abstract Vector2 Measure(ReadOnlySpan<UiRect> children, Vector2 size);

    internal void Arrange()
    {
        if (!IsEnabled || stamp == Ui.Stamp) return;
        stamp = Ui.Stamp;
        var from = Gather();
        Place(CollectionsMarshal.AsSpan(placed)[from..]);
        placed.RemoveRange(from, placed.Count - from);
    }

    internal Vector2 Wanted(Vector2 size)
    {
        var from = Gather();
        var wanted = Measure(CollectionsMarshal.AsSpan(placed)[from..], size);
        placed.RemoveRange(from, placed.Count - from);
        return wanted;
    }

    private int Gather()
    {
        var from = placed.Count;
        foreach (var child in Object.Children)
            if (child.IsEnabled && child.Get<UiRect>() is { } rect) placed.Add(rect);
        return from;
    }
}
