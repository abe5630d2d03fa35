/*
 * Lines up children by their OwnSize, each starting where the last one ended plus Gap.
 */
namespace Zumel.Engine;

/// <summary>Children of their own sizes one after another, downwards or as a row.</summary>
public class UiStack : UiLayout
{
    [Copied] public bool IsRow { get; set { field = value; Ui.Changes++; } }
    [Copied] public float Gap { get; set { field = value; Ui.Changes++; } }

    private protected override void Place(ReadOnlySpan<UiRect> children)
    {
        // Y grows upwards and corners count from the upper left, so going down means subtracting.
        var corner = new Vector2(Padding.X, -Padding.W);
        foreach (var child in children)
        {
            var size = child.OwnSize;
            child.Arrange(corner, size);
            corner += IsRow ? new Vector2(size.X + Gap, 0) : new Vector2(0, -size.Y - Gap);
        }
    }

    private protected override Vector2 Measure(ReadOnlySpan<UiRect> children, Vector2 size)
    {
        // Gaps lie only between children: three of height 20 with a Gap of 5 need 70 before
        // padding, and none need 0.
        var length = Math.Max(0, children.Length - 1) * Gap;
        foreach (var child in children) length += IsRow ? child.OwnSize.X : child.OwnSize.Y;
        return IsRow ? new(length + Padding.X + Padding.Z, size.Y) : new(size.X, length + Padding.Y + Padding.W);
    }
}
