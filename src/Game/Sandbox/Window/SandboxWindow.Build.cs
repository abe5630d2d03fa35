using static Zumel.Interface.WinterMenuLayout;

namespace Zumel.Sandbox;

// The panel, and what both of its pages are made of.
public partial class SandboxWindow
{
    private const float Width = 550;            // of what stands on the panel
    private const float PlateRadius = 7;

    private Canvas? canvas;
    private UiRect safe = null!;
    private UiRect panel = null!;
    private SceneObject spawnPage = null!;
    private SceneObject controlPage = null!;
    private Button[] tabs = [];
    private Label footer = null!;

    private void Build()
    {
        var root = new SceneObject("Sandbox Canvas", Object) { Layer = GameplayHudTheme.Layer };
        canvas = root.Add(new Canvas { Order = CanvasOrder.SandboxWindow });
        Rect("Shade", root).Fill().Object.Add(new Picture { Color = new(0.01f, 0.02f, 0.03f, 0.12f) });
        safe = GameplayHudTheme.SafeRect("Safe Area", root);
        panel = Rect("Sandbox Panel", safe).Pin(new(1, 0.5f), new(-20, 0), panelSize);
        Sheet(panel, radius: 12);

        spawnPage = Rect("Spawn", panel).Fill().Object;
        controlPage = Rect("Control", panel).Fill().Object;
        Label("Title", panel, "Админ режим", -45, 16, 470, 48, 34, Color.White, Align.Left);
        SetFont(Button("Close", panel, "×", 270, 8, 64, 64, Close), 40);
        tabs = [Tab(0, "Спавн", -145), Tab(1, "Управление", 145)];
        Line(panel, 120);
        footer = Label("Footer", panel, NoRewards, 0, 700, 560, 22, 17, Muted, Align.Center);

        BuildSpawn();
        BuildControl();
        var entries = owner!.Catalog!.entries;
        Selected = Array.Find(entries, entry => entry.kind == SandboxKind.Snowman) ?? entries.FirstOrDefault();
        SelectFilter(0);
    }

    private MenuPressButton Tab(int index, string text, float x)
    {
        var tab = Button($"Tab {index}", panel, text, x, 74, 270, 42, () => SelectPage(index));
        Choice(tab, 25);
        return tab;
    }

    private static MenuPressButton Button(string name, Thing parent, string label, float x, float top, float width, float height,
        Action click, bool primary = false)
    {
        var button = WinterMenuLayout.Button(name, parent, label, x, top, width, height, primary: primary);
        button.UseExactBounds();
        button.Clicked.Add(click);
        if (primary) Plate("Accent", button, PlankWood.Pine);
        return button;
    }

    private static void SetFont(Button button, float size) => button.Below<Label>(inactiveToo: true)!.FontSize = size;

    internal static WinterPanelGraphic Surface(UiRect rect, Color fill, float radius, Color border = default, float stroke = 1)
    {
        var surface = Shape(rect, fill, radius);
        surface.border = border;
        surface.stroke = stroke;
        return surface;
    }

    /// <summary>A surface that is a plain button.</summary>
    private static WinterPanelGraphic Clickable(WinterPanelGraphic surface, Action click)
    {
        surface.CatchesPointer = true;
        surface.Object.Add(new Button { Target = surface }).Clicked.Add(click);
        return surface;
    }

    private static UiRect Placed(string name, Thing parent, float x, float top, float width, float height)
    {
        var rect = Rect(name, parent);
        Place(rect, x, top, width, height);
        return rect;
    }

    private static void Line(Thing parent, float top) =>
        Placed("Divider", parent, 0, top, Width, 1).Object.Add(new Picture { Color = Color.White.Fade(0.17f), CatchesPointer = false });
}
