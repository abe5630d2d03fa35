namespace Zumel.Engine;

/// <summary>Something drawn on a canvas, as triangles that are kept until it changes.</summary>
public abstract class Graphic : UiComponent
{
    private readonly UiMesh mesh = new();
    private bool isStale = true;
    private Vector2 drawnSize;
    private float drawnScale;
    private int drawnGlyphs;

    [Copied] public Color Color { get; set { isStale |= field != value; field = value; } } = Color.White;

    /// <summary>Another shader than the usual one.</summary>
    [Copied] public Material? Material { get; set; }
    [Copied] public bool CatchesPointer { get; set; } = true;

    /// <summary>Left, bottom, right, top; positive grows.</summary>
    [Copied] public Vector4 PointerMargin { get; set; }

    /// <summary>From the control it belongs to.</summary>
    internal Color Tint = Color.White;

    // The canvas lists only what is switched on.
    internal override void Attach() => Ui.Rebuild();
    internal override void Detach() => Ui.Rebuild();

    public void Redraw()
    {
        isStale = true;
        Changed();
    }

    /// <summary>Fills the mesh, in the units of <see cref="UiComponent.Rect"/>. Only called after a redraw or with a new size or colour.</summary>
    protected virtual void Draw(UiMesh mesh) { }
    protected virtual bool IsHit(Vector2 local) => true;

    private protected virtual void Changed() { }
    internal virtual Texture? Texture => null;

    /// <summary>Pixels and glyphs lie sharp on the screen; everything else gets soft edges.</summary>
    protected virtual bool IsSoft => true;

    internal bool Meets(Vector2 local)
    {
        var area = Rect.Local;
        var margin = PointerMargin;
        if (local.X < area.X - margin.X || local.Y < area.Y - margin.Y
            || local.X > area.X + area.Width + margin.Z || local.Y > area.Y + area.Height + margin.W) return false;
        try { return IsHit(local); }
        catch (Exception e) { Log.Error("IsHit failed.", this, e); return false; }
    }

    /// <param name="scale">Pixels for each unit.</param>
    internal UiMesh Shape(float scale)
    {
        var area = Rect.Local;
        var size = new Vector2(area.Width, area.Height);
        if (!isStale && size == drawnSize && scale == drawnScale && drawnGlyphs == GlyphAtlas.Generation) return mesh;
        isStale = false;
        drawnSize = size;
        drawnScale = scale;
        Build(scale);
        if (drawnGlyphs != GlyphAtlas.Generation) Build(scale);     // the texture filled up meanwhile: the first letters are gone
        return mesh;
    }

    private void Build(float scale)
    {
        drawnGlyphs = GlyphAtlas.Generation;
        mesh.Begin(scale);
        try { Draw(mesh); }
        catch (Exception e)
        {
            mesh.Begin(scale);
            Log.Error("Draw failed.", this, e);
        }
        if (IsSoft) mesh.SoftenEdges(1 / scale);
    }
}
