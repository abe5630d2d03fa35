using static Zumel.Progression.EndingHintsPanel;

namespace Zumel.Interface;

/// <summary>Builds the pages of the achievements and the endings, and the tabs that lie over both.</summary>
public static class CollectionPages
{
    private const float InnerWidth = 1416;      // of a sheet of 1500 x 860
    private const float Left = 42;
    private const float Top = 140;              // below the tabs and the bar
    private const float InnerHeight = 688;
    private const float Gap = 12;
    private const float CardRadius = 16;
    private const int AchievementRows = 5;
    private const float AchievementsWidth = 960;
    private const int EndingsInRow = 3;
    private static readonly Vector2 endingCard = new(464, 338);

    public static void Build(MainMenu menu)
    {
        menu.achievementsPage = BuildAchievements(Page("Achievements Page", menu.safeArea));
        menu.endingsPage = BuildEndings(Page("Endings Page", menu.safeArea));
        menu.collectionTabs = BuildTabs(menu);
    }

    /// <summary>Returns the sheet of a page that is still hidden.</summary>
    private static UiRect Page(string name, UiRect safe)
    {
        var page = WinterMenuLayout.Rect(name, safe).Fill();
        page.Object.IsEnabled = false;
        WinterMenuLayout.Rect("Collection shade", page).Fill().Object.Add(new Picture { Color = new(0.015f, 0.02f, 0.03f, 0.5f) });
        return CollectionCardStyle.Sheet("Collection", page);
    }

    private static AchievementMenuTabs BuildTabs(MainMenu menu)
    {
        var bar = CollectionPanelFit.Create("Collection tabs", menu.safeArea);
        bar.Object.IsEnabled = false;
        CollectionCardStyle.BackButton(bar).Clicked.Add(menu.ShowMain);

        var tabs = new AchievementMenuTabs { achievementsPage = menu.achievementsPage, endingsPage = menu.endingsPage };
        (tabs.achievementsButton, tabs.achievementsFrame) =
            Tab("Achievements", "Достижения", WinterIcon.Trophy, -186, tabs.ShowAchievements);
        (tabs.endingsButton, tabs.endingsFrame) = Tab("Endings", "Концовки", WinterIcon.Endings, 186, tabs.ShowEndings);
        return bar.Object.Add(tabs);

        (Button, SceneObject) Tab(string name, string text, WinterIcon icon, float x, Action show)
        {
            var tab = TileButton(bar, name, x, 22, 360, 72, PlankWood.Walnut, show);
            var chosen = WinterMenuLayout.Rect("Frame", tab).Fill().Object.Add(new CarvedPlank { wood = PlankWood.Honey, snow = 0, CatchesPointer = false });
            var symbol = WinterMenuLayout.Icon("Icon", tab, icon, -134, 16, 40, 40);
            var label = WinterMenuLayout.Label("Label", tab, text, 26, 0, 256, 72, 34, WoodenButton.Cream, Align.Center);
            tab.Object.Add(new MainMenuChoiceVisual { selectedPlate = chosen, label = label, icon = symbol });
            return (tab.Need<Button>(), chosen.Object);
        }
    }

    private static SceneObject BuildAchievements(UiRect sheet)
    {
        var page = new AchivManager();
        (page.countAchivtext, page.totalText, page.progressBar) = Score(sheet);

        var columns = (AchievementCatalog.Count + AchievementRows - 1) / AchievementRows;     // the cards grow narrower with every column
        var cardSize = (new Vector2(AchievementsWidth, InnerHeight) + new Vector2(Gap)) / new Vector2(columns, AchievementRows) - new Vector2(Gap);
        var grid = WinterMenuLayout.Rect("Cards", sheet);
        WinterMenuLayout.Box(grid, Left, Top, AchievementsWidth, InnerHeight);
        grid.Object.Add(new UiGrid { CellSize = cardSize, Gap = new(Gap), Columns = columns });
        var first = WinterMenuLayout.Rect($"Achievement 0 - {AchievementCatalog.Entries[0].id}", grid);
        var card = AchievementCard(first, top: 18, symbolSize: 92, badgeSize: 32);
        card.greenRamka = Frame(first);
        CollectionCardStyle.Clickable(first, CardRadius).Clicked.Add(() => page.selectIcon(0));
        page.achivs = [card];

        var view = WinterMenuLayout.Rect("Selected achievement", sheet);
        WinterMenuLayout.Box(view, Left + AchievementsWidth + 2 * Gap, Top, InnerWidth - AchievementsWidth - 2 * Gap, InnerHeight);
        var plate = Plate(view, top: 44, size: 260, radius: 130);
        page.selectImageScript = AchievementCard(view, top: 84, symbolSize: 180, badgeSize: 48);
        var style = view.Need<CollectionCardStyle>();
        style.iconPlate = plate;
        page.titleText = Text("Title", view, 318, 96, 38, isBold: true);
        style.title = page.titleText;
        page.summText = Text("Description", view, 418, 148, 27);
        style.description = page.summText;
        page.statusText = Text("Status", view, 626, 40, 28, isBold: true);
        style.status = page.statusText;
        page.summText.Align = Align.Upper;
        page.selectedProgress = Text("Progress", view, 568, 52, 40, isBold: true);
        return sheet.Object.Parent!.Add(page).Object;
    }

