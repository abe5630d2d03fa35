namespace Zumel.Cutscenes;

/// <summary>The film may cut into any chore. While it begins, the boy's last board and one line say what has brought it about.</summary>
internal sealed class MoodAtTop
{
    private readonly SceneObject root;
    private readonly ReasonLine line;

    /// <param name="film">The screen is clear of all that is not below it.</param>
    public MoodAtTop(SceneObject film, DadMoodState mood)
    {
        root = new("Mood at the top", film);
        DadMoodHUD.Build(root, mood);
        var canvas = new SceneObject("Line", root).Add(new Canvas { Order = CanvasOrder.Hud, CatchesPointer = false });
        line = new(GameplayHudTheme.SafeRect("Safe area", canvas));
    }

    public void Show(bool isShown)
    {
        root.IsEnabled = isShown;
        if (isShown) line.Show("Настроение вуни выше некуда!");
        else line.Hide();
    }
}
