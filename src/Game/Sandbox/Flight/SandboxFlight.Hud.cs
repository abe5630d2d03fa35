namespace Zumel.Sandbox;

// What is on the screen in flight: a stick and two buttons for fingers, or two lines about the keys.
public partial class SandboxFlight
{
    private const float HoldSize = 86;
    private const float KeysMargin = 14;
    private const float TrayHalf = 220;
    private const float AboveTray = 112;        // in a narrow window the lines have no room beside the tray
    private const string Keys = "WASD — полёт  ·  Space / Ctrl — вверх / вниз\nShift — быстрее  ·  F2 / Esc — песочница";

    private Canvas? hud;
    private SceneObject touchRoot = null!;
    private SceneObject pcRoot = null!;
    private UiRect keysBoard = null!;
    private KeyCaps keys = null!;
    private TouchField look = null!;
    private FixedJoystick? stick;
    private SandboxHold up = null!;
    private SandboxHold down = null!;

    private void ConfigureHud()
    {
        keys.Show(Keys);
        keysBoard.Size = keys.Rect.Size + new Vector2(2 * KeysMargin);
        var isNarrow = pcRoot.Parent!.Need<UiRect>().Local.Width / 2 < TrayHalf + keysBoard.Size.X + 24;
        keysBoard.Position = new(-24, isNarrow ? AboveTray : 22);
        touchRoot.IsEnabled = owner.Player!.UsesTouchControls;
        pcRoot.IsEnabled = !touchRoot.IsEnabled;
    }

    private void BuildHud(Controller player)
    {
        hud = new SceneObject("Flight UI", Object) { Layer = GameplayHudTheme.Layer }.Add(new Canvas { Order = CanvasOrder.Flight });
        var safe = GameplayHudTheme.SafeRect("Safe", hud);
        touchRoot = WinterMenuLayout.Rect("Touch controls", safe).Fill().Object;
        pcRoot = WinterMenuLayout.Rect("Keyboard hints", safe).Fill().Object;

        var area = WinterMenuLayout.Rect("Look", touchRoot).Fill();
        area.AnchorLow = new(0.4f, 0);
        area.Object.Add(new Picture { Color = Color.Clear });
        look = area.Object.Add<TouchField>();
        stick = CopyStick(player);
        up = Hold("Up", touchRoot, -149, 152);
        down = Hold("Down", touchRoot, -48, 58);

        keysBoard = WinterMenuLayout.Rect("Keys", pcRoot).Pin(new(1, 0), default, default);
        GameplayHudTheme.Board(keysBoard, "Surface");
        keys = WinterMenuLayout.Rect("Caps", keysBoard).Pin(new(0, 1), new(KeysMargin, -KeysMargin), default).Object.Add<KeyCaps>();
    }

    /// <summary>The copy makes its own zone for the thumb.</summary>
    private FixedJoystick? CopyStick(Controller player)
    {
        if (player.TouchControlsRoot?.Below<FixedJoystick>(inactiveToo: true) is not { } own) return null;
        var copy = own.Object.Clone(touchRoot);
        if (copy.Child("Move touch zone") is { } zone)
        {
            zone.IsEnabled = false;
            zone.Destroy();
        }
        copy.IsEnabled = true;
        return copy.Need<FixedJoystick>();
    }

    public static SandboxHold Hold(string name, Thing parent, float x, float y)
    {
        var button = WinterMenuLayout.Button(name, parent, "", 0, 0, HoldSize, HoldSize);
        button.UseExactBounds();
        button.Rect.Pin(new(1, 0), new(x, y), new(HoldSize));
        SandboxWindow.Surface(WinterMenuLayout.Backing("Circle", button), Color.Black.Fade(0.32f), HoldSize / 2, Color.White.Fade(0.7f));

        var arrow = WinterMenuLayout.Rect("Arrow", button.Visual!);
        arrow.Size = new(40);
        arrow.Object.Add(new WinterIconGraphic { icon = WinterIcon.ChevronDown, CatchesPointer = false });
        if (name == "Up") arrow.Object.LocalRotation = Rotation.Euler(0, 0, 180);
        return button.Object.Add<SandboxHold>();
    }
}
