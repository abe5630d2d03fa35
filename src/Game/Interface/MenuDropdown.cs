/*
 * Assembles a dropdown from its parts: a closed plate with caption and arrow, and a disabled
 * template for the list it opens. Build makes the plate and calls Template, which puts a masked,
 * scrolling view around the single pattern made by Row; Surface draws both plates. TurnArrow is
 * separate because the arrow has to follow the open list, so the components that own the dropdowns
 * call it every frame.
 */
namespace Zumel.Interface;

/// <summary>Builds the lists of the menus: a dark rounded plate, a faint light under the pointer, a tick at the choice.</summary>
public static class MenuDropdown
{
    private const float RowHeight = 60, Margin = 8;

    public static Dropdown Build(string name, UiRect parent, int options, int visibleRows, float fontSize)
    {
        var rect = WinterMenuLayout.Rect(name, parent);
        var surface = Surface(rect, new(0.02f, 0.03f, 0.04f, 0.56f), new(1, 1, 1, 0.58f));
        surface.CatchesPointer = true;

        var caption = WinterMenuLayout.Label("Caption", rect, "", 0, 0, 0, 0, fontSize, Color.White, Align.Left);
        caption.Rect.Fill();
        (caption.Rect.OffsetLow, caption.Rect.OffsetHigh) = (new(24, 0), new(-76, 0));
        var arrow = WinterMenuLayout.Icon("Arrow", rect, WinterIcon.ChevronDown, 0, 0, 32, 32).Rect.Pin(new(1, 0.5f), new(-38, 0), new(32));
        // The arrow turns about its pivot; with the pivot at an edge it would swing aside when
        // TurnArrow flips it.
        arrow.Pivot = new(0.5f);                // it turns

        // The blank options only set the count until the owner of the list supplies the names.
        return rect.Object.Add(new Dropdown
        {
            Target = surface, Caption = caption, Options = [.. Enumerable.Repeat("", options)],
            ListTemplate = Template(rect, visibleRows, fontSize),
        });
    }

    /// <summary>Turns the arrow while the list is open.</summary>
    public static void TurnArrow(Dropdown dropdown) =>
        dropdown.Object.Child("Arrow")?.LocalRotation = dropdown.OpenList.Alive ? Rotation.About(Vector3.UnitZ, 180) : Quaternion.Identity;

    private static SceneObject Template(UiRect dropdown, int visibleRows, float fontSize)
    {
        // The top of the list hangs 6 below the plate and takes its width. Four visible rows need
        // 4 * 60 + 2 * 8 = 256.
        var list = WinterMenuLayout.Rect("Template", dropdown);
        (list.AnchorLow, list.AnchorHigh, list.Pivot) = (default, new(1, 0), new(0.5f, 1));
        (list.Position, list.Size) = (new(0, -6), new(0, visibleRows * RowHeight + 2 * Margin));
        Surface(list, new(0.012f, 0.016f, 0.022f, 0.99f), new(1, 1, 1, 0.52f)).CatchesPointer = true;

        // The margin comes off both ends, so a list of 256 leaves 240, exactly four rows.
        var view = WinterMenuLayout.Rect("Viewport", list).Fill(Margin);
        view.Object.Add<UiMask>();
        // Held by its top edge, so that more height extends it downward, out of the masked view.
        var content = WinterMenuLayout.Rect("Content", view);
        (content.AnchorLow, content.AnchorHigh, content.Pivot, content.Size) = (new(0, 1), new(1, 1), new(0.5f, 1), new(0, RowHeight));
        Row(content, fontSize);
        list.Object.Add(new ScrollView { View = view, Content = content, WheelStep = RowHeight });
        // It serves as a pattern and must not show under the closed dropdown.
        list.Object.IsEnabled = false;
        return list.Object;
    }

    private static void Row(UiRect content, float fontSize)
    {
        var row = WinterMenuLayout.Rect("Item", content);
        (row.AnchorLow, row.AnchorHigh, row.Pivot, row.Size, row.Position) = (new(0, 1), new(1, 1), new(0.5f, 1), new(0, RowHeight), default);
        var choice = WinterMenuLayout.Rect("Difficulty selection", row).Fill();
        var mark = choice.Object.Add(new DifficultySelectionGraphic { CatchesPointer = false });
        var light = WinterMenuLayout.Rect("Difficulty hover", row).Fill().Object.Add(new Picture { Color = Color.White });
        // Moved in front of the mark in the order of children, so that the light lies beneath both
        // mark and text.
        light.Object.Index = 0;

        var text = WinterMenuLayout.Label("Text", row, "", 0, 0, 0, 0, fontSize, Color.White, Align.Left);
        text.Rect.Fill();
        (text.Rect.OffsetLow, text.Rect.OffsetHigh, text.MinFontSize) = (new(16, 0), new(-64, 0), 24);
        // The light is plain white and seen only through these tints: wholly clear at rest, 0.06
        // under the pointer and 0.1 when pressed.
        row.Object.Add(new Toggle
        {
            Target = light, Check = mark,
            Tints = new()
            {
                Normal = Color.White.Fade(0), Over = Color.White.Fade(0.06f), Pressed = Color.White.Fade(0.1f), Off = Color.White.Fade(0), Seconds = 0.09f,
            },
        });
    }

    private static WinterPanelGraphic Surface(UiRect rect, Color fill, Color border)
    {
        var surface = WinterMenuLayout.Shape(rect, fill, 10);
        (surface.border, surface.stroke) = (border, 2);
        return surface;
    }
}
