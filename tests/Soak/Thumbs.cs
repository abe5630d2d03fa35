namespace Zumel.Tests.Soak;

/// <summary>Does with two thumbs what the <see cref="Pilot"/> means by his keys and mouse: by the stick, the look area and the round buttons.</summary>
internal sealed class Thumbs(TestGame game)
{
    private const int OnStick = 1;              // fingers
    private const int OnView = 2;
    private const int OnButton = 3;
    private const float DegreesPerPixel = 0.35f;
    private const float Slide = 300;            // pixels that the looking thumb moves before it is set down anew

    private static readonly Vector2 stick = new(300, 200);
    private static readonly Vector2 forward = new(300, 600);
    private static readonly Vector2 view = new(800, 480);

    private bool isWalking;
    private Vector2? looking;
    private Vector2 pressing;
    private Key pressed;

    private static InventoryHUD Hud => Pilot.Pockets.hud!;

    public void Down(Key key)
    {
        if (key == Key.W)
        {
            if (!isWalking) game.Touch(OnStick, TouchPhase.Began, stick);
            isWalking = true;
            return;
        }
        var isDown = key == pressed;
        Up(pressed);
        if (isDown || ButtonFor(key) is not { } button) return;         // a round button does its thing once a tap
        pressed = key;
        pressing = button.Screen.Center;
        game.Touch(OnButton, TouchPhase.Began, pressing);
    }

    public void Up(Key key)
    {
        if (key == Key.W && isWalking)
        {
            game.Touch(OnStick, TouchPhase.Ended, forward);
            isWalking = false;
        }
        if (key != pressed || key == Key.None) return;
        game.Touch(OnButton, TouchPhase.Ended, pressing);
        pressed = Key.None;
    }

    /// <summary>After each frame: a thumb touches the stick in one and pushes it in the next. When stick and view are taken from him, he lifts both.</summary>
    public void Follow()
    {
        if (isWalking) game.Touch(OnStick, TouchPhase.Moved, forward);
        if (Pilot.IsFree) return;
        Up(Key.W);
        LiftFromView();
    }

    /// <summary>Slides over the picture until he looks there, in degrees; positive pitch is up.</summary>
    public void Turn(float yaw, float pitch)
    {
        if (looking is { } thumb && Vector2.Distance(thumb, view) > Slide) LiftFromView();
        if (looking == null)
        {
            looking = view;
            game.Touch(OnView, TouchPhase.Began, view);
            return;                             // it is only felt from the next frame on
        }
        var now = Rotation.Angles(Controller.instance!.cameraTransform!.Rotation);
        looking += new Vector2(Maths.AngleTo(now.Y, yaw), pitch + now.X) / DegreesPerPixel;
        game.Touch(OnView, TouchPhase.Moved, looking.Value);
    }

    private void LiftFromView()
    {
        if (looking != null) game.Touch(OnView, TouchPhase.Ended, looking.Value);
        looking = null;
    }

    private static UiRect? ButtonFor(Key key) => key switch
    {
        Key.Escape => Shown("Skip intro") ?? Shown("Continue") ?? Shown("Open Pause"),
        _ when Controller.instance == null => null,         // in the menu and in films there is nothing else to press
        Key.E => Shown(Hud.interactButton) ?? ActionButton(forHisTool: false) ?? Shown("Leave the block")
            ?? Shown(SnowmanAction.GrabBall) ?? Shown(SnowmanAction.ReleaseBall),
        Key.MouseLeft => Shown(Hud.ThrowButton) ?? ActionButton(forHisTool: true) ?? Shown("Рубить")
            ?? Shown(SnowmanAction.Confirm) ?? Shown(SnowmanAction.ThrowBall),
        Key.R => Shown(SnowmanAction.MakeBall) ?? Shown(SnowmanAction.StartSnowman) ?? Shown(SnowmanAction.AddBall),
        Key.G => Shown(Hud.dropButton),
        Key.Space => Pilot.Boy.Object.Find("Up Button")?.Get<UiRect>(),
        >= Key.D1 and <= Key.D5 => Hud.slotButtons[key - Key.D1].Rect,
        _ => null,
    };

    /// <summary>It uses the thing before him, and only when there is none his tool.</summary>
    private static UiRect? ActionButton(bool forHisTool) =>
        forHisTool == (Pilot.Pockets.InteractionTarget == null) ? Shown(Hud.ActionButton) : null;

    private static UiRect? Shown(string name) => Shown(Scenes.FindAll<Button>().Find(button => button.Name == name));

    private static UiRect? Shown(SnowmanAction action) =>
        Shown(Scenes.FindAll<SnowmanGlyph>().Find(symbol => symbol.Action == action)?.Above<Button>());

    /// <summary>Where a finger would find it.</summary>
    private static UiRect? Shown(Button? button) =>
        button is { IsActive: true } && Ui.At(button.Rect.Screen.Center)?.Object.IsBelow(button.Object) == true ? button.Rect : null;
}