    private static achivIcon AchievementCard(UiRect card, float top, float symbolSize, float badgeSize)
    {
        var style = Style(card, badgeSize);
        var symbol = Symbol(card, 0, 0, top, symbolSize, Gold);
        var picture = WinterMenuLayout.Rect("Picture", symbol).Fill().Object.Add(new Picture { KeepsAspect = true, CatchesPointer = false });
        return card.Object.Add(new achivIcon { symbol = symbol, icon = picture, locker = style.lockedMark!.Object });
    }

    private static SceneObject BuildEndings(UiRect sheet)
    {
        var page = new EndingCollectionUI { cards = [.. Enumerable.Range(1, EndingCatalog.Count).Select(id => EndingCard(sheet, id))] };
        (page.unlockedCount, page.totalCount, page.completionBar) = Score(sheet);
        return sheet.Object.Parent!.Add(page).Object;
    }

    private static EndingCollectionUI.Card EndingCard(UiRect sheet, int id)
    {
        var (row, place) = Math.DivRem(id - 1, EndingsInRow);
        var inRow = Math.Min(EndingsInRow, EndingCatalog.Count - row * EndingsInRow);
        var x = (place - (inRow - 1) / 2f) * (endingCard.X + Gap);
        var card = WinterMenuLayout.Rect($"Ending {id}", sheet);
        WinterMenuLayout.Place(card, x, Top + row * (endingCard.Y + Gap), endingCard.X, endingCard.Y);

        var easel = WinterMenuLayout.Rect("Picture", card);
        WinterMenuLayout.Place(easel, 0, 6, 188, 115);
        easel.Object.LocalScale = new(1.55f);
        var style = Style(card, badgeSize: 44);
        style.iconPlate = Plate(easel, top: 7, size: 108, radius: 6);
        style.title = Text("Title", card, 190, 44, 32, isBold: true);
        style.description = Text("Description", card, 234, 60, 23);
        style.status = Text("Status", card, 294, 34, 24);
        return new()
        {
            endingId = id,
            artwork = Symbol(style.iconPlate.Rect, 0, 0, 12, 84, Gold),
            hint = Symbol(card, AchievementSymbolGraphic.Bulb, 200, 12, 44, Gold).Object,
            check = style.earnedMark!.Object,
            title = style.title,
            description = style.description,
            status = style.status,
            number = WinterMenuLayout.Label("Number", card, "", -192, 10, 64, 46, 32, Muted, Align.Center),
        };
    }

    /// <summary>So many of all, and a bar for it.</summary>
    private static (Label Count, Label Total, Picture Bar) Score(UiRect sheet)
    {
        var count = WinterMenuLayout.Label("Count", sheet, "", 570, 22, 100, 72, 42, Gold, Align.Right);
        count.IsBold = true;
        WinterMenuLayout.Label("Of", sheet, "/", 640, 22, 24, 72, 34, Muted, Align.Center);
        var total = WinterMenuLayout.Label("Total", sheet, "", 688, 22, 56, 72, 34, Muted, Align.Left);

        var track = WinterMenuLayout.Rect("Track", sheet);
        WinterMenuLayout.Place(track, 0, 113, InnerWidth, 8);
        track.Object.Add(new Picture { Color = Color.White.Fade(0.1f), CatchesPointer = false });
        var bar = new Picture { Kind = PictureKind.FilledRight, Color = Gold, CatchesPointer = false };
        return (count, total, WinterMenuLayout.Rect("Bar", track).Fill().Object.Add(bar));
    }

    /// <summary>The ground of a card, with a badge in its corner that holds a check or a padlock.</summary>
    private static CollectionCardStyle Style(UiRect card, float badgeSize)
    {
        var badge = WinterMenuLayout.Rect("Badge", card).Pin(Vector2.One, new(-badgeSize / 5), new(badgeSize));
        return card.Object.Add(new CollectionCardStyle
        {
            surface = Surface(card, EndingHintsPanel.Tile, Line, CardRadius),
            badge = Surface(badge, EndingHintsPanel.Tile, Line, badgeSize / 2),
            earnedMark = Symbol(badge, AchievementSymbolGraphic.Check, 0, 0.14f * badgeSize, 0.72f * badgeSize, Gold),
            lockedMark = Symbol(badge, AchievementSymbolGraphic.Padlock, 0, 0.1f * badgeSize, 0.8f * badgeSize, Gold),
        });
    }

    private static WinterPanelGraphic Plate(UiRect parent, float top, float size, float radius)
    {
        var rect = WinterMenuLayout.Rect("Plate", parent);
        WinterMenuLayout.Place(rect, 0, top, size, size);
        return Surface(rect, EndingHintsPanel.Tile, Line, radius);
    }

    /// <summary>Around what is chosen.</summary>
    private static SceneObject Frame(UiRect around)
    {
        var frame = Surface(WinterMenuLayout.Rect("Frame", around).Fill(), Gold.Fade(0.06f), CollectionCardStyle.Ivory, CardRadius);
        frame.stroke = 4;
        return frame.Object;
    }

    private static Label Text(string name, UiRect card, float top, float height, float size, bool isBold = false)
    {
        var label = WinterMenuLayout.Label(name, card, "", 0, top, card.Size.X - 40, height, size, Gold, Align.Center);
        label.IsBold = isBold;
        label.Wraps = true;
        return label;
    }
}
