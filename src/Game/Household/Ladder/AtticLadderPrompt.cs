namespace Zumel.Interaction;

/// <summary>The ladder's own line for the keyboard and its button for a finger.</summary>
internal sealed class AtticLadderPrompt
{
    private readonly SceneObject prompt;
    private readonly Label desktopText;
    private readonly KeyCaps desktopKeys;
    private readonly Label buttonText;
    private readonly SceneObject touchButton;

    public AtticLadderPrompt(SceneObject ladder, Action climb)
    {
        prompt = new SceneObject("AtticHatchInteraction", ladder) { Layer = GameplayHudTheme.Layer };
        prompt.Add(new Canvas { Order = CanvasOrder.LadderPrompt, Reference = new(1920, 1080) });
        desktopText = Label("Keyboard hint", prompt, new(0.5f, 0.22f), new(460, 64));
        desktopKeys = KeyCaps.Over(desktopText);
        TextPlate.Behind(desktopText.Rect);

        touchButton = Rect("UseHatch", prompt, new(0.82f, 0.38f), new(230, 90));
        touchButton.Add(new Picture { Color = new(0.08f, 0.11f, 0.15f, 0.86f) });
        touchButton.Add<Button>().Clicked.Add(climb);
        buttonText = Label("Label", touchButton, new(0.5f), new(220, 80));
    }

    public bool IsShown => prompt.IsEnabled;

    public void Show(bool isAbove, bool byTouch)
    {
        prompt.IsEnabled = true;
        desktopText.Text = isAbove ? "[E]  Спуститься" : "[E]  На чердак";
        desktopText.Object.IsEnabled = !byTouch;
        desktopKeys.Cover(isAbove ? "E — Спуститься" : "E — На чердак");
        buttonText.Text = isAbove ? "Спуститься" : "На чердак";
        touchButton.IsEnabled = byTouch;
    }

    public void Hide() => prompt.IsEnabled = false;

    private static SceneObject Rect(string name, SceneObject parent, Vector2 anchor, Vector2 size)
    {
        var rect = GameplayHudTheme.Rect(name, parent);
        GameplayHudTheme.Place(rect, anchor, default, size);
        return rect.Object;
    }

    private static Label Label(string name, SceneObject parent, Vector2 anchor, Vector2 size) =>
        Rect(name, parent, anchor, size)
            .Add(new Label { Font = UiTypography.Font, FontSize = 29, Align = Align.Center, CatchesPointer = false });
}
