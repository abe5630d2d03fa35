namespace Zumel.Interface;

/// <summary>The lists of the menus: a plate of dark wood, a faint light under the pointer, a tick at the choice.</summary>
public static class DifficultyDropdownStyle
{
    public const float Radius = 10;
    private const float RowHeight = 60;
    private const float Margin = 8;

    /// <summary>Builds the closed dropdown, still without its list.</summary>
    public static Dropdown Build(string name, UiRect parent)
    {
        var rect = WinterMenuLayout.Rect(name, parent);
        var rest = PlankWood.Walnut.Dark;
        var lit = PlankWood.Walnut.Light;
        var surface = Surface(rect, rest, PlankWood.Line);
        rect.Object.Add(new HoverGlow { shine = glow => surface.Fill(Color.Lerp(rest, lit, glow)) });

        var caption = WinterMenuLayout.Label("Caption", rect, "", 32, Color.White, Align.Left);
        caption.Rect.Fill();
        caption.Rect.OffsetLow = new(24, 0);
        caption.Rect.OffsetHigh = new(-76, 0);
        var arrow = WinterMenuLayout.Icon("Arrow", rect, WinterIcon.ChevronDown, 0, 0, 32, 32).Rect.Pin(new(1, 0.5f), new(-38, 0), new(32));
        arrow.Pivot = new(0.5f);                // it turns
        return rect.Object.Add(new Dropdown { Target = surface, Caption = caption });
    }

    /// <summary>Builds the list that opens below the dropdown.</summary>
    public static void Apply(Dropdown dropdown, int visibleRows, float fontSize)
    {
        dropdown.Caption?.FontSize = fontSize;
        dropdown.FadeSeconds = 0.12f;
        var list = WinterMenuLayout.Rect("Template", dropdown);
        list.Object.IsEnabled = false;
        dropdown.ListTemplate = list.Object;
        list.AnchorLow = default;
        list.AnchorHigh = new(1, 0);
        list.Pivot = new(0.5f, 1);
        list.Position = new(0, -6);
        list.Size = new(0, visibleRows * RowHeight + 2 * Margin);
        Surface(list, PlankWood.SheetFoot with { A = 1 }, PlankWood.Line);      // no text beneath shines through
        GameplayHudTheme.Rim(list, Radius).isStained = false;

        var view = WinterMenuLayout.Rect("Viewport", list).Fill(Margin);
        view.Object.Add<UiMask>();
        var content = WinterMenuLayout.Rect("Content", view);
        HangFromTop(content);
        Row(content, fontSize);
        list.Object.Add(new ScrollView { View = view, Content = content, WheelStep = RowHeight, Thumb = Thumb(list) });
    }

    /// <summary>Upside down while the list is open.</summary>
    public static void TurnArrow(Dropdown dropdown, UiRect arrow) =>
        arrow.Object.LocalRotation = dropdown.OpenList.Alive ? Rotation.About(Vector3.UnitZ, 180) : Quaternion.Identity;

    private static void Row(UiRect content, float fontSize)
    {
        var row = WinterMenuLayout.Rect("Item", content);
        HangFromTop(row);
        var mark = WinterMenuLayout.Rect("Difficulty selection", row).Fill().Object
            .Add(new DifficultySelectionGraphic { CatchesPointer = false });
        var light = WinterMenuLayout.Rect("Difficulty hover", row).Fill().Object.Add(new Picture { Color = Color.White });

        var text = WinterMenuLayout.Label("Text", row, "", fontSize, Color.White, Align.Left);
        text.Rect.Fill();
        text.Rect.OffsetLow = new(16, 0);
        text.Rect.OffsetHigh = new(-64, 0);
        text.MinFontSize = 24;
        row.Object.Add(new Toggle
        {
            Target = light,
            Check = mark,
            Tints = new()
            {
                Normal = Color.White.Fade(0),
                Over = Light(0.025f),
                Pressed = Light(0.065f),
                Off = Color.White.Fade(0),
                Seconds = 0.09f
            },
        });

        // So much of white light: the canvas mixes colours as they are shown.
        static Color Light(float share) => Color.White.Fade(MathF.Sqrt(share));
    }

    /// <summary>Shows that the list has more rows than fit.</summary>
    private static UiRect Thumb(UiRect list)
    {
        var track = WinterMenuLayout.Rect("Track", list);
        track.AnchorLow = new(1, 0);
        track.AnchorHigh = new(1, 1);
        track.Size = new(7, -4 * Margin);
        track.Position = new(-12, 0);
        var thumb = WinterMenuLayout.Rect("Thumb", track).Fill();
        WinterMenuLayout.Shape(thumb, WinterMenuLayout.Gold, 4);
        return thumb;
    }

    private static void HangFromTop(UiRect rect)
    {
        rect.AnchorLow = new(0, 1);
        rect.AnchorHigh = new(1, 1);
        rect.Pivot = new(0.5f, 1);
        rect.Size = new(0, RowHeight);
    }

    private static WinterPanelGraphic Surface(UiRect rect, Color fill, Color border)
    {
        var surface = WinterMenuLayout.Shape(rect, fill, Radius);
        surface.border = border;
        surface.stroke = 2;
        surface.CatchesPointer = true;
        return surface;
    }
}
