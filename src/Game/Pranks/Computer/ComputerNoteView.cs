using static Zumel.Pranks.ScreenParts;

namespace Zumel.Pranks;

/// <summary>The note with the code, held up before the boy's eyes.</summary>
public class ComputerNoteView : Component
{
    private static readonly Color yellow = Color.Hex("f2d478");
    private static readonly Color pencil = Color.Hex("2c3a78");

    public Label code = null!;
    public Button close = null!;

    internal static ComputerNoteView Build(SceneObject parent)
    {
        var root = new SceneObject("Password note view", parent) { Layer = GameplayHudTheme.Layer, IsEnabled = false };
        var canvas = root.Add(new Canvas { Order = CanvasOrder.Note });
        Box(canvas, "Shade", default, default, Color.Black.Fade(0.45f)).Rect.Fill();

        var sheet = CareHudFactory.Rect("Sheet", canvas, new(460, 320), new(0, 40));
        sheet.Object.LocalRotation = Rotation.Euler(0, 0, 3);
        Box(sheet, "Shadow", new(460, 320), new(8, -10), Color.Black.Fade(0.35f));
        Box(sheet, "Paper", new(460, 320), default, yellow);
        for (var line = 0; line < 3; line++) Box(sheet, "Line", new(410, 2), new(0, 62 - 130 * MathF.Min(line, 1.5f)), pencil.Fade(0.2f));
        Box(sheet, "Tape", new(130, 36), new(0, 160), Color.White.Fade(0.55f));
        Text(sheet, "Heading", "Пароль от танков", new(410, 48), new(0, 90), 32, pencil, Align.Center);
        Text(sheet, "Footer", "Сыну не показывать!", new(410, 44), new(0, -106), 26, Red, Align.Center);
        return root.Add(new ComputerNoteView
        {
            code = Text(sheet, "Code", "", new(410, 124), new(0, -3), 100, pencil, Align.Center),
            close = CloseButton(canvas),
        });
    }

    /// <summary>It lies over the room, not on the laptop's screen.</summary>
    private static Button CloseButton(Thing canvas)
    {
        var button = ActionButton(canvas, "Закрыть", new(220, 56), new(0, -190), Color.Clear, font: 24);
        var board = GameplayHudTheme.Rect("Board", button).Fill();
        board.Object.Index = 0;
        var plank = board.Object.Add(new CarvedPlank { snow = 0, CatchesPointer = false });
        button.Object.Add(new HoverGlow { shine = glow => plank.glow = glow });
        return button;
    }

    public void Bind(ComputerPrank prank) => close.Clicked.Add(prank.Close);

    public void Show(string digits)
    {
        code.Text = digits;
        Object.IsEnabled = true;
    }
}
