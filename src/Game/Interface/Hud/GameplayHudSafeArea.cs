namespace Zumel.Interface;

/// <summary>Keeps its rectangle clear of notches and rounded corners, also when the window changes.</summary>
public class GameplayHudSafeArea : UiComponent
{
    public bool respectSafeArea = true;

    private Vector2 previous;
    private Rect previousSafe;

    protected override void Enabled() => Follow();
    protected override void LateFrame() => Follow();

    private void Follow()
    {
        var size = new Vector2(Screen.Width, Screen.Height);
        if (!respectSafeArea || size == previous && Screen.SafeArea == previousSafe) return;
        previous = size;
        previousSafe = Screen.SafeArea;
        GameplayHudTheme.Safe(Rect);
    }
}
