namespace Zumel.Activities;

/// <summary>What is on the screen while he chops: the count of his logs, the keys, and for a finger the axe and the way out.</summary>
internal sealed class ChoppingHud
{
    private const float ButtonSize = 190;
    private const float ButtonEdge = 130;       // from its middle to the edges of the screen: the boy stands further in
    private const float ButtonStep = 220;       // from one to the next

    private readonly SceneObject ui;
    private readonly Label status;
    private readonly Label keys;
    private readonly KeyCaps caps;
    private readonly UiRect chopSafe;
    private readonly Button chopButton;
    private readonly Button leaveButton;
    private (int Width, int Height, Rect SafeArea) laidOutFor;
    private int shownCount = -1;

    public ChoppingHud(SceneObject parent, Action chop, Action leave)
    {
        ui = new SceneObject("Wood chopping activity UI", parent) { Layer = GameplayHudTheme.Layer };
        ui.Add(new Canvas { Order = CanvasOrder.Chopping, Reference = new(1920, 1080) });

        // Where his pockets were: the top of the screen belongs to the father's mood and wishes.
        var count = GameplayHudTheme.Rect("Wood count", ui);
        GameplayHudTheme.Place(count, new(0.5f, 0), new(0, 115), new(1100, 100));
        status = count.Object.Add(new Label
        {
            Font = UiTypography.Font,
            FontSize = 48,
            Align = Align.Center,
            CatchesPointer = false,
        });
        var hint = GameplayHudTheme.Rect("Keys", ui);
        GameplayHudTheme.Place(hint, new(0.5f, 0), new(0, 58), new(1100, 44));
        keys = hint.Object.Add(new Label
        {
            Text = "ЛКМ — Рубить · E — Отойти",
            Font = UiTypography.Font,
            FontSize = 32,
            Align = Align.Center,
            CatchesPointer = false,
        });
        caps = KeyCaps.Over(keys);
        TextPlate.Behind(count, hint);

        chopSafe = GameplayHudTheme.Rect("Chopping safe area", ui);
        chopButton = RoundButton("Рубить", GameplayHudGlyph.Axe, chop);
        leaveButton = RoundButton("Leave the block", GameplayHudGlyph.Close, leave);
    }

    private Button RoundButton(string name, GameplayHudGlyph glyph, Action clicked)
    {
        var face = GameplayHudTheme.Rect(name, chopSafe).Object;
        face.Add<Picture>();
        var button = face.Add<Button>();
        button.Clicked.Add(clicked);
        GameplayHudTheme.Button(face, glyph, circle: true);
        return button;
    }

    public void Show(int count, bool canChop, bool byTouch)
    {
        ui.IsEnabled = true;
        chopButton.IsUsable = canChop;
        leaveButton.Object.IsEnabled = byTouch;
        keys.Object.IsEnabled = !byTouch;
        caps.Cover(keys.Text);
        if (count != shownCount) status.Text = $"Дрова {count}/{WoodChoppingStation.MaximumFirewood}";
        shownCount = count;

        var screen = (Screen.Width, Screen.Height, Screen.SafeArea);
        if (screen == laidOutFor) return;
        laidOutFor = screen;
        GameplayHudTheme.Safe(chopSafe);
        GameplayHudTheme.Place(chopButton.Rect, new(1, 0), new(-ButtonEdge, ButtonEdge), new(ButtonSize));
        GameplayHudTheme.Place(leaveButton.Rect, new(1, 0), new(-ButtonEdge, ButtonEdge + ButtonStep), new(ButtonSize));
    }

    public void Hide() => ui.IsEnabled = false;
}
