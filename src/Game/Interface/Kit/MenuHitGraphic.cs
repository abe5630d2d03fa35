namespace Zumel.Interface;

/// <summary>The unseen area of a press button. A touch that is nearer to its neighbour goes there.</summary>
public class MenuHitGraphic : Picture
{
    public MenuHitGraphic() => Color = Color.Clear;

    protected override bool IsHit(Vector2 local)
    {
        if (Get<MenuPressButton>() is not { } button) return true;
        var area = Rect.Local;
        var screen = Rect.Screen;
        var at = new Vector2(screen.X, screen.Y) + (local - new Vector2(area.X, area.Y)) * Rect.PixelsPerUnit;
        return button.OwnsTouch(at);
    }
}
