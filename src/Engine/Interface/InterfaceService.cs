/*
 * Runs the interface once a frame: BeginFrame feeds input, fades and scrolling, Prepare updates
 * the tree and draws canvases that stand in the world, and Draw adds those in front and on the
 * screen. For a canvas, Add appends the meshes of its visible nodes to shared buffers, and Flush
 * sends them off as one batch. The texture, material, clip and sheet fields describe the batch
 * being gathered, so they may only change once it is flushed.
 */
namespace Zumel.Engine;

/// <summary>Hands pointers to the controls, lays canvases out and draws them.</summary>
internal sealed class InterfaceService : Service
{
    private const float PixelsInWorld = 2;      // for each unit of a canvas in the world: sharp enough from near by

    private UiPoint[] points = new UiPoint[4096];
    private int[] triangles = new int[8192];
    private int pointCount;
    private int triangleCount;
    private Texture? texture;
    private Material? material;
    private Rect? clip;
    private Canvas sheet = null!;

    public override void Start(GameOptions options) => Font.Define();

    public override void BeginFrame()
    {
        Pointers.Update();
        foreach (var control in Control.Live) control.Fade(Time.RealDelta);
        // Counts by index because Glide can call Scrolled handlers; if one switches a scroll view
        // off, Live changes, and a foreach over it would throw.
        for (var i = 0; i < ScrollView.Live.Count; i++) ScrollView.Live[i].Glide(Time.RealDelta);
    }

    public override void Prepare()
    {
        UiTree.Update();
        foreach (var canvas in UiTree.Sheets) if (canvas.Root is { IsInWorld: true, IsInFront: false }) Draw(canvas);
    }

    public override void Draw()
    {
        // Comes before the screen canvases, so that those lie on top.
        foreach (var canvas in UiTree.Sheets) if (canvas.Root is { IsInWorld: true, IsInFront: true }) Draw(canvas);
        foreach (var canvas in UiTree.Sheets) if (!canvas.Root.IsInWorld) Draw(canvas);
    }

    public override void Stop()
    {
        Pointers.Clear();
        UiTree.Clear();
        GlyphAtlas.Clear();
        Label.TextChanged.Clear();
    }

    private void Draw(Canvas canvas)
    {
        sheet = canvas;
        var inWorld = canvas.Root.IsInWorld;
        var scale = canvas.Scale;
        // Canvas units start at the middle of the screen: at 1280 by 720 and scale 2, (100, 50)
        // lands on (840, 460). In the world the points stay in canvas units and Flush passes
        // ToWorld along.
        var toScreen = inWorld ? Matrix3x2.Identity : Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(Screen.Width / 2f, Screen.Height / 2f);
        foreach (var node in canvas.Nodes)
            if (node is { Graphic: { } graphic, Alpha: > 0 }) Add(graphic, node, toScreen, inWorld ? PixelsInWorld : scale);
        Flush();
    }

    private void Add(Graphic graphic, UiNode node, in Matrix3x2 toScreen, float scale)
    {
        var tint = graphic.Tint;
        if (tint.A <= 0 || node.Clip is { Width: <= 0 } or { Height: <= 0 }) return;
        var mesh = graphic.Shape(scale * node.SteadySize());
        if (mesh.TriangleCount == 0) return;

        // Plain areas take the white corner of the letters' texture, so that they are drawn together.
        var own = graphic.Texture;
        // Read only after Shape, which may draw letters and so start a new generation of the
        // atlas.
        var white = GlyphAtlas.White;
        var used = own ?? GlyphAtlas.Texture;
        // Only neighbours in drawing order are joined, so a later graphic still covers an earlier
        // one.
        if (used != texture || graphic.Material != material || node.Clip != clip) Flush();
        texture = used;
        material = graphic.Material;
        clip = node.Clip;

        var place = node.ToCanvas * toScreen;
        // M12 is 0 while the text runs level; a whole offset then keeps its lines sharp.
        if (graphic is Label && place.M12 == 0) place.M32 = MathF.Round(place.M32);
        Reserve(mesh.Count, mesh.TriangleCount);
        // Mesh indices start at 0, so with 4 points waiting, index 2 becomes 6. This must run
        // before the loop below moves pointCount.
        for (var i = 0; i < mesh.TriangleCount; i++) triangles[triangleCount++] = pointCount + mesh.Triangles[i];
        foreach (var (at, uv, color) in mesh.Points.AsSpan(0, mesh.Count))
            points[pointCount++] = new(Vector2.Transform(at, place), own == null ? white : uv,
                new(color.R * tint.R, color.G * tint.G, color.B * tint.B, color.A * tint.A * node.Alpha));
    }

    private void Reserve(int morePoints, int moreTriangles)
    {
        while (pointCount + morePoints > points.Length) Array.Resize(ref points, points.Length * 2);
        while (triangleCount + moreTriangles > triangles.Length) Array.Resize(ref triangles, triangles.Length * 2);
    }

    private void Flush()
    {
        if (triangleCount > 0)
        {
            var allPoints = points.AsSpan(0, pointCount);
            var allTriangles = triangles.AsSpan(0, triangleCount);
            var root = sheet.Root;
            if (root is { IsInWorld: true, IsInFront: true })
                UiPass.DrawInFront(root.Object.ToWorld, root.Object.Layer, allPoints, allTriangles, texture, material);
            else if (root.IsInWorld) UiPass.DrawInWorld(root.Object.ToWorld, root.Object.Layer, allPoints, allTriangles, texture, material);
            else UiPass.Draw(allPoints, allTriangles, texture, clip is { } area ? OnScreen(area) : null, material);
        }
        // Only the counts go back; the grown arrays are kept for the next batch.
        pointCount = triangleCount = 0;
    }

    private Rect OnScreen(Rect area)
    {
        var low = sheet.ToScreen(new(area.X, area.Y));
        var scale = sheet.Scale;
        return new(low.X, low.Y, area.Width * scale, area.Height * scale);
    }
}
