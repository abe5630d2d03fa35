using static Zumel.Interface.WinterMenuLayout;

namespace Zumel.Sandbox;

// The page with the catalogue.
public partial class SandboxWindow
{
    private const int ItemsFilter = 2;
    private const int Columns = 3;
    private const float ListTop = 230;
    private const float ListHeight = 292;
    private const int LongestSearch = 32;       // letters

    private static readonly Vector2 cardSize = new(176, 136);
    private static readonly Vector2 cardStep = new(186, 145);
    private static readonly Color ground = PlankWood.Walnut.Grain.Fade(0.9f);

    private readonly List<(SandboxEntry Entry, WinterPanelGraphic Surface)> cards = [];
    private TextField search = null!;
    private Button[] filters = [];
    private ScrollView list = null!;
    private UiRect content = null!;
    private Label selectedName = null!;
    private Label quantityLabel = null!;
    private Button spawnButton = null!;

    private void BuildSpawn()
    {
        BuildSearch();
        filters = [Filter(0, "Все"), Filter(1, "Персонажи"), Filter(ItemsFilter, "Предметы")];
        BuildList();

        selectedName = Label("Selected", spawnPage, "", -90, 537, 360, 36, 24, Color.White, Align.Left);
        Label("Quantity title", spawnPage, "Количество", 205, 528, 140, 24, 15, Muted, Align.Center);
        Button("Minus", spawnPage, "−", 145, 546, 52, 48, () => SetQuantity(quantity - 1)).repeatDelay = 0;
        quantityLabel = Label("Quantity", spawnPage, "1", 200, 546, 50, 48, 23, Color.White, Align.Center);
        Button("Plus", spawnPage, "+", 255, 546, 52, 48, () => SetQuantity(quantity + 1)).repeatDelay = 0;
        spawnButton = Button("Spawn Selected", spawnPage, "Создать перед собой", 0, 600, Width, 54, SpawnSelected, primary: true);
    }

    private void BuildSearch()
    {
        var box = Placed("Search", spawnPage, 0, 132, Width, 42);
        Surface(box, ground, PlateRadius, PlankWood.Line).CatchesPointer = true;
        var area = Rect("Text Area", box).Fill();
        area.OffsetLow = new(14, 3);
        area.OffsetHigh = new(-12, -3);
        area.Object.Add<UiMask>();
        var text = Label("Text", area, "", 21, Color.White, Align.Left);
        text.Rect.Fill();

        // Beside the field and not in it: what stands in a text field is never translated.
        var hint = Label("Placeholder", spawnPage, "Поиск", 1, 135, Width - 26, 36, 21, Muted, Align.Left);
        search = box.Object.Add(new TextField { Content = text, Hint = hint, MaxLength = LongestSearch });
        search.Changed.Add(_ => RebuildGrid());
    }

    private Button Filter(int index, string text)
    {
        var button = Button($"Filter {index}", spawnPage, text, (index - 1) * 184, 181, 172, 44, () => SelectFilter(index));
        Choice(button, 20);
        return button;
    }

    private void BuildList()
    {
        var window = Placed("Catalogue", spawnPage, 0, ListTop, Width, ListHeight);
        window.Object.Add(new Picture { Color = Color.Clear });
        var viewport = Rect("Viewport", window).Fill();
        viewport.Object.Add<UiMask>();
        content = Placed("Cards", viewport, 0, 0, Width, ListHeight);

        var thumb = Rect("Thumb", Placed("Scroll bar", spawnPage, Width / 2 + 12, ListTop, 5, ListHeight)).Fill();
        Surface(thumb, Gold.Fade(0.6f), 2.5f);
        list = window.Object.Add(new ScrollView { View = viewport, Content = content, Thumb = thumb });
    }

    private void RebuildGrid()
    {
        foreach (var (_, surface) in cards)
        {
            surface.Object.IsEnabled = false;
            surface.Object.Destroy();
        }
        cards.Clear();
        foreach (var entry in owner!.Catalog!.entries.Where(IsWanted)) cards.Add((entry, Card(entry, cards.Count)));
        MarkCards();

        var rows = (cards.Count + Columns - 1) / Columns;
        content.Size = new(Width, MathF.Max(ListHeight, rows * cardStep.Y));
        content.Position = default;
        list.Halt();
    }

    private WinterPanelGraphic Card(SandboxEntry entry, int index)
    {
        var card = Rect(entry.id, content);
        Box(card, index % Columns * cardStep.X, index / Columns * cardStep.Y, cardSize.X, cardSize.Y);
        Placed("Model icon", card, 0, 6, 158, 99).Object.Add(new Picture { Sprite = entry.icon, KeepsAspect = true, CatchesPointer = false });
        Label("Name", card, entry.title, 0, 106, 164, 26, 18, Color.White, Align.Center).MinFontSize = 12;
        return Clickable(Surface(card, ground, 8), () => Select(entry));
    }

    private void MarkCards()
    {
        foreach (var (entry, surface) in cards)
        {
            surface.Fill(entry == Selected ? PlankWood.Walnut.Light : ground);
            surface.border = entry == Selected ? PlankWood.Honey.Light : PlankWood.Line;
            surface.stroke = entry == Selected ? 3 : 1.5f;
        }
    }
}
