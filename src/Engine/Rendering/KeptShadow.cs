namespace Zumel.Engine;

/// <summary>
/// A shadow map of what stands still, kept for many frames. The next one is drawn beside it a little in each frame,
/// and takes over when it is whole: no frame has all of the estate to draw twice.
/// </summary>
/// <param name="smallest">Metres: smaller things are left out.</param>
internal sealed class KeptShadow(ShadowLayers layers, int firstLayer, float smallest)
{
    private const int Instalment = 12_000;      // triangles in a frame

    private ShadowMap coming = new(layers, firstLayer + 1, smallest, withFigures: false);
    private int changes;
    private double begun;

    public ShadowMap Shown { get; private set; } = new(layers, firstLayer, smallest, withFigures: false);

    /// <summary>It no longer fits this place, or something large has come or gone.</summary>
    public bool IsStale(Vector3 center, Vector3 towards, float reach, float seconds = float.PositiveInfinity) =>
        coming.IsWhole && (changes != Visuals.Changes || Time.RealSince(begun) > seconds
            || Vector3.Distance(center, Shown.Center) > reach || Vector3.Dot(towards, Shown.Towards) < 0.9999f);

    public void Renew(Vector3 center, Vector3 towards, float width, float depth, int pixels)
    {
        changes = Visuals.Changes;
        begun = Time.RealNow;
        coming.Aim(center, towards, width, depth, pixels);
    }

    public void Draw(bool isUrgent)
    {
        if (coming.IsWhole) return;
        coming.Draw(isUrgent ? int.MaxValue : Instalment);
        if (coming.IsWhole) (Shown, coming) = (coming, Shown);
    }

    public void Free()
    {
        Shown.Free();
        coming.Free();
    }
}
