namespace Zumel.Interface;

/// <summary>Gives the stick and the jump button the look of the HUD and their places under the thumbs.</summary>
public class GameplayTouchLayout : Component
{
    public static void Install(Controller controller)
    {
        if (controller.Get<GameplayTouchLayout>() == null) controller.Object.Add<GameplayTouchLayout>().Build(controller.Object);
    }

    private void Build(SceneObject root)
    {
        if (root.Below<Joystick>(inactiveToo: true) is not { Canvas: { } canvas } joystick) return;
        var safe = GameplayHudTheme.SafeRect("Gameplay HUD safe area", canvas);
        var scale = canvas.Root.Reference.Y / 720;

        var stick = joystick.Rect;
        stick.Object.SetParent(safe.Object, keepPlace: false);
        Clear(stick);
        GameplayHudTheme.Board(stick, "Joystick surface", circle: true).Fill(GameplayHudTheme.Fill with { A = 0.35f });
        GameplayHudTheme.Place(stick, new(0.105f, 0.2f), default, new(196 * scale));
        Sides.Keep(stick);
        if (stick.Object.Child("Handle")?.Get<UiRect>() is { } handle)
        {
            Clear(handle);
            var thumb = GameplayHudTheme.Board(handle, "Joystick thumb", circle: true);
            thumb.Fill(GameplayHudTheme.Fill with { A = 0.64f });
            thumb.border = new(1, 1, 1, 0.75f);
            handle.Size = new(72 * scale);
        }

        if (root.Find("Up Button")?.Get<UiRect>() is not { } jump) return;
        jump.Object.SetParent(safe.Object, keepPlace: false);
        GameplayHudTheme.Button(jump, GameplayHudGlyph.Jump, circle: true);
        GameplayHudTheme.Place(jump, new(0.94f, 0.135f), default, new(76 * scale));
    }

    private static void Clear(UiRect rect)
    {
        if (rect.Get<Picture>() is { } picture)
        {
            picture.Color = Color.Clear;
            picture.PointerMargin = default;
        }
    }
}
