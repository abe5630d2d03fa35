namespace Zumel.Progression;

/// <summary>The hints for the endings, over the menu or the pause.</summary>
public class EndingHintsPanel : Component
{
    private const float TilesWidth = 1410;
    private const float TileGap = 20;
    private const float RowWidth = 1390;
    private const float RowsTop = 380;
    private const float RowsHeight = 420;       // of all together, without their gaps
    private const float ClosedRow = 102;
    private const float RowGap = 12;

    public static readonly Color Gold = CollectionCardStyle.Gold;
    public static readonly Color Line = PlankWood.Line;
    public static readonly Color Tile = PlankWood.Walnut.Grain;
    public static readonly Color Muted = Color.Hex("e3d2ba");

    private UiRect? panel;
    private UiRect? content;
    private int ending;
    private int expanded;                       // the step that is open
    private Action? onClose;
    private UiComponent? previousSelection;

    public static string Caption => T("title", "Подсказки", "Hints");

    private static string T(string key, string ru, string en) => AchievementCatalog.Text("hints_" + key, ru, en);

    public static EndingHintsPanel Open(UiRect safe, int id, Action? closed)
    {
        var overlay = WinterMenuLayout.Rect("Ending hints", safe).Fill();
        overlay.Object.Add(new Canvas { Order = safe.Above<Canvas>()!.Order + 1 });
        overlay.Object.Add(new Picture { Color = Color.Black.Fade(0.72f) });
        ScreenShade.Split(overlay.Object);

        var hints = overlay.Object.Add(new EndingHintsPanel { onClose = closed, previousSelection = Ui.Selected });
        Ui.Selected = null;
        hints.panel = CollectionCardStyle.Sheet("Hints panel", overlay, contentScale: 0.9f);
        hints.SelectEnding(id);
        return hints;
    }

    /// <param name="force">The page below goes too: nothing there is selected again.</param>
    public void Close(bool force)
    {
        Object.IsEnabled = false;
        Object.Destroy();
        if (!force) Ui.Selected = previousSelection.IfAlive;
        onClose?.Invoke();
    }

    public void SelectEnding(int id)
    {
        ending = id;
        Expand(EndingHintCatalog.Available(id) - 1);
    }

    private void Expand(int step)
    {
        expanded = step;
        Refresh();
    }

    public void Refresh()
    {
        if (panel == null) return;
        var selected = content != null && Ui.Selected?.Object.IsBelow(content.Object) == true ? Ui.Selected.Name : null;
        content?.Object.IsEnabled = false;
        content?.Object.Destroy();
        content = WinterMenuLayout.Rect("Contents", panel).Fill();

        var count = EndingHintCatalog.Count(ending);
        var available = EndingHintCatalog.Available(ending);
        if (expanded < 0 || expanded >= available) expanded = available - 1;

        CollectionCardStyle.BackButton(content).Clicked.Add(() => Close(force: false));
        WinterMenuLayout.Label("Title", content, Caption, -180, 23, 600, 68, 42, Color.White, Align.Left).IsBold = true;
        Symbol(content, AchievementSymbolGraphic.Bulb, 505, 27, 60, Gold);
        var progress = string.Format(T("progress", "{0} из {1}", "{0} of {1}"), available, count);
        WinterMenuLayout.Label("Progress", content, progress, 618, 23, 156, 68, 37, Gold, Align.Center);

        for (var other = 1; other <= EndingCatalog.Count; other++) AddEndingTile(content, other);
        var title = EndingCatalog.Title((EndingId)ending);
        WinterMenuLayout.Label("Ending", content, title, 0, 276, RowWidth, 96, 44, Color.White, Align.Center).IsBold = true;

        var top = RowsTop;
        for (var step = 0; step < count; step++)
        {
            var height = step == expanded ? RowsHeight - ClosedRow * (count - 1) : ClosedRow;
            AddHintRow(content, step, top, height);
            top += height + RowGap;
        }
        if (selected != null) Ui.Selected = content.Object.Child(selected)?.Get<Button>();      // the arrow keys go on from there
    }

    private void AddEndingTile(UiRect parent, int id)
    {
        var isShown = id == ending;
        var ink = isShown ? WinterMenuLayout.Ink : Muted;
        var width = TilesWidth / EndingCatalog.Count;
        var x = width * (id - (EndingCatalog.Count + 1) / 2f);
        var tile = TileButton(parent, $"Ending {id}", x, 148, width - TileGap, 122, isShown ? PlankWood.Honey : PlankWood.Walnut, () => SelectEnding(id));
        Symbol(tile, EndingCatalog.AchievementIndex((EndingId)id), -43, 14, 94, ink);
        WinterMenuLayout.Label("Number", tile, $"{id:00}", 52, 0, 100, 122, 44, ink, Align.Center).IsBold = true;
    }

    private void AddHintRow(UiRect parent, int step, float top, float height)
    {
        var isOpen = step == expanded;
        var row = TileButton(parent, $"Hint {step}", 0, top, RowWidth, height, PlankWood.Walnut, isOpen ? null : () => Expand(step));
        Symbol(row, AchievementSymbolGraphic.Bulb, -625, (height - 68) / 2, 68, Gold);
        var caption = T("step", "Подсказка ", "Hint ") + (step + 1);
        WinterMenuLayout.Label("Step", row, caption, -230, isOpen ? 13 : (height - 52) / 2, 660, 52, 36, Gold, Align.Left);
        if (!isOpen)
        {
            Icon(row, WinterIcon.ChevronDown, 625, (height - 36) / 2, 36, Muted);
            return;
        }
        var text = WinterMenuLayout.Label("Text", row, EndingHintCatalog.Read(ending, step), 40, 66, 1200, height - 80, 38, Color.White, Align.Left);
        text.Wraps = true;
        text.MinFontSize = 26;
    }

    // Parts, also of the collections

    public static WinterPanelGraphic Surface(UiRect r, Color fill, Color border, float radius)
    {
        var surface = WinterMenuLayout.Shape(r, fill, radius);
        surface.border = border;
        surface.stroke = 2;
        return surface;
    }

    public static UiRect TileButton(UiRect parent, string name, float x, float y, float w, float h, PlankWood wood, Action? click)
    {
        var tile = WinterMenuLayout.Rect(name, parent);
        WinterMenuLayout.Place(tile, x, y, w, h);
        tile.Object.Add(new CarvedPlank { wood = wood, seed = (int)(x + y), snow = 0, CatchesPointer = false });
        if (click != null) CollectionCardStyle.Clickable(tile, CarvedPlank.Corner).Clicked.Add(click);
        return tile;
    }

    public static AchievementSymbolGraphic Symbol(UiRect parent, int id, float x, float y, float size, Color color)
    {
        var rect = WinterMenuLayout.Rect("Symbol", parent);
        WinterMenuLayout.Place(rect, x, y, size, size);
        return rect.Object.Add(new AchievementSymbolGraphic { achievementId = id, Color = color, CatchesPointer = false });
    }

    public static void Icon(UiRect parent, WinterIcon kind, float x, float y, float size, Color color) =>
        WinterMenuLayout.Icon("Icon", parent, kind, x, y, size, size).Color = color;
}
