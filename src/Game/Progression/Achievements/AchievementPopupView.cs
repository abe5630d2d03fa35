namespace Zumel.Progression;

/// <summary>The card that announces an achievement, at the upper left and clear of the HUD. It knows when it may be seen.</summary>
[Order(FrameOrder.AchievementCard)]
public sealed class AchievementPopupView : Component
{
    private const float CardRadius = 10;
    private const float Snow = 6;
    private const float MedalSize = 50;         // behind the symbol, painted as the card of the collection
    private const float Widest = 400;
    private const float Narrowest = 160;
    private const float Height = 64;
    private const float Margin = 18;
    private const float BelowTop = 112;
    private const float Gap = 12;               // to what it steps below
    private const float LookupSeconds = 0.5f;

    public readonly record struct Obstacle(UiRect rect, Canvas? canvas);

    private readonly List<Obstacle> obstacles = [];
    private UiRect safeArea = null!;
    private WinterPanelGraphic medal = null!;
    private Controller? player;
    private MechanicsJournalHUD? journal;
    private MainMenu? menu;
    private Scene? boundScene;
    private float alpha;
    private float lift;
    private double nextLookup;

    public Canvas Canvas { get; private set; } = null!;
    public UiGroup Opacity { get; private set; } = null!;
    public UiRect Card { get; private set; } = null!;
    public Label Title { get; private set; } = null!;
    public Picture Icon { get; private set; } = null!;
    public AchievementSymbolGraphic Symbol { get; private set; } = null!;

    /// <summary>In a run while the player is in control and the journal is shut; in the menu over the main page.</summary>
    public bool CanShow
    {
        get
        {
            if (Scenes.Active != boundScene) BindScene();
            if (PauseMenu.BlocksGameplayInput) return false;
            if (Scenes.Active.Name == MainMenuScene.Name) return menu is { IsActive: true, MainVisible: true, IsLoading: false };
            if (Scenes.Active.Name != DaruzScene.Name || Time.Scale <= 0) return false;
            if (GameRunState.IsRunOver) return false;      // the sheet would cut it short
            if (!player.Alive && Time.RealNow >= nextLookup)
            {
                nextLookup = Time.RealNow + LookupSeconds;
                player = Controller.instance;
            }
            return player is { AcceptsGameplayInput: true } && journal is not { Alive: true, IsOpen: true };
        }
    }

    public static AchievementPopupView Create(SceneObject owner)
    {
        var root = new SceneObject("Achievement notification HUD", owner) { Layer = GameplayHudTheme.Layer };
        var view = root.Add<AchievementPopupView>();
        view.Canvas = root.Add(new Canvas { Order = CanvasOrder.AchievementCard, CatchesPointer = false });
        view.safeArea = GameplayHudTheme.Rect("Safe area", root).Fill();
        view.BuildCard();
        view.BindScene();
        view.Present(0, 0);
        return view;
    }

    private void BuildCard()
    {
        Card = GameplayHudTheme.Rect("Achievement popup", safeArea);
        Place(Card, Margin, BelowTop, Widest, Height);
        Card.Object.Add(new WinterPanelGraphic
        {
            Color = PlankWood.Sheet,
            bottom = PlankWood.SheetFoot,
            radius = CardRadius,
            isFramed = true,
            CatchesPointer = false,
        });
        var rim = GameplayHudTheme.Rim(Card, CardRadius);
        rim.isInside = true;
        rim.isCarved = true;
        BoardSnow.On(Card, Snow);
        var plate = GameplayHudTheme.Rect("Medal", Card);
        Place(plate, 12, 7, MedalSize, MedalSize);
        medal = WinterMenuLayout.Shape(plate, Color.Clear, MedalSize / 2);
        medal.border = CollectionCardStyle.Gold;
        medal.stroke = 2;
        Opacity = Card.Object.Add(new UiGroup { IsUsable = false, CatchesPointer = false });
        Symbol = IconPlace("Achievement icon").Add(new AchievementSymbolGraphic { Color = CollectionCardStyle.Gold, isGilt = true, CatchesPointer = false });
        Icon = IconPlace("Custom icon").Add(new Picture { KeepsAspect = true, CatchesPointer = false, IsEnabled = false });

        Title = WinterMenuLayout.Label("Achievement title", Card, "", 20, new(0.95f, 0.95f, 0.91f), Align.Left);
        Title.Rect.Fill();
        Title.Rect.OffsetLow = new(74, 0);
        Title.Rect.OffsetHigh = new(-16, 0);
        Title.MinFontSize = 18;
        Title.CutsOff = true;

        SceneObject IconPlace(string name)
        {
            var rect = GameplayHudTheme.Rect(name, Card);
            Place(rect, 17, 12, 40, 40);
            return rect.Object;
        }
    }

