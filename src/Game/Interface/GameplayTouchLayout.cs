namespace Zumel.Interface;

/// <summary>Gives the stick and the jump button the look of the HUD and their places under the thumbs.</summary>
public class GameplayTouchLayout : Component
{
    private UiRect? safe, stick, handle, jump;
    private Vector2 previous;
    private Rect previousSafe;

    public static void Install(Controller controller)
    {
        if (controller.Get<GameplayTouchLayout>() == null) controller.Object.Add<GameplayTouchLayout>().Build(controller);
    }

    private void Build(Controller controller)
    {
        var root = controller.Object.Root;
        if (root.Below<Joystick>(inactiveToo: true) is not { Canvas: { } canvas } joystick) return;
        safe = GameplayHudTheme.Rect("Gameplay HUD safe area", canvas);
        GameplayHudTheme.Stretch(safe);

        stick = joystick.Rect;
        stick.Object.SetParent(safe.Object, keepPlace: false);
        Clear(stick);
        GameplayHudTheme.Panel(stick, "Joystick surface", circle: true).Fill(GameplayHudTheme.Fill with { A = 0.35f });
        handle = stick.Object.Child("Handle")?.Get<UiRect>();
        if (handle.Alive)
        {
            Clear(handle);
            var thumb = GameplayHudTheme.Panel(handle, "Joystick thumb", circle: true);
            thumb.Fill(GameplayHudTheme.Fill with { A = 0.64f });
            thumb.border = new(1, 1, 1, 0.75f);
        }

        jump = root.Find("Up Button")?.Get<UiRect>();
        if (jump.Alive)
        {
            jump.Object.SetParent(safe.Object, keepPlace: false);
            GameplayHudTheme.Button(jump, GameplayHudGlyph.Jump, circle: true);
        }
        Lay();
    }

    private static void Clear(UiRect rect)
    {
        if (rect.Get<Picture>() is { } picture) (picture.Color, picture.PointerMargin) = (Color.Clear, default);
    }

    protected override void LateFrame()
    {
        if (safe.Alive && (previous != new Vector2(Screen.Width, Screen.Height) || previousSafe != Screen.SafeArea)) Lay();
    }

    private void Lay()
    {
        (previous, previousSafe) = (new(Screen.Width, Screen.Height), Screen.SafeArea);
        GameplayHudTheme.Safe(safe!);
        var scale = (safe!.Above<Canvas>()?.Root.Reference.Y ?? 720) / 720;
        GameplayHudTheme.Place(stick!, new(0.105f, 0.2f), default, new(196 * scale));
        handle.IfAlive?.Size = new(72 * scale);
        if (jump.Alive) GameplayHudTheme.Place(jump, new(0.94f, 0.135f), default, new(76 * scale));
    }
}
