namespace Zumel.Engine;

/// <summary>Cells of one size, row by row from the upper left.</summary>
public class UiGrid : UiLayout
{
    [Copied] public Vector2 CellSize { get; set { field = value; Ui.Changes++; } } = new(100);
    [Copied] public Vector2 Gap { get; set { field = value; Ui.Changes++; } }

    /// <summary>0: as many as fit.</summary>
    [Copied] public int Columns { get; set { field = value; Ui.Changes++; } }

    private int ColumnsIn(float width) => Columns > 0 ? Columns
        : Math.Max(1, (int)((width - Padding.X - Padding.Z + Gap.X + 0.01f) / (CellSize.X + Gap.X)));

    private protected override void Place(ReadOnlySpan<UiRect> children)
    {
        var columns = ColumnsIn(Rect.Local.Width);
        for (var i = 0; i < children.Length; i++)
        {
            var cell = new Vector2(i % columns, i / columns) * (CellSize + Gap);
            children[i].Arrange(new(Padding.X + cell.X, -Padding.W - cell.Y), CellSize);
        }
    }

    private protected override Vector2 Measure(ReadOnlySpan<UiRect> children, Vector2 size)
    {
        // The width may hang on what is above, so only the height follows the cells.
        var columns = Columns > 0 ? Columns : ColumnsIn(size.X);
        var rows = (children.Length + columns - 1) / columns;
        return new(size.X, Padding.Y + Padding.W + Math.Max(0, rows * (CellSize.Y + Gap.Y) - Gap.Y));
    }
}
