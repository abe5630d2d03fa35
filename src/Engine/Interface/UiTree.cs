/*
 * Keeps a flat list of rectangles and, for each sheet, the nodes with a graphic in drawing order.
 * Update walks the scene again only when Ui.Structure has changed, but refreshes matrices, alpha
 * and clips on every call. Hit calls Update first and then searches both lists backwards, so the
 * topmost graphic wins.
 */
namespace Zumel.Engine;

/// <summary>All that can be seen and touched, gathered anew only when objects come, go or are switched.</summary>
internal static class UiTree
{
    public static readonly List<Canvas> Canvases = [];
    public static readonly List<Canvas> Sheets = [];    // the lowest first
    private static readonly List<(UiRect Rect, UiNode Node)> all = [];      // parents first
    private static int structure;

    public static void Update()
    {
        if (structure != Ui.Structure)
        {
            Gather();
            structure = Ui.Structure;
        }
        // Each node reads the finished values of the one above, so parents must come first, as
        // Walk adds them.
        foreach (var (rect, node) in all) node.Update(rect);
    }

    public static void Clear()
    {
        Canvases.Clear();
        Sheets.Clear();
        all.Clear();
        structure = 0;
    }

    private static void Gather()
    {
        all.Clear();
        Sheets.Clear();
        foreach (var canvas in Canvases) canvas.Nodes.Clear();
        // Nested canvases are reached by walking down from their root; starting at them too would
        // add their nodes twice.
        for (var i = 0; i < Canvases.Count; i++)
            if (Canvases[i].Root == Canvases[i]) Walk(Canvases[i].Object, null, Canvases[i]);
    }

    private static void Walk(SceneObject at, UiNode? above, Canvas sheet)
    {
        UiRect? rect = null;
        Graphic? graphic = null;
        UiGroup? group = null;
        var isMask = false;
        foreach (var component in at.Components)
            switch (component)
            {
                case UiRect own: rect = own; break;
                case Graphic own when own.IsEnabled: graphic ??= own; break;
                case UiGroup own: group = own; break;
                case UiMask own when own.IsEnabled: isMask = true; break;
                case Canvas { IsEnabled: false }: return;
                // A nested canvas with Order 0 stays in the sheet around it; any other order gives
                // it a sheet of its own.
                case Canvas own when own == sheet || own.Order != 0: AddSheet(sheet = own); break;
            }
        // An object without a rectangle gets no node, and its children hang on the nearest node
        // above.
        if (rect != null)
        {
            var node = rect.Node;
            node.Above = above;
            node.Canvas = sheet;
            node.Graphic = graphic;
            node.Group = group;
            node.IsMask = isMask;
            all.Add((rect, node));
            if (graphic != null) sheet.Nodes.Add(node);
            above = node;
        }
        foreach (var child in at.Children)
            if (child.IsActive) Walk(child, above, sheet);
    }

    private static void AddSheet(Canvas canvas)
    {
        // Goes in behind equal orders, so the one walked later lies on top: a second 0 put into 0,
        // 2 lands between them.
        var at = Sheets.Count;
        while (at > 0 && Sheets[at - 1].Order > canvas.Order) at--;
        Sheets.Insert(at, canvas);
    }

    public static Graphic? Hit(Vector2 screen)
    {
        Update();
        // What stands in the world lies behind everything on the screen.
        return Hit(screen, inWorld: false) ?? Hit(screen, inWorld: true);
    }

    private static Graphic? Hit(Vector2 screen, bool inWorld)
    {
        for (var i = Sheets.Count - 1; i >= 0; i--)
        {
            var canvas = Sheets[i];
            if (!canvas.CatchesPointer || canvas.Nodes.Count == 0 || canvas.Root.IsInWorld != inWorld
                || !canvas.FromScreen(screen, out var point)) continue;
            for (var j = canvas.Nodes.Count - 1; j >= 0; j--)
            {
                var node = canvas.Nodes[j];
                // No clip means no limit. The clip is tested in canvas units, the graphic in its
                // own, hence the inverse; a node scaled to zero has none and is passed over.
                if (node.CatchesPointer && node.Graphic is { CatchesPointer: true } graphic && node.Clip?.Contains(point) != false
                    && Matrix3x2.Invert(node.ToCanvas, out var back) && graphic.Meets(Vector2.Transform(point, back))) return graphic;
            }
        }
        return null;
    }
}
