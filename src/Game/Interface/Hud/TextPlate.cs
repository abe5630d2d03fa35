namespace Zumel.Interface;

/// <summary>
/// The dark plate behind lines that stand over the game's picture, so that they can be read over snow and whatever he holds.
/// It is as large as those that show.
/// </summary>
public class TextPlate : UiComponent
{
    private const float MarginX = Plaque.End;
    private const float MarginY = 3;

    private sealed class Part(UiRect rect)
    {
        public readonly UiRect rect = rect;
        public readonly Label? label = rect.Get<Label>();
        public Vector2 size = rect.Size;
        public (string Text, float FontSize) measured;
    }

    private readonly List<Part> parts = [];
    private Plaque surface = null!;

    /// <param name="parts">Texts in the middle of their places, and bars; all with the same parent and anchors.</param>
    public static void Behind(params ReadOnlySpan<UiRect> parts)
    {
        var parent = parts[0].Object.Parent!;
        var rect = GameplayHudTheme.Rect("Text plate", parent);
        rect.Object.Index = 0;
        rect.AnchorLow = parts[0].AnchorLow;
        rect.AnchorHigh = parts[0].AnchorHigh;
        var plate = rect.Object.Add<TextPlate>();
        foreach (var part in parts) plate.parts.Add(new(part));
        plate.surface = rect.Object.Add(new Plaque { CatchesPointer = false });
        plate.surface.IsEnabled = false;
    }

    /// <summary>Once all texts are settled, or it would stay for a frame when they have gone.</summary>
    protected override void BeforeCanvases()
    {
        var low = new Vector2(float.MaxValue);
        var high = new Vector2(float.MinValue);
        foreach (var part in parts)
        {
            if (!IsSeen(part)) continue;
            var half = part.size * part.rect.Object.LocalScale.X / 2 + new Vector2(MarginX, MarginY);
            low = Vector2.Min(low, part.rect.Position - half);
            high = Vector2.Max(high, part.rect.Position + half);
        }
        surface.IsEnabled = low.X < high.X;
        if (!surface.IsEnabled) return;
        Rect.Size = high - low;
        Rect.Position = (low + high) / 2;
    }

    private static bool IsSeen(Part part)
    {
        if (part.label is not { } label) return part.rect.IsActive;
        if (!label.IsActive || label.Drawn == "") return false;
        if (part.measured != (label.Drawn, label.FontSize)) part.size = label.Measure();
        part.measured = (label.Drawn, label.FontSize);
        return true;
    }
}