    /// <summary>From the upper left corner of the parent.</summary>
    public static void Place(UiRect rect, float x, float y, float w, float h) => WinterMenuLayout.Box(rect, x, y, w, h);

    public void Present(float value, float slide)
    {
        alpha = Math.Clamp(value, 0, 1);
        lift = slide;
        if (alpha > 0) return;
        Opacity.Alpha = 0;
        Canvas.IsEnabled = false;
    }

    public void SetIcon(int number, Sprite? sprite)
    {
        Icon.Sprite = sprite;
        Icon.IsEnabled = sprite != null;
        Symbol.achievementId = number;
        medal.Fill(achivIcon.PaintOf(number));
        Symbol.IsEnabled = sprite == null;
    }

    public void BindScene()
    {
        boundScene = Scenes.Active;
        player = Controller.instance;
        journal = Scenes.Find<MechanicsJournalHUD>(inactiveToo: true);
        menu = Scenes.Find<MainMenu>(inactiveToo: true);

        obstacles.Clear();
        Avoid(Scenes.Find<DadMoodHUD>(inactiveToo: true)?.Object.Find("Mood panel")?.Get<UiRect>());
        Avoid(journal?.journalButton.Rect);
        foreach (var button in PauseMenu.GameplayCanvas?.AllBelow<Button>(inactiveToo: true) ?? []) Avoid(button.Rect);
        Avoid(Scenes.Find<RunPresentation>(inactiveToo: true)?.TimerCard);
        foreach (var board in TopColumn.Boards) Avoid(board);
    }

    public void Avoid(UiRect? rect)
    {
        if (rect.Alive) obstacles.Add(new(rect, rect.Above<Canvas>()));
    }

    protected override void LateFrame()
    {
        var showing = alpha > 0 && CanShow;
        if (showing && Opacity.Alpha == 0) BindScene();     // parts of the HUD are built after their scene has begun
        Canvas.IsEnabled = showing;
        Opacity.Alpha = showing ? alpha : 0;
        if (showing) Layout();
    }

    private void Layout()
    {
        var scale = MathF.Max(Canvas.Scale, 0.01f);
        var safe = Screen.SafeArea;
        GameplayHudTheme.Safe(safeArea);
        Card.Size = new(Math.Clamp(safe.Width / scale - 2 * Margin, Narrowest, Widest), Height);

        var safeTop = safe.Y + safe.Height;
        var place = new Rect(safe.X + Margin * scale, safeTop - (BelowTop + Height) * scale, Card.Size.X * scale, Height * scale);
        for (var pass = 0; pass <= obstacles.Count && FirstUnder(place) is { } other; pass++)
            place.Y = other.Y - (Gap + Height) * scale;
        Card.Position = new(Margin, lift - (safeTop - place.Y - place.Height) / scale);
    }

    /// <summary>What the card would cover there, in pixels.</summary>
    private Rect? FirstUnder(Rect place)
    {
        foreach (var (rect, canvas) in obstacles)
            if (rect.IsActive && canvas is { IsEnabled: true } && rect.Screen.Overlaps(place)) return rect.Screen;
        return null;
    }
}
