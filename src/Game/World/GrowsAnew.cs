namespace Zumel.World;

/// <summary>The look of something that has just been put in its place: it grows there, and does not appear before the boy's eyes.</summary>
internal sealed class GrowsAnew : Component
{
    private const float Seconds = 0.2f;

    private double began;
    private Vector3 size;

    /// <summary>All that is seen of the thing. Its own size stays: it may be that of its shape, or be changed meanwhile.</summary>
    public static void Begin(SceneObject thing)
    {
        foreach (var look in thing.AllBelow<MeshVisual>()) look.Object.GetOrAdd<GrowsAnew>();
    }

    protected override void Created()
    {
        began = Time.Now;
        size = Object.LocalScale;
        Object.LocalScale = default;
    }

    protected override void Frame()
    {
        var share = Time.Since(began) / Seconds;
        if (share < 1) Object.LocalScale = size * Maths.Smooth(share);
        else Destroy();
    }

    protected override void Disabled()
    {
        Object.LocalScale = size;
        Destroy();
    }
}
