namespace Zumel.Interface;

/// <summary>
/// The dark plate behind lines that stand over the game's picture, so that they can be read over snow and whatever he holds.
/// It is as large as those that show, and takes them aside, or makes them smaller, where something stands beside them.
/// </summary>
public class TextPlate : UiComponent
{
    private const float MarginX = Plaque.End;
    private const float MarginY = 3;
    private const float BelowLetters = 3;      // more, for those that hang under the line
    private const float Gap = 12;               // to what stands beside it
    private const float Smallest = 0.55f;       // share of their own size
    private const float Readable = 0.75f;       // likewise; before they get any smaller they go down to the pockets, if there is more room
    private const float OverPockets = 108;      // units above the lower edge
    private static readonly Vector2 aroundKeys = new(10, 7);        // on both sides together: caps fill their places, letters do not

    private sealed class Part(UiRect rect)
    {
        public readonly UiRect rect = rect;
        public readonly Label? label = rect.Get<Label>();
        public readonly KeyCaps? caps = rect.Below<KeyCaps>(inactiveToo: true);
        public Vector2 size = rect.Size;
        public (string Text, float FontSize, float Widest) measured;
        public Vector2 place = rect.Position;               // where its owner wants it
        public Vector3 scale = rect.Object.LocalScale;
        private Vector2 shownAt = rect.Position;
        private Vector3 shownScale = rect.Object.LocalScale;

        /// <summary>Its owner may have placed it anew.</summary>
        public void AskOwner()
        {
            if (rect.Position != shownAt) place = rect.Position;
            if (rect.Object.LocalScale != shownScale) scale = rect.Object.LocalScale;
        }

        public void Show(Vector2 at, float share)
        {
            shownAt = at;
            shownScale = scale * share;
            rect.Position = shownAt;
            if (rect.Object.LocalScale != shownScale) rect.Object.LocalScale = shownScale;
        }
    }

    private readonly List<Part> parts = [];
    private Plaque surface = null!;

    /// <param name="parts">Texts in the middle of their places, and bars; all with the same parent and anchors.</param>
    public static Plaque Behind(params ReadOnlySpan<UiRect> parts)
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
        return plate.surface;
    }

    /// <summary>Once all texts are settled, or it would stay for a frame when they have gone.</summary>
    protected override void BeforeCanvases()
    {
        var low = new Vector2(float.MaxValue);
        var high = new Vector2(float.MinValue);
        foreach (var part in parts)
        {
            part.AskOwner();
            if (!IsSeen(part)) continue;
            var half = part.size * part.scale.X / 2 + new Vector2(MarginX, MarginY);
            low = Vector2.Min(low, part.place - half);
            high = Vector2.Max(high, part.place + half);
        }
        surface.IsEnabled = low.X < high.X;
        if (!surface.IsEnabled) return;
        low.Y -= BelowLetters;
        Rect.Size = high - low;
        Rect.Position = (low + high) / 2;
        StandClear();
    }

    private void StandClear()
    {
        var (place, size, area) = (Rect.Position, Rect.Size, Rect.Screen);
        var pixels = area.Width / size.X;
        var (middle, share) = FindRoom(area, Gap * pixels);
        var drop = 0f;
        if (share < Readable)
        {
            var lowest = Screen.SafeArea.Y + OverPockets * pixels;
            var below = FindRoom(area with { Y = lowest }, Gap * pixels);
            if (lowest < area.Y && below.Share > share)
            {
                (middle, share) = below;
                drop = (area.Y - lowest) / pixels;
            }
        }

        var x = place.X + (middle - area.Center.X) / pixels;
        foreach (var part in parts) part.Show(new(x + (part.place.X - place.X) * share, part.place.Y - drop), share);
        Rect.Position = new(x, place.Y - drop);
        Rect.Size = size with { X = size.X * share };
    }

    /// <summary>Where its middle comes to lie at that height, and how much smaller it must be there.</summary>
    private static (float Middle, float Share) FindRoom(Rect area, float gap)
    {
        var (left, right) = Sides.RoomFor(area);
        left += gap;
        right -= gap;
        var share = Math.Clamp((right - left) / area.Width, Smallest, 1);
        var half = share * area.Width / 2;
        return (MathF.Max(left + half, MathF.Min(area.Center.X, right - half)), share);
    }

    private static bool IsSeen(Part part)
    {
        if (part.label is not { } label) return part.rect.IsActive;
        if (!label.IsActive || label.Drawn == "") return false;
        if (part.caps is { IsActive: true } caps)
        {
            part.size = (caps.Rect.Size + aroundKeys) * caps.Object.LocalScale.X;
            part.measured = default;
            return true;
        }
        var widest = label.Wraps ? label.Rect.Local.Width : float.MaxValue;
        if (part.measured != (label.Drawn, label.FontSize, widest)) part.size = label.Measure(widest);
        part.measured = (label.Drawn, label.FontSize, widest);
        return true;
    }
}
