namespace Zumel.Pranks;

/// <summary>The boxes, texts and buttons of which the laptop's pages are made. Places are measured from the middle of the parent.</summary>
internal static class ScreenParts
{
    public static readonly Vector2 ScreenSize = new(1024, 640);
    public static readonly Color Ink = new(0.12f, 0.17f, 0.23f);
    public static readonly Color Blue = new(0.16f, 0.32f, 0.58f);
    public static readonly Color Red = new(0.76f, 0.19f, 0.16f);
    public static readonly Color Green = new(0.18f, 0.48f, 0.27f);
    public static readonly Color Paper = new(0.97f, 0.97f, 0.93f);
    public static readonly Color Groove = new(0.82f, 0.84f, 0.84f);

    private const float TitleHeight = 58;

    public static Picture Box(Thing parent, string name, Vector2 size, Vector2 pos, Color color) =>
        CareHudFactory.Rect(name, parent, size, pos).Object.Add(new Picture { Color = color, CatchesPointer = false });

    public static Label Text(Thing parent, string name, string text, Vector2 size, Vector2 pos, int font, Color color, Align align = Align.Left)
    {
        var label = CareHudFactory.Text(parent, name, size, pos, font);
        label.Text = text;
        label.Color = color;
        label.Align = align;
        return label;
    }

    public static Button AsButton(Picture box)
    {
        box.CatchesPointer = true;
        var tints = new Tints { Pressed = new(0.75f, 0.82f, 0.9f), Off = new(0.55f, 0.55f, 0.55f, 0.55f) };
        var button = box.Object.Add(new Button { Target = box, Tints = tints });
        button.Clicked.Add(() => Ui.Selected = null);   // or Enter would press it once more
        return button;
    }

    /// <summary>A coloured button with its name written on it.</summary>
    public static Button ActionButton(Thing parent, string name, Vector2 size, Vector2 pos, Color color, int font = 26)
    {
        var box = Box(parent, name, size, pos, color);
        Text(box, "Действие", name, size - new Vector2(10, 12), default, font, Color.White, Align.Center);
        return AsButton(box);
    }

    /// <summary>A pale window with a shadow and a blue bar at its top.</summary>
    public static UiRect Window(Thing parent, string name, Vector2 size, Vector2 pos)
    {
        var window = CareHudFactory.Rect(name, parent, size, pos);
        Box(window, "Тень", size, new(8, -8), Color.Black.Fade(0.35f));
        Box(window, "Окно", size, default, Paper).CatchesPointer = true;
        Box(window, "Заголовок окна", new(size.X, TitleHeight), new(0, (size.Y - TitleHeight) / 2), Blue);
        return window;
    }

    /// <summary>The wallpaper, and the bar at the foot of the screen.</summary>
    public static void Backdrop(Thing canvas)
    {
        Box(canvas, "Рабочий стол", ScreenSize, default, Color.White).Sprite = Resources.Load<Sprite>("pictures/laptop/Wallpaper");
        var bar = Box(canvas, "Панель задач", new(1024, 34), new(0, -303), Blue);
        Text(bar, "Приложение", "Компьютер вуни", new(900, 28), new(-10, 0), 19, Color.White);
        Box(bar, "Пуск", new(22), new(-488, 0), Color.White).Sprite = Resources.Load<Sprite>("pictures/laptop/Tanks");
        Text(bar, "Часы", "00:00", new(64, 28), new(474, 0), 17, Color.White.Fade(0.7f), Align.Center);     // nobody has ever set it
    }

    /// <summary>A groove with a green bar in it; the bar's amount says how far the work is.</summary>
    public static Picture ProgressBar(Thing parent, string name, Vector2 size, Vector2 pos)
    {
        var bar = Box(Box(parent, name, size, pos, Groove), "Прогресс", size, default, Green);
        bar.Kind = PictureKind.FilledRight;
        return bar;
    }
}
